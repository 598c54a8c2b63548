import { CustomFieldType } from '#core/constants/form-codes';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import { bindingOf, emptyBindings, fillBindings } from './bindings';
import {
  checkBindings,
  checkDocuments,
  checkValues,
  drawableFields,
  type FieldStates,
  hasAnyValue,
} from './checks';
import { displayText, storedText } from './display';
import { requestValues, writeUpdate } from './payload';

const SelectionValues = [
  { Value: 1, Label: 'One' },
  { Value: 2, Label: 'Two' },
];
const field = (
  Type: keyof typeof CustomFieldType,
  more: Partial<FieldSetting> = {},
): FieldSetting => ({
  Id: `id-${Type}`,
  FieldName: Type,
  Label: Type,
  Type: CustomFieldType[Type],
  SelectionValues: Type.startsWith('Selection') ? SelectionValues : undefined,
  ...more,
});
const translate = (key: string) => key;
const codes = ['65', '66'];

describe('texts of configured fields', () => {
  it.each([
    ['Text', 'abc', 'abc', 'abc'],
    ['Number', 5, '5', '5'],
    ['Selection_Single', '2', 'Two', 'Two'],
    ['Selection_Single', 2, 'Two', 'Two'],
    ['Selection_Single', 7, null, ''],
    ['Selection_Multiple', '2,7,1', 'Two, One', 'Two,One'],
    ['Selection_Multiple', 'Pool view', 'Pool view', ''],
    ['Yes_No', true, 'lbl_Yes', ''],
    ['Yes_No', 'True', 'lbl_Yes', ''],
    ['Yes_No', undefined, 'lbl_No', ''],
    ['Date', '2021-03-05T00:00:00', '05/03/2021', '05/03/2021'],
    ['Date', 'to be told', 'to be told', 'to be told'],
    ['Date', undefined, '', ''],
  ] as const)('shows %s %s', (type, value, inForm, inDetails) => {
    const pattern = 'dd/MM/yyyy';
    expect(displayText({ [type]: value }, field(type), pattern, translate)).toBe(inForm);
    expect(storedText(field(type), value, pattern)).toBe(inDetails);
  });
});

describe('values of configured fields', () => {
  const fields = (
    [
      'Text',
      'Selection_Single',
      'Selection_Multiple',
      'Phonefield',
      'Date',
      'Yes_No',
      'Number',
      'FileUpload',
    ] as const
  ).map((type) => field(type));

  it('survive being edited', () => {
    const stored = {
      Text: 'abc',
      Selection_Single: '2',
      Selection_Multiple: '2,1',
      Phonefield: '+65 9123 4567',
      Date: '2021-03-05T00:00:00',
      Yes_No: false,
      Number: 0,
    };
    const bindings: FormValues = {};
    expect(fillBindings(fields, stored, bindings, codes)).toBe(true);
    expect(bindings['Phonefield']).toMatchObject({ value: '65', number: '91234567' });
    expect(requestValues(fields, bindings)).toEqual({
      Text: 'abc',
      Selection_Single: 2,
      Selection_Multiple: '1,2',
      Phonefield: '+65 9123 4567',
      Date: '2021-3-5',
    });
  });

  it.each([
    ['Phonefield', '9123 4567 / 9876 5432', '9123 4567 / 9876 5432'],
    ['Phonefield', 'ask his wife', 'ask his wife'],
    ['Selection_Single', '2nd floor', '2nd floor'],
    ['Date', 'not known', 'not known'],
    ['Date', '1988-05-06', '1988-5-6'],
    ['Date', '0001-01-01T00:00:00', '0001-1-1'],
  ] as const)('keep a %s that is stored as "%s"', (type, stored, sent) => {
    const bindings: FormValues = {};
    expect(fillBindings([field(type)], { [type]: stored }, bindings, codes)).toBe(true);
    expect(requestValues([field(type)], bindings)).toEqual({ [type]: sent });
  });

  it('keep stored choices that are no longer on offer', () => {
    const stored = { Selection_Single: 7, Selection_Multiple: '9, 2,12' };
    const bindings: FormValues = {};
    expect(fillBindings(fields, stored, bindings, codes)).toBe(true);
    expect(requestValues(fields, bindings)).toEqual({
      Selection_Single: 7,
      Selection_Multiple: '2,9,12',
    });
  });

  it('keep a stored 0 that is a choice', () => {
    const choices = (['Selection_Single', 'Selection_Multiple'] as const).map((type) =>
      field(type, { SelectionValues: [{ Value: 0, Label: 'None' }] }),
    );
    const stored = { Selection_Single: 0, Selection_Multiple: 0 };
    const bindings: FormValues = {};
    expect(fillBindings(choices, stored, bindings, codes)).toBe(true);
    expect(requestValues(choices, bindings)).toEqual({
      Selection_Single: 0,
      Selection_Multiple: '0',
    });
  });

  it('bind to an empty record when they fit nothing', () => {
    expect(bindingOf(field('Selection_Single'), 7, codes)).toEqual({});
    expect(bindingOf(field('Phonefield'), 'none', codes)).toEqual({});
    expect(fillBindings([field('Selection_Single')], { Selection_Single: '0' }, {}, codes)).toBe(
      false,
    );
  });

  it('carry a document only once it is stored', () => {
    const slot = {
      Title: 'Proof',
      DefaultDocId: 'd1',
      DocType: 'pdf',
      Date: 'now',
      IsTempFile: true,
    };
    const bindings = { FileUpload: { chosen: true } };
    expect(requestValues(fields, bindings, slot)).toEqual({
      FileUpload: { DocumentId: 'd1.pdf', DocumentUploadTime: 'now', IsTempFile: true },
    });
    expect(requestValues(fields, bindings, { Title: 'Proof' })).toEqual({ FileUpload: null });
  });

  it('are emptied by kind, unless nobody has filled them', () => {
    const bindings: FormValues = { Text: 'abc' };
    emptyBindings(fields, bindings);
    expect(bindings).toMatchObject({ Text: '', Yes_No: false, Phonefield: {} });
    const untouched = {};
    emptyBindings(fields, untouched);
    expect(untouched).toEqual({});
  });

  it.each([
    ['Selection_Single', { Value: 2, Label: 'Two' }, '2'],
    ['Selection_Single', {}, ''],
    ['Selection_Multiple', SelectionValues, '1,2'],
    ['Phonefield', { value: '65', number: '91234567' }, '+65 91234567'],
    ['Phonefield', { value: '65', number: '' }, ''],
  ] as const)('take a change of %s', (type, modal, value) => {
    const values: FormValues = {};
    writeUpdate(values, CustomFieldType[type], { type, modal: modal });
    expect(values[type]).toBe(value);
  });

  it('keep a stored date until another is picked or it is cleared', () => {
    const values: FormValues = {};
    const changedDate = new Date(2026, 2, 5);
    for (const [update, date] of [
      [{ modal: '2026-1-2' }, '2026-1-2'],
      [{ changedDate }, '2026-03-05T00:00:00'],
      [{ changedDate: undefined }, null],
    ] as const) {
      writeUpdate(values, CustomFieldType.Date, { type: 'Date', ...update });
      expect(values['Date']).toBe(date);
    }
  });
});

