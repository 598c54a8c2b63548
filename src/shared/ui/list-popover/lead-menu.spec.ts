import { TestBed } from '@angular/core/testing';
import type { OrgSettings } from '#core/models/org-settings';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { menuActions, type LeadMenuKind, type MenuRights } from './lead-menu';

describe('menuActions', () => {
  const all = {
    AllowAssignProspect: true,
    AllowCreateProspect: true,
    AllowDeleteProspect: true,
    AllowEditProspect: true,
  };
  type Case = Partial<MenuRights> & { settings?: OrgSettings };

  it.each<[LeadMenuKind, string, Case, string]>([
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
  ])('%s with %s', (kind, _, { settings = all, ...rights }, expected) => {
    TestBed.inject(GlobalService).orgSettings = settings;
    const onPhone = { user: TestBed.inject(Rights), isNativeApp: true, removeDel: false };
    const actions = menuActions(kind, { ...onPhone, ...rights });
    expect(actions.map(({ action }) => action).join(' ')).toBe(expected);
  });

  it.each(Object.keys(all))('has an action for selected leads where %s lets select', (right) => {
    TestBed.inject(GlobalService).orgSettings = { [right]: true };
    const user = TestBed.inject(Rights);
    const actions = menuActions('moveMultiSelect', { user, isNativeApp: false, removeDel: false });
    expect(user.maySelectLeads()).toBe(actions.length > 0);
  });
});
