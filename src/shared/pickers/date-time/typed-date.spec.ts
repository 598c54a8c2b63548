import { describe, expect, it } from 'vitest';
import { asDate, completeDate, isWithin } from './typed-date';

/** What a box shows when these keys are hit one after the other. */
function typed(keys: string, pattern: string): string {
  return [...keys].reduce((text, key) => completeDate(text + key, text, pattern), '');
}

describe('completeDate', () => {
  it.each([
    ['0102', 'dd/MM/yyyy', '01/02/'],
    ['01/02/2021', 'dd/MM/yyyy', '01/02/2021'],
    ['5/3/2021', 'dd/MM/yyyy', '5/3/2021'],
    ['20210305', 'yyyy-MM-dd', '2021-03-05'],
    ['05Mar2021', 'dd MMM yyyy', '05 Mar 2021'],
    ['12/3/21', 'd/M/yy', '12/3/21'],
  ])('shows %s in the pattern %s as %s', (keys, pattern, shown) => {
    expect(typed(keys, pattern)).toBe(shown);
  });

  it('lets a separator be deleted', () => {
    expect(completeDate('01', '01/', 'dd/MM/yyyy')).toBe('01');
  });
});

describe('asDate', () => {
  it.each([
    ['2021-3-5', new Date(2021, 2, 5)],
    ['2021-03-05', new Date(2021, 2, 5)],
    ['2021-3-5T14:07:09', new Date(2021, 2, 5, 14, 7)],
    ['2021-03-05T02:00:00.000Z', new Date(Date.UTC(2021, 2, 5, 2))],
    ['', null],
    ['Date', null],
  ])('reads %s', (text, date) => {
    expect(asDate(text)).toEqual(date);
  });
});

it('counts both ends of a range, at whatever time they are given', () => {
  const [first, last] = [new Date(2021, 2, 5, 18), new Date(2021, 2, 7)];
  const inRange = [4, 5, 7, 8].map((day) => isWithin(new Date(2021, 2, day), first, last));
  expect(inRange).toEqual([false, true, true, false]);
});
