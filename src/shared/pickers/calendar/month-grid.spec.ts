import { describe, expect, it } from 'vitest';
import { addMonths, monthGrid } from './month-grid';

describe('monthGrid', () => {
  it.each([
    ['February 2015, four whole weeks', new Date(2015, 1, 10), 4, '1 Feb', '28 Feb'],
    ['March 2026', new Date(2026, 2, 31), 5, '1 Mar', '4 Apr'],
    ['August 2026, 31 days from a Saturday', new Date(2026, 7, 1), 6, '26 Jul', '5 Sep'],
  ])('shows %s', (_, viewed, weeks, first, last) => {
    const grid = monthGrid(viewed, viewed);
    const text = (date?: Date) =>
      date?.toLocaleDateString('en-GB', { day: 'numeric', month: 'short' }).replace('Sept', 'Sep');
    expect(grid.map((week) => week.length)).toEqual(Array(weeks).fill(7));
    expect([text(grid[0]?.[0]?.date), text(grid.at(-1)?.[6]?.date)]).toEqual([first, last]);
  });

  it('marks the selected day, today and the days of other months', () => {
    const selected = new Date(2026, 3, 2, 15);
    const days = monthGrid(new Date(2026, 2, 15), selected, new Date(2026, 2, 16, 23)).flat();
    const marked = (mark: 'today' | 'selected') => days.filter((day) => day[mark]);
    expect(marked('selected').map(({ date, active }) => [date, active])).toEqual([
      [new Date(2026, 3, 2), false],
    ]);
    expect(marked('today').map(({ date }) => date)).toEqual([new Date(2026, 2, 16)]);
  });
});

it.each([
  [new Date(2026, 0, 31, 9, 30), 1, new Date(2026, 1, 28, 9, 30)],
  [new Date(2026, 2, 31), -1, new Date(2026, 1, 28)],
  [new Date(2024, 1, 29), 12, new Date(2025, 1, 28)],
  [new Date(2026, 11, 15), 1, new Date(2027, 0, 15)],
])('moves %s by %i months', (date, months, moved) => {
  expect(addMonths(date, months)).toEqual(moved);
});
