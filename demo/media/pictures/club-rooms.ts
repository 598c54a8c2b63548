import { Dice, times } from './dice';
import { Colours, STEEL, WHITE } from './room-colours';
import { box, mix, shape, soft } from './shapes';
import { plant } from './plant';

/** A long basin in the floor, with loungers along the glass. */
export function pool(d: Dice, colours: Colours): string {
  const ripples = times(26, () => {
    const y = d.between(632, 778);
    const reach = 250 + (y - 620) * 0.9;
    const x = 600 + d.between(-reach, reach - 90);
    return soft(x, y, d.between(40, 110), 2 + (y - 620) / 60, '#ffffff4d', 2);
  });
  const lounger = (x: number) =>
    soft(x, 566, 118, 14, WHITE, 6) +
    shape(WHITE, [
      [x + 4, 572],
      [x + 14, 576],
      [x - 18, 528],
      [x - 28, 532],
    ]) +
    box(x + 10, 580, 5, 16, STEEL) +
    box(x + 100, 580, 5, 16, STEEL);
  return [
    shape('#efe9dc', [
      [318, 612],
      [882, 612],
      [1090, 800],
      [110, 800],
    ]),
    shape('#4f97a6', [
      [336, 622],
      [864, 622],
      [1056, 800],
      [144, 800],
    ]),
    shape('#7fbcc6', [
      [330, 634],
      [870, 634],
      [1050, 800],
      [150, 800],
    ]),
    ...ripples,
    ...[330, 540, 750].map(lounger),
    plant(d, 1070, colours),
  ].join('');
}

/** Running machines before the glass, a rack of weights and two mats. */
export function gym(d: Dice, colours: Colours): string {
  const machine = (x: number) =>
    shape('#5b6468', [
      [x, 588],
      [x + 104, 588],
      [x + 122, 640],
      [x - 18, 640],
    ]) +
    shape('#2f3a40', [
      [x + 12, 590],
      [x + 92, 590],
      [x + 106, 634],
      [x - 2, 634],
    ]) +
    [x + 2, x + 96].map((post) => box(post, 470, 7, 122, STEEL)).join('') +
    soft(x + 14, 452, 76, 40, '#2f3a40', 6) +
    soft(x + 22, 459, 60, 24, '#9cc3c9', 3) +
    soft(x - 4, 500, 112, 8, STEEL, 4);
  const weight = (x: number, y: number, r: number) =>
    box(x - 26, y - 3, 52, 6, '#9aa1a4') +
    soft(x - 32, y - r, 14, r * 2, '#2f3a40', 4) +
    soft(x + 18, y - r, 14, r * 2, '#2f3a40', 4);
  const mat = (x: number, fill: string) =>
    shape(fill, [
      [x, 678],
      [x + 190, 678],
      [x + 190 + (x - 500) * 0.16, 768],
      [x + (x - 500) * 0.16 - 20, 768],
    ]);
  const shelf = (y: number) => soft(812, y, 190, 8, STEEL, 3);
  return [
    ...[270, 450, 630].map(machine),
    ...[504, 566, 628].map(shelf),
    box(816, 500, 6, 160, STEEL) + box(992, 500, 6, 160, STEEL),
    ...times(6, (i) => weight(862 + (i % 2) * 90, 490 + Math.floor(i / 2) * 62, 13 + i)),
    mat(300, mix(colours.accent, WHITE, 0.35)),
    mat(620, mix(colours.cloth, WHITE, 0.35)),
    plant(d, 1090, colours),
  ].join('');
}
