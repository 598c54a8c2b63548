import { CustomFieldType as Kind } from '#core/constants/form-codes';
import type { FieldSetting, FieldUpdate } from '#core/models/field-setting';
import { FilledForm } from './filled-form';

it('is about another person with another name or phone', () => {
  const form = new FilledForm();
  const persons = [
    ['Name', Kind.Text, 'Pia'],
    ['Mobile', Kind.Phonefield, { value: '65', number: '91234567' }],
    ['Email', Kind.Email, 'pia@x.test'],
    ['Mobile', Kind.Phonefield, { value: '65', number: '98765432' }],
  ].map(([type, Type, modal]) => {
    form.take({ FieldName: type, Label: '', Type } as FieldSetting, { type, modal } as FieldUpdate);
    return form.person;
  });
  expect(persons.map((one) => persons.indexOf(one))).toEqual([0, 1, 1, 3]);
  expect(new FilledForm().person).not.toBe(new FilledForm().person);
});

type Report = Omit<FieldUpdate, 'type'>;

it.each<[string, Kind, Report, Report, Report]>([
  ['text', Kind.Text, {}, { modal: '' }, { modal: 'Mei' }],
  ['number', Kind.Number, { modal: '1.50' }, { modal: 1.5 }, { modal: '' }],
  [
    'date',
    Kind.Date,
    { modal: '1990-02-28T00:00:00' },
    { changedDate: new Date(1990, 1, 28) },
    { changedDate: undefined },
  ],
])('a %s that is only passed through is no change', (_, Type, start, passed, typed) => {
  const form = new FilledForm();
  const report = (update: Report) =>
    form.take({ FieldName: 'F', Label: '', Type }, { type: 'F', ...update });
  const isChangedBy = (update: Report) => (report(update), form.isChanged);
  report(start);
  form.begin();
  expect([isChangedBy(passed), isChangedBy(typed)]).toEqual([false, true]);
});
