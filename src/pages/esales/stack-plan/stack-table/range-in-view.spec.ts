import { rangeInView } from './range-in-view';

it.each([
  ['at the top', 0, 60, { start: 0, end: 10 }],
  ['in the middle', 2050, 60, { start: 18, end: 31 }],
  ['at the end', 5200, 60, { start: 50, end: 60 }],
  ['bouncing above the top', -300, 60, { start: 0, end: 10 }],
  ['beyond a plan that has become short', 5200, 5, { start: 0, end: 5 }],
])('draws the rows near a view %s', (_, offset, count, range) => {
  expect(rangeInView({ offset, length: 800, margin: 200 }, 100, count)).toEqual(range);
});
