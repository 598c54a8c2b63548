import { FilterItemType } from '#core/constants/list-codes';
import type { FilterValue } from '#core/models/filter';
import { choicesOf } from './filter-choices';

it('lists the places without a region in one group of their own', () => {
  const Values = [
    { Id: 1, Value: 'Bay', ParentId: 7, ParentName: 'South' },
    { Id: 2, Value: 'Hill', ParentId: null, ParentName: null },
    { Id: 3, Value: 'Park' },
    { Id: 4, Value: 'Yard', ParentId: '', ParentName: '' },
  ] as FilterValue[];
  const { entries } = choicesOf({ Key: 'Location', Type: FilterItemType.MULTI_SELECTION, Values });
  expect(
    entries.map(({ text, parentName }) => [parentName, text].filter(Boolean).join(': ')),
  ).toEqual(['South', 'South: Bay', '-', '-: Hill', '-: Park', '-: Yard']);
});
