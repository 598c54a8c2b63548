import { SortDirection, SortValueType } from '#core/constants/list-codes';
import { byRule, byRuleThenText, byTextBackwardsThenText, byTexts } from './comparators';

const { ASCENDING, DESCENDING } = SortDirection;
const { NUMBER, DATE, STRING } = SortValueType;

describe('comparators', () => {
  it.each([
    [STRING, ASCENDING, ['b', '', 'A', undefined, 'c'], ['A', 'b', 'c', '', undefined]],
    [STRING, DESCENDING, ['b', '', 'A', 'c'], ['c', 'b', 'A', '']],
    [NUMBER, undefined, [3, undefined, -1, 20], [-1, undefined, 3, 20]],
    [NUMBER, DESCENDING, ['3', '20'], ['20', '3']],
    [
      DATE,
      DESCENDING,
      ['2021-03-05', undefined, '2022-1-1T00:00:00'],
      ['2022-1-1T00:00:00', '2021-03-05', undefined],
    ],
  ])('sorts kind %s %s', (fieldType, sortOrder, values, sorted) => {
    const records = values.map((value) => ({ value }));
    const rule = { fieldName: 'value', fieldType, sortOrder };
    expect(records.sort(byRule(rule)).map(({ value }) => value)).toEqual(sorted);
  });

  it('breaks ties by the second field', () => {
    const people = [
      { team: 'b', name: 'Ed' },
      { team: 'a', name: 'Zoe' },
      { team: 'b', name: 'Ann' },
    ];
    const names = (compare: (a: object, b: object) => number) =>
      [...people]
        .sort(compare)
        .map(({ name }) => name)
        .join(' ');
    const rule = { fieldName: 'team', fieldType: STRING, sortOrder: DESCENDING };
    expect(names(byRuleThenText(rule, 'name'))).toBe('Ann Ed Zoe');
    expect(names(byTextBackwardsThenText('team', 'name'))).toBe('Ann Ed Zoe');
    expect(names(byTexts('team', 'name'))).toBe('Zoe Ann Ed');
  });
});
