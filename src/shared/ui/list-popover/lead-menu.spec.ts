import { menuActions, type LeadMenuKind, type MenuRights } from './lead-menu';

describe('menuActions', () => {
  const all = {
    AllowAssignProspect: true,
    AllowCreateProspect: true,
    AllowDeleteProspect: true,
    AllowEditProspect: true,
  };
  const onPhone: MenuRights = { settings: all, isNativeApp: true, removeDel: false };

  it.each<[LeadMenuKind, string, Partial<MenuRights>, string]>([
    [
      'leadDetailSelect',
      'every right, on a phone',
      {},
      'addContact editLead reassignLead moveLead updateStatus duplicateLead deleteLead',
    ],
    ['leadSelect', 'no right, in a browser', { settings: {}, isNativeApp: false }, ''],
    ['leadSelect', 'no right, on a phone', { settings: {} }, 'addContact'],
    ['miltiSelect', 'no right', { settings: {} }, 'selectMultiple'],
    [
      'moveMultiSelect',
      'the right to edit',
      { settings: { AllowEditProspect: true } },
      'moveMultiple updateStatusMultiple',
    ],
    ['taskSelect', 'every right', {}, 'edit delete'],
    ['taskSelect', 'a task that stays', { removeDel: true }, 'edit'],
  ])('%s with %s', (kind, _, rights, expected) => {
    const actions = menuActions(kind, { ...onPhone, ...rights });
    expect(actions.map(({ action }) => action).join(' ')).toBe(expected);
  });
});