describe('checks of configured forms', () => {
  it.each([
    ['Email', true, undefined, 'txt_EnterRequiredDetails'],
    ['Email', false, 'dana@', 'txt_ErrValidEmail'],
    ['Phonefield', false, '+65 1', 'txt_ErrValidPhone'],
    ['Number', true, 0, 'txt_EnterRequiredDetails'],
  ] as const)('stop at a wrong %s', (type, Required, value, message) => {
    const faulty = field(type, { Required });
    expect(checkValues({ [type]: value }, [field('Text'), faulty], translate)).toEqual({
      valid: false,
      message,
      index: 1,
      fieldUID: `id-${type}`,
    });
    const locked = { ...faulty, Editable: false };
    expect(checkValues({ [type]: value }, [locked], translate).valid).toBe(true);
  });

  it('mark every field that fails while it is edited', () => {
    const fields = [
      field('Text', { Required: 1 }),
      field('Email'),
      field('Phonefield', { Required: true }),
      field('Selection_Single', { Required: true }),
      field('Number'),
    ];
    const bindings = {
      Text: 'abc',
      Email: 'dana@',
      Phonefield: { value: '65', number: '1' },
      Selection_Single: {},
    };
    const states: FieldStates = {};
    expect(checkBindings(fields, bindings, states, 'incomplete', translate)).toEqual({
      valid: false,
      message: 'txt_ErrValidPhone',
    });
    expect(Object.keys(states)).toEqual(['Email', 'Phonefield', 'Selection_Single']);
    const noPhone = { Phonefield: { value: '65', number: '' } };
    expect(checkBindings([fields[2]!], noPhone, {}, 'incomplete', translate)).toEqual({
      valid: false,
      message: 'incomplete',
    });
  });

  it.each([
    ['Phonefield', { value: '65', number: '91234567' }, true],
    ['Phonefield', { value: '65', number: '' }, false],
    ['Selection_Single', {}, false],
    ['Date', new Date(), true],
    ['Yes_No', false, false],
    ['Number', 3, true],
    ['Text', '', false],
  ] as const)('know whether %s %j is a value', (type, value, isValue) => {
    expect(hasAnyValue([field(type)], { [type]: value })).toBe(isValue);
  });

  it('name the first document that is missing', () => {
    const passport = { Id: 'p', Title: 'Passport', Required: true };
    const missing = { valid: false, message: 'Please upload Passport', index: 1, fieldUID: 'p' };
    expect(checkDocuments([{ Title: 'Other' }, passport])).toEqual(missing);
    expect(checkDocuments([{ ...passport, DefaultDocId: '1' }]).valid).toBe(true);
    expect(checkDocuments([])).toEqual({ valid: true, message: '', index: -1, fieldUID: '' });
  });

  it('leave out choices without options and name fields without a caption', () => {
    const fields = [
      field('Selection_Single', { SelectionValues: [] }),
      field('Selection_Multiple', { SelectionValues: [], Label: '' }),
    ];
    expect(drawableFields(fields)).toMatchObject([{ Label: 'Selection_Multiple' }]);
  });
});
