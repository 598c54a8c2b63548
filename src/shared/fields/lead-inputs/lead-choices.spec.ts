import { expect, it } from 'vitest';
import { attribution } from './lead-choices';

it.each([
  [['SourceId', 'PropertyId', 'CampaignId'], '[SourceId PropertyId CampaignId]'],
  [['PropertyId', 'SourceId'], 'PropertyId [SourceId]'],
  [['CampaignId', 'Name'], '[CampaignId] Name'],
])('frames source and campaign among %s', (names, framed) => {
  const fields = names.map((FieldName) => ({ FieldName, Label: '', Type: 3 as const }));
  const marked = fields.map((field) => {
    const { opens, closes } = attribution(field, fields);
    return `${opens ? '[' : ''}${field.FieldName}${closes ? ']' : ''}`;
  });
  expect(marked.join(' ')).toBe(framed);
});
