import { expect, it } from 'vitest';
import { turnedPage, yearPageAround } from './year-page';

const bounds = { min: 1900, max: 2100 };

function firstYears(direction: 1 | -1, turns: number): number[] {
  const pages = [yearPageAround(2026)];
  for (let turn = 0; turn < turns; turn++)
    pages.push(turnedPage(pages.at(-1)!, direction, bounds, 2026));
  return pages.map(({ first }) => first);
}

it('turns pages of years until the bounds are on the page', () => {
  expect(firstYears(-1, 7)).toEqual([2016, 1996, 1976, 1956, 1936, 1916, 1896, 1896]);
  expect(firstYears(1, 5)).toEqual([2016, 2036, 2056, 2076, 2096, 2096]);
});
