import { FilterItemType as Kind, InOut } from '#core/constants/list-codes';
import type { FilterItem, FilterValue } from '#core/models/filter';
import { clearedFilters, filterChange } from './request-filter';

const filter = (Type: Kind, Values: FilterValue[], more?: Partial<FilterItem>): FilterItem => ({
  Key: 'key',
  Type,
  Values,
  ...more,
});
/** Values 1, 2, 3 and so on, of which those marked with 1 are chosen. */
const marked = (marks: string): FilterValue[] =>
  [...marks].map((mark, place) => ({ Id: place + 1, Value: `${place}`, Selected: mark === '1' }));
const picked = (...ids: number[]) => ({
  selectedData: ids.map((value) => ({ value, text: `${value}` })),
  selectedText: ids.join(', '),
});
const day = new Date(2027, 2, 16);

describe('the filters of a request', () => {
  const price = { Min: 100, Max: 500 };
  it.each<[string, FilterItem, unknown, InOut?]>([
    ['range: untouched', filter(Kind.RANGE, [price]), undefined],
    [
      'range: at its limits',
      filter(Kind.RANGE, [{ ...price, SelectedMin: 100, SelectedMax: 500 }]),
      undefined,
    ],
    [
      'range: 0 is no choice',
      filter(Kind.RANGE, [{ ...price, SelectedMin: 0, SelectedMax: 0 }]),
      undefined,
    ],
    [
      'range: both bounds go along',
      filter(Kind.RANGE, [{ ...price, SelectedMin: 100, SelectedMax: 300 }]),
      { Min: 100, Max: 300 },
    ],
    ['date: empty', filter(Kind.DATE, [{ From: '', To: null }]), undefined],
    ['date: one end', filter(Kind.DATE, [{ From: day, To: '' }]), { From: day, To: '' }],
    ['switch: by default', filter(Kind.TOGGLE, [{ Default: true }]), true],
    ['switch: off', filter(Kind.TOGGLE, [{ Selected: false, Default: true }]), undefined],
    ['switch: only the first value counts', filter(Kind.TOGGLE, marked('01')), undefined],
    ['tags: none', filter(Kind.TAG, marked('00')), undefined],
    ['tags: all', filter(Kind.TAG, marked('11')), [1, 2]],
    ['kept choice', filter(Kind.SINGLE_SELECTION, marked('010')), [2]],
    ['several, from the screen', filter(Kind.MULTI_SELECTION, marked('11')), [1, 2], InOut.IN],
    ['several, from the user: all', filter(Kind.MULTI_SELECTION, marked('11')), undefined],
    ['several, from the user: some', filter(Kind.MULTI_SELECTION, marked('101')), [1, 3]],
    [
      'several: entries picked before, but taken back since',
      filter(Kind.MULTI_SELECTION, marked('00'), picked(1)),
      undefined,
    ],
  ])('%s', (_, item, expected, from = InOut.OUT) => {
    const { filterForApi } = filterChange([item], from);
    expect(filterForApi).toEqual(expected === undefined ? [] : [{ key: expected }]);
  });
});

it('merges what is in force into one record, and leaves the given list alone', () => {
  const filters = [
    filter(Kind.TAG, marked('011'), { Key: 'Bedrooms' }),
    filter(Kind.DATE, [{}], { Key: 'Booked' }),
    filter(Kind.TOGGLE, [{ Default: true }], { Key: 'Free' }),
  ];
  const before = structuredClone(filters);
  const change = filterChange(filters, InOut.IN);
  expect(change).toMatchObject({
    ignoreChanges: true,
    filterForApiFormatted: { Bedrooms: [2, 3], Free: true },
  });
  expect(filterChange([], InOut.OUT)).toEqual({
    filterItems: [],
    ignoreChanges: false,
    filterForApi: [],
  });
  expect(filters).toEqual(before);
});

it('clears every kind of filter, and a switch back to its default', () => {
  const cleared = clearedFilters([
    filter(Kind.RANGE, [{ Min: 1, Max: 9, SelectedMin: 3, SelectedMax: 4 }]),
    filter(Kind.DATE, [{ From: day, To: day }]),
    filter(Kind.MULTI_SELECTION, marked('10'), picked(1)),
    filter(Kind.TAG, marked('10')),
  ]);
  expect(filterChange(cleared, InOut.OUT).filterForApi).toEqual([]);
  expect(cleared[0]?.Values?.[0]).toMatchObject({ SelectedMin: 1, SelectedMax: 9 });
  expect(cleared[2]).toMatchObject({ selectedData: undefined, selectedText: undefined });

  const free = clearedFilters([filter(Kind.TOGGLE, [{ Selected: false, Default: true }])]);
  expect(filterChange(free, InOut.OUT).filterForApi).toEqual([{ key: true }]);
});

it.each(Object.values(Kind))('takes a filter of kind %s whose values are null', (Type) => {
  const filters = [filter(Type, null as never)];
  expect(filterChange(filters, InOut.IN).filterForApi).toEqual([]);
  expect(filterChange(clearedFilters(filters), InOut.OUT).filterForApi).toEqual([]);
});
