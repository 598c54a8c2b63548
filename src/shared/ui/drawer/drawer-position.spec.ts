import { type DrawerPosition, restingPosition } from './drawer-position';

describe('restingPosition', () => {
  it.each<[DrawerPosition, number, number, DrawerPosition]>([
    ['bottom', -150, 575, 'middle'],
    ['bottom', -150, 180, 'top'],
    ['middle', -100, 320, 'top'],
    ['top', -150, 0, 'top'],
    ['top', 120, 300, 'middle'],
    ['top', 120, 520, 'bottom'],
    ['middle', 100, 450, 'bottom'],
    ['bottom', 150, 800, 'bottom'],
    ['middle', -99, 350, 'middle'],
    ['middle', -99, 200, 'top'],
    ['middle', 99, 500, 'bottom'],
    ['middle', 0, 591, 'middle'],
    ['middle', -60, 530, 'middle'],
  ])('from %s, after %i px with its top at %i, is %s', (from, travel, top, position) => {
    expect(restingPosition(from, travel, top)).toBe(position);
  });
});
