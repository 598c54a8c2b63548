import { FilterItemType as Kind } from '#core/constants/list-codes';
import { UNREADABLE_DATE } from '#core/functions/dates';
import type { FilterItem, FilterValue } from '#core/models/filter';
import { choicesOf, withTicked } from './filter-choices';
import { dateFault, draftOf, withOnly } from './filter-draft';

const filter = (Type: Kind, Values: FilterValue[], Key = 'key'): FilterItem => ({
  Key,
  Type,
  Values,
});

it('completes a copy of the filters for the screen', () => {
  const given = [
    filter(Kind.MULTI_SELECTION, [{ Id: 1, Value: 'A', Selected: true }, { Id: 2 }], '1'),
    filter(Kind.MULTI_SELECTION, [], '2'),
    filter(Kind.RANGE, [{ Min: 10, Max: 90, SelectedMax: 50 }], '3'),
    filter(Kind.TOGGLE, [{ Default: true }], '4'),
  ];
  const before = structuredClone(given);
  const draft = draftOf(given);
  expect(draft.map((item) => item.divider)).toEqual(['custom', 'default', 'default', 'default']);
  expect(draft[0]?.selectedText).toBe('A');
  expect(draft[2]?.Values?.[0]).toMatchObject({ SelectedMin: 10, SelectedMax: 50 });
  expect(draft[3]?.Values?.[0]?.Selected).toBe(true);
  expect(given).toEqual(before);
});

it('leaves at most one value of a switch on', () => {
  const on = (item: FilterItem) =>
    item.Values?.flatMap((value) => (value.Selected ? value.Id! : []));
  const first = withOnly(filter(Kind.TOGGLE, [{ Id: 1 }, { Id: 2, Selected: true }]), { Id: 9 });
  expect(on(first)).toEqual([]);
  const second = withOnly(first, first.Values![1]!);
  expect(on(second)).toEqual([2]);
  expect(on(withOnly(second, second.Values![1]!))).toEqual([]);
});

it.each<[string, FilterValue, string?]>([
  [
    'a day before',
    { From: new Date(2027, 2, 16), To: new Date(2027, 2, 15, 23) },
    'lbl_DateFilterValidation',
  ],
  ['the same day, earlier', { From: new Date(2027, 2, 16, 12), To: new Date(2027, 2, 16) }],
  ['open', { From: new Date(2027, 2, 16), To: '' }],
  ['on no date', { From: '', To: UNREADABLE_DATE }, 'mesg_ValidDate'],
])('a date filter that ends %s', (_, value, expected) => {
  expect(dateFault([filter(Kind.DATE, [value])])).toBe(expected);
});

describe('the values as a pick list', () => {
  const place = (Id: number, ParentId: number, Selected = false): FilterValue => ({
    Id,
    Value: `p${Id}`,
    Selected,
    ParentId,
    ParentName: `r${ParentId}`,
  });

  it.each<[string, string, FilterValue[], string[]]>([
    ['nothing chosen: all ticked', 'Tower', [place(1, 1), place(2, 2)], ['1+', '2+']],
    ['some chosen', 'Tower', [place(1, 1, true), place(2, 2)], ['1+', '2']],
    ['places of one region', 'Location', [place(1, 1), place(2, 1, true)], ['1', '2+']],
    [
      'places of several regions',
      'Location',
      [place(1, 1, true), place(2, 2), place(3, 1)],
      ['1', '1/1+', '1/3', '2', '2/2'],
    ],
  ])('%s', (_, key, values, expected) => {
    const { entries, grouped } = choicesOf(filter(Kind.MULTI_SELECTION, values, key));
    expect(grouped).toBe(expected.length > values.length);
    expect(
      entries.map(
        ({ value, parentId, checked }) =>
          `${parentId ? `${parentId}/` : ''}${value}${checked ? '+' : ''}`,
      ),
    ).toEqual(expected);
  });

  it('takes "all" as no restriction', () => {
    const towers = filter(Kind.MULTI_SELECTION, [place(1, 1), place(2, 1)]);
    const entries = [{ value: '2', text: 'p2' }];
    const some = withTicked(towers, { extent: 'some', entries });
    expect(some).toMatchObject({ selectedData: entries, selectedText: 'p2' });
    expect(some.Values?.map((value) => value.Selected)).toEqual([false, true]);
    const all = withTicked(some, { extent: 'all', entries });
    expect(all).toMatchObject({ selectedData: [], selectedText: undefined });
    expect(all.Values?.map((value) => value.Selected)).toEqual([false, false]);
  });
});
