import type { FieldSetting } from '#core/models/field-setting';
import { detailRows } from './detail-rows';

const field = (FieldName: string, more: Partial<FieldSetting> = {}): FieldSetting => ({
  FieldName,
  Label: FieldName,
  Type: 1,
  ...more,
});
const personal = { FieldsetName: 'particulars' };

it('puts required fields before personal ones, folds the rest away and leaves out what the header shows', () => {
  const fields = [
    field('Email', { ...personal, DisplayOrder: 1 }),
    field('Mobile', { ...personal, Required: true, DisplayOrder: 3 }),
    field('Name', { ...personal, Required: true, DisplayOrder: 2 }),
    field('Budget', { Required: true }),
    field('PropertyId', { Required: true }),
    field('StageId'),
    field('Wishes'),
    field('Children'),
  ];
  const lead = { ...Object.fromEntries(fields.map((f) => [f.FieldName, 'x'])), Id: 1, Children: 0 };
  const { main, more } = detailRows(fields, lead, 'dd/MM/yyyy');
  expect(main.map(({ name }) => name)).toEqual(['Name', 'Mobile', 'Budget', 'Email']);
  expect(more.map(({ name }) => name)).toEqual(['Wishes']);
});

const SelectionValues = [0, 3, 7].map((Value) => ({ Value, Label: `No. ${Value}` }));

it.each([
  [field('AgentId', { Type: 3, SelectionValues: [] }), 'A1', 'Ann Lee'],
  [field('PropertyId', { Type: 3, SelectionValues }), '7', 'No. 7'],
  [field('SourceId', { Type: 3, SelectionValues }), 5, undefined],
  [field('SourceId', { Type: 3, SelectionValues }), 0, 'No. 0'],
  [field('Wishes', { Type: 4, SelectionValues }), '3,5,7', 'No. 3,No. 7'],
  [field('BirthDate', { Type: 7 }), '1988-03-05T00:00:00', '05/03/1988'],
  [field('MoveIn', { Type: 7 }), 'soon', 'soon'],
])('words the value of field %#', (setting, value, text) => {
  const lead = { Id: 1, AgentName: 'Ann Lee', [setting.FieldName]: value };
  expect(detailRows([setting], lead, 'dd/MM/yyyy').more[0]?.text).toBe(text);
});
