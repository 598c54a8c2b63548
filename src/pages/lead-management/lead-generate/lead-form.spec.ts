import { CustomFieldType } from '#core/constants/form-codes';
import { UNREADABLE_DATE } from '#core/functions/dates';
import { partsToSave } from '#core/functions/parts-to-save';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import { withoutDefault } from '#shared/fields/stored-value';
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
    const sections = layOut(fields.reverse(), 'create');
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
    const fault = (Required: boolean) => firstFault([field('a', { Type, Required })], { a });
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

  it('passes over what the form hides, which an edit leaves empty', () => {
    const more = { Required: true, DefaultValue: '1' };
    const fields = ['Comment', 'PropertyId'].map((name) => field(name, more));
    expect(new LeadForm(fields, 'create', {}).check()?.field.FieldName).toBe('PropertyId');
    const edit = new LeadForm(fields, 'edit', {});
    expect(edit.check()).toBeUndefined();
    expect(edit.sections().main.map((one) => withoutDefault(one).DefaultValue)).toEqual(['', '']);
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
      field('Mobile', { Type: Phonefield }),
      field('Wishes', { Type: Selection_Multiple, SelectionValues: [choice(1), choice(2)] }),
    ],
    [{ Id: 'A1', FullName: 'Ann' }],
    [],
  );
  const Mobile = '9123 4567 / 9876 5432';
  const stored = { Id: 'L1', PropertyId: 1, SourceId: 1, AgentId: 'A0', Wishes: '1', Mobile };

  /** The form once its fields have reported what they start with. */
  function opened(kind: 'edit' | 'duplicate') {
    const form = new LeadForm(fields, kind, stored);
    const report = (values: FormValues) => {
      for (const [type, modal] of Object.entries(values as Record<string, never>))
        form.take(
          fields.find(({ FieldName }) => FieldName === type)!,
          { type, modal },
        );
    };
    const AgentId = { Value: 'A0' };
    report({ PropertyId: choice(1), SourceId: choice(1), AgentId, Wishes: [choice(1)] });
    report({ Mobile: { value: '65', number: '9123456798765432' } });
    form.begin();
    return { form, report };
  }

  it('asks only about a field that the user and others have changed', async () => {
    const { form, report } = opened('edit');
    report({ AgentId: { Value: 'A1' } });
    const now = { ...stored, AgentId: 'A2', SourceId: 2, Wishes: null };
    const ask = vi.fn(() => Promise.resolve('mine' as const));
    const values = { PropertyId: '1', AgentId: 'A1', SourceId: '2', Wishes: '' };
    expect(await partsToSave(form.versions(now), ask)).toMatchObject(values);
    expect(ask.mock.calls).toEqual([['AgentId']]);
  });

  it('is a duplicate on purpose when it copies a lead, until the copy gets another name', () => {
    const { form, report } = opened('duplicate');
    expect(form.record(false)).toMatchObject({ AgentId: 'A0', Mobile, Duplicate: true });
    report({ Name: 'Pia' });
    expect(form.record(false)).toMatchObject({ Name: 'Pia', Duplicate: false });
  });
});
