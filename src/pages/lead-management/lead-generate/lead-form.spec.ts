import { CustomFieldType } from '#core/constants/form-codes';
import { UNREADABLE_DATE } from '#core/functions/dates';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import { withChoices } from './form-choices';
import { layOut } from './form-layout';
import { firstFault } from './form-record';
import { LeadForm } from './lead-form';

const { Text, Email, Phonefield, Number, Selection_Single, Selection_Multiple } = CustomFieldType;
const field = (FieldName: string, more: Partial<FieldSetting> = {}): FieldSetting => ({
  FieldName,
  Label: FieldName,
  Type: Text,
  ...more,
});
const names = (fields: FieldSetting[]) => fields.map(({ FieldName }) => FieldName).join(' ');

describe('the layout', () => {
  // "*" is required, "~" one of the particulars.
  // prettier-ignore
  it.each([
    ['a~ b* c d~*', 'd b a', 'c'],
    ['CampaignId a PropertyId* b~ SourceId', 'PropertyId SourceId CampaignId b', 'a'],
    ['PropertyId a b c SourceId CampaignId', '', 'PropertyId SourceId CampaignId c a b'],
    ['SourceId* CampaignId* a* PropertyId*', 'a PropertyId SourceId CampaignId', ''],
    ['CampaignId* a* PropertyId b', 'a', 'PropertyId CampaignId b'],
    ['SourceId* CampaignId', 'SourceId', 'CampaignId'],
  ])('of "%s" is "%s", then "%s"', (configured, main, more) => {
    const fields = configured.split(' ').map((text, DisplayOrder) =>
      field(text.replace(/\W/g, ''), {
        DisplayOrder,
        Required: text.includes('*'),
        FieldsetName: text.includes('~') ? 'particulars' : 'enquiry',
      }),
    );
    const sections = layOut(fields.reverse());
    expect([names(sections.main), names(sections.more)]).toEqual([main, more]);
  });
});

describe('the check', () => {
  it.each([
    [Text, '', 'txt_EnterRequiredDetails'],
    [Number, 0, undefined],
    [Email, undefined, 'txt_ErrValidEmail'],
    [Email, 'dana@x', 'txt_ErrValidEmail'],
    [Phonefield, '+65 12', 'txt_ErrValidPhone'],
    [Phonefield, '+65 91234567', undefined],
  ])('of kind %i with %j says %s, when required', (Type, a, message) => {
    const fault = (Required: boolean) =>
      firstFault([field('a', { Type, Required })], { a }, 'create');
    expect([fault(true)?.message, fault(false)]).toEqual([message, undefined]);
  });

  it('stops at a date that can not be read, wherever it is', () => {
    const optional = field('Born', { Type: CustomFieldType.Date });
    const form = new LeadForm([optional], 'create', {});
    form.take(optional, { type: 'Born', changedDate: UNREADABLE_DATE });
    expect(form.check()).toEqual({ field: optional, message: 'mesg_ValidDate' });
    form.take(optional, { type: 'Born', changedDate: undefined });
    expect(form.check()).toBeUndefined();
  });

  it('passes over what the form hides', () => {
    const fields = ['Comment', 'PropertyId'].map((name) => field(name, { Required: true }));
    expect(firstFault(fields, {}, 'create')?.field.FieldName).toBe('PropertyId');
    expect(firstFault(fields, {}, 'edit')).toBeUndefined();
  });
});

describe('an edit', () => {
  const choice = (Value: number, Attribute = '') => ({ Value, Label: `${Value}`, Attribute });
  const fields = withChoices(
    [
      field('PropertyId', { Type: Selection_Single, Required: true, SelectionValues: [choice(1)] }),
      field('SourceId', { Type: Selection_Single, SelectionValues: [choice(1), choice(2, '[8]')] }),
      field('AgentId', { Type: Selection_Single }),
      field('Name'),
      field('Wishes', { Type: Selection_Multiple, SelectionValues: [choice(1), choice(2)] }),
    ],
    [{ Id: 'A1', FullName: 'Ann' }],
    [],
  );
  const stored = { Id: 'L1', PropertyId: 7, SourceId: 2, AgentId: 'gone', Wishes: '1,9' };

  /** The form once its fields have reported what they can show of the stored lead. */
  function opened(kind: 'edit' | 'duplicate') {
    const form = new LeadForm(fields, kind, stored);
    const report = (values: FormValues) => {
      for (const [type, modal] of Object.entries(values as Record<string, never>))
        form.take(
          fields.find(({ FieldName }) => FieldName === type)!,
          { type, modal },
        );
    };
    report({ PropertyId: {}, SourceId: {}, AgentId: {}, Wishes: [choice(1)] });
    form.begin();
    return { form, report };
  }

  it('sends stored choices that are no longer on offer, until the user changes them', () => {
    const { form, report } = opened('edit');
    expect([form.check(), form.isChanged]).toEqual([undefined, false]);
    expect(form.edited(stored, false)).toEqual({
      ...stored,
      PropertyId: '7',
      SourceId: '2',
      Duplicate: false,
    });

    report({ AgentId: { Value: 'A1' }, Wishes: [] });
    expect(form.isChanged).toBe(true);
    expect(form.edited(stored, false)).toMatchObject({ AgentId: 'A1', Wishes: '', SourceId: '2' });
  });

  it('leaves alone what others have changed since, unless the user has changed it too', () => {
    const { form, report } = opened('edit');
    report({ AgentId: { Value: 'A1' } });
    const now = { ...stored, AgentId: 'A2', SourceId: 1, Wishes: null };
    const values = { PropertyId: '7', AgentId: 'A1', SourceId: '1', Wishes: '' };
    expect(form.edited(now, true)).toEqual({ ...values, Id: 'L1', Duplicate: true });
  });

  it('passes none of them to a copy, which is a duplicate on purpose until it gets another name', () => {
    const values = { PropertyId: '', SourceId: '', AgentId: '', Wishes: '1' };
    const { form, report } = opened('duplicate');
    expect(form.record(false)).toEqual({ ...values, Duplicate: true });
    report({ Name: 'Pia' });
    expect(form.record(false)).toMatchObject({ Name: 'Pia', Duplicate: false });
  });
});
