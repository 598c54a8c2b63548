import { shiftWithin } from './zoom-limits';

const phone = { width: 400, height: 800 };
const wide = { width: 1600, height: 1000 };

it.each([
  ['whole', 1, wide, { x: 0, y: 0 }],
  ['wider than the frame, but not higher', 2, wide, { x: 100, y: 0 }],
  ['larger both ways', 5, wide, { x: 160, y: -45 }],
  ['not loaded', 3, { width: 0, height: 0 }, { x: 0, y: 0 }],
])('a picture that is %s moves only as far as it fills the frame', (_, scale, picture, shift) => {
  expect(shiftWithin({ x: 999, y: -999 }, scale, picture, phone)).toEqual(shift);
});
