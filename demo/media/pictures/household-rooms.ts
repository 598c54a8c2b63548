import { Dice, times } from './dice';
import { plant } from './plant';
import { Colours, DARK_WOOD, STEEL, WHITE } from './room-colours';
import { box, disc, ellipse, mix, shape, soft } from './shapes';

/** Cupboards below the window, and an island with three stools. */
export function kitchen(d: Dice, { floor, cloth, accent, shade, wall }: Colours): string {
  const [front, wood] = [mix(cloth, WHITE, 0.25), mix(floor, DARK_WOOD, 0.25)];
  const cupboards = times(7, (i) => {
    const x = 226 + i * 108;
    return soft(x, 488, 100, 78, front, 3) + box(x + 34, 496, 32, 4, STEEL);
  });
  const stool = (x: number) =>
    soft(x, 640, 76, 16, accent, 7) +
    box(x + 12, 656, 5, 104, STEEL) +
    box(x + 59, 656, 5, 104, STEEL) +
    box(x + 12, 712, 52, 4, STEEL);
  const lamps = times(3, (i) => {
    const x = 440 + i * 160;
    return box(x - 1, 0, 2, 210, STEEL) + soft(x - 28, 210, 56, 34, accent, 14);
  });
  return [
    box(216, 470, 768, 100, mix(cloth, shade, 0.3)) + cupboards.join(''),
    box(208, 462, 784, 14, '#f7f4ee'),
    `<path d="M700 462V412Q700 396 716 396T732 412" fill="none" stroke="${STEEL}" stroke-width="6"/>`,
    soft(300, 424, 52, 38, STEEL, 6) + box(320, 414, 12, 10, STEEL),
    soft(846, 430, 30, 32, accent, 5) + soft(884, 420, 26, 42, mix(accent, WHITE, 0.5), 5),
    soft(286, 594, 628, 150, wood, 4) + box(296, 604, 608, 130, mix(wood, wall, 0.14)),
    soft(262, 578, 676, 20, '#f7f4ee', 4),
    ellipse(600, 574, 62, 12, mix(accent, WHITE, 0.4)) +
      [570, 598, 626]
        .map((x, i) => disc(x, 562 - (i % 2) * 5, 14, i % 2 ? '#c9a04e' : '#b0643f'))
        .join(''),
    ...[354, 562, 770].map(stool),
    ...(d.chance(0.8) ? lamps : []),
  ].join('');
}

/** A free-standing tub before the glass, a washstand and a ladder with towels. */
export function bathroom(d: Dice, colours: Colours): string {
  const { floor, cloth, accent, shade } = colours;
  const wood = mix(floor, DARK_WOOD, 0.3);
  const tub =
    ellipse(560, 706, 236, 16, mix(floor, DARK_WOOD, 0.4), ' opacity=".5"') +
    `<path d="M318 540H802Q800 704 690 704H430Q320 704 318 540Z" fill="#fbfaf7"/>` +
    `<path d="M318 540H802Q801 574 796 600H324Q319 574 318 540Z" fill="${mix('#fbfaf7', shade, 0.07)}"/>` +
    soft(306, 528, 508, 18, WHITE, 9);
  const tap = `<path d="M838 704V470Q838 452 820 452H786V474" fill="none" stroke="${STEEL}" stroke-width="7"/>`;
  const towels = [380, 470, 560].map((y) => box(206, y, 92, 5, STEEL)).join('');
  const ladder = box(206, 330, 6, 340, STEEL) + box(292, 330, 6, 340, STEEL) + towels;
  const cloths =
    soft(218, 380, 68, 84, mix(cloth, WHITE, 0.45), 4) +
    soft(218, 470, 68, 76, mix(accent, WHITE, 0.4), 4);
  const stool =
    soft(884, 640, 90, 14, wood, 5) +
    box(896, 654, 7, 74, wood) +
    box(955, 654, 7, 74, wood) +
    soft(902, 618, 54, 22, '#f4f1ea', 6);
  return ladder + cloths + tap + tub + stool + plant(d, 1070, colours);
}

/** A desk with a lamp and a screen, and a shelf of books. */
export function study(d: Dice, colours: Colours): string {
  const { floor, cloth, accent, shade } = colours;
  const wood = mix(floor, DARK_WOOD, 0.35);
  const spines = [accent, cloth, '#efe9dc', mix(accent, WHITE, 0.4), mix(cloth, shade, 0.4)];
  const shelf = (y: number) => {
    const books = times(9, (i) => {
      const high = d.between(44, 66);
      return box(214 + i * 13, y - high, 11, high, d.pick(spines));
    });
    return books.join('') + box(204, y, 140, 7, wood);
  };
  const chair =
    soft(540, 560, 130, 110, cloth, 20) +
    soft(528, 654, 154, 30, mix(cloth, WHITE, 0.14), 12) +
    box(601, 684, 8, 44, STEEL) +
    soft(556, 724, 98, 8, STEEL, 4);
  return [
    box(204, 290, 140, 370, mix(wood, WHITE, 0.55)) + box(204, 284, 140, 7, wood),
    ...[376, 466, 556, 648].map(shelf),
    soft(500, 424, 196, 118, STEEL, 6) + soft(507, 431, 182, 104, '#9cc3c9', 3),
    box(592, 542, 12, 22, STEEL) + soft(560, 560, 76, 6, STEEL, 3),
    `<path d="M800 566L776 482L824 428" fill="none" stroke="${STEEL}" stroke-width="5"/>`,
    shape('#f5e7c6', [
      [812, 412],
      [846, 436],
      [836, 462],
      [794, 432],
    ]),
    soft(776, 560, 48, 7, STEEL, 3) + soft(726, 546, 30, 20, accent, 4),
    soft(396, 566, 480, 16, wood, 4) + box(412, 582, 10, 128, wood) + box(850, 582, 10, 128, wood),
    chair + plant(d, 1040, colours),
  ].join('');
}
