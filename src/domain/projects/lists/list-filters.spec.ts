import { expect, it } from 'vitest';
import { FilterItemType } from '#core/constants/list-codes';
import { filterSummary } from './list-filters';

it('reports what a filter lets through', () => {
  const Type = FilterItemType.MULTI_SELECTION;
  const Values = [
    { Value: 'A1', Selected: true },
    { Value: 'A2' },
    { Value: 'B1', Selected: true },
  ];
  const summary = filterSummary({
    ignoreChanges: false,
    filterForApi: [],
    filterItems: [
      { Key: 'Location', Type, Title: 'Location', selectedText: 'Central, North Hill' },
      { Key: 'Unit', Type, Title: 'Unit', Values },
      { Key: 'Tenure', Type, Title: 'Tenure' },
    ],
    filterForApiFormatted: {
      ShowOnlyAvailableUnit: ['1'],
      Bedrooms: [2],
      Location: [1],
      Price: { Min: 5, Max: 9 },
    },
  });
  expect(JSON.parse(summary)).toEqual([
    { Location: 'Central, North Hill' },
    { Units: ',A1,B1' },
    { Price: { Min: 5, Max: 9 } },
    { Bedrooms: [2] },
    { ShowAvailable: true },
  ]);
});
