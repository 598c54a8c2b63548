import { Dice, dice, times } from './dice';
import { HOURS, treetop } from './outdoors';
import { FONT, INK, box, disc, escape, mix, picture, shape, short, soft } from './shapes';

const [WIDTH, HEIGHT] = [1600, 1200];
const PAVING = '#efe9dc';
const ASPHALT = '#d3d6d2';
const SHADOW = '#4b5a4f4d';

/** Light, side and dark faces of a roof. */
type Roof = readonly [light: string, side: string, dark: string];
const ROOFS: readonly Roof[] = [
  ['#fbfaf7', '#ece7dc', '#ddd6c8'],
  ['#dba58a', '#cf9679', '#c1866a'],
  ['#aab5ba', '#9ba7ad', '#8b989e'],
];

/** One of thirty lots: three rows of ten. The plans' map items are placed on them, so their positions are fixed. */
interface Lot {
  readonly number: number;
  readonly x: number;
  readonly y: number;
  /** The street lies below the first and the last row, and above the middle one. */
  readonly streetBelow: boolean;
  /** The last lot of each row lies round the end of the street. */
  readonly round: boolean;
}

const LOTS: readonly Lot[] = times(30, (i) => {
  const [row, column] = [Math.floor(i / 10), i % 10];
  const [x, y] = [90 + column * 145, 170 + row * 300];
  return { number: i + 1, x, y, streetBelow: row !== 1, round: column === 9 };
});

/** The background of a site plan, 1600 x 1200: houses, streets, a park, and the club's places at the lower edge. */
export function sitePlan(seed: number, title = ''): string {
  const d = dice(seed * 23 + 5);
  const roof = d.pick(ROOFS);
  const heading = `<text x="60" y="104" font-size="44" font-weight="600" fill="${INK}">${escape(title)}</text>`;
  const body = [
    box(0, 0, WIDTH, HEIGHT, '#d5dcc6'),
    streets(),
    park(d),
    clubGround(d),
    borderTrees(d, title ? 130 + title.length * 28 : 40),
    ...LOTS.map((lot) => house(d, lot, roof)),
    heading,
  ];
  return picture(WIDTH, HEIGHT, title || 'Site plan', `<g ${FONT}>${body.join('')}</g>`);
}

const leafOf = (d: Dice) => mix(HOURS[0].leaf, '#c9d6a4', d.between(0.15, 0.6));

const bush = (d: Dice, x: number, y: number, r: number) => treetop(x, y, r, leafOf(d));

function streets(): string {
  const along = (y: number) =>
    soft(16, y, 1568, 62, ASPHALT, 31) +
    `<path d="M60 ${y + 31}H1540" stroke="#fff" stroke-width="3" stroke-dasharray="22 18"/>`;
  const across = (x: number) => box(x, 405, 46, 595, ASPHALT);
  return across(16) + across(1538) + along(374) + along(974);
}

/** Between the gardens of the second and the third row. */
function park(d: Dice): string {
  const path =
    '<path d="M64 706C260 650 420 752 640 706S1080 668 1240 712S1440 690 1538 706" fill="none" stroke="#efe9dc" stroke-width="15"/>';
  const pond = soft(676, 664, 250, 84, PAVING, 42) + soft(688, 674, 226, 64, '#7fbcc6', 32);
  const shine = soft(716, 686, 150, 7, '#ffffff45', 3);
  const trees = times(46, (i) => {
    const side = i % 2 ? d.between(96, 650) : d.between(952, 1500);
    return bush(d, side, d.pick([d.between(664, 680), d.between(734, 746)]), d.between(8, 15));
  });
  return path + trees.join('') + pond + shine;
}

/** A lawn to play on, the gate to the next plan, the pool, the court and the club house. */
function clubGround(d: Dice): string {
  const lawn = soft(104, 1064, 312, 102, '#b9c7a2', 18);
  const lawnTrees = times(9, (i) => bush(d, 130 + i * 32, i % 2 ? 1082 : 1148, d.between(8, 13)));
  const gate =
    soft(692, 1062, 216, 106, PAVING, 10) +
    [728, 800, 872].map((x) => bush(d, x, 1084, 12) + bush(d, x, 1146, 12)).join('');
  const pool = soft(1040, 1064, 120, 102, PAVING, 30) + soft(1050, 1074, 100, 82, '#7fbcc6', 24);
  const court =
    soft(1176, 1064, 108, 102, '#b98468', 4) +
    '<path d="M1186 1074h88v82h-88zM1186 1115h88M1230 1074v82" fill="none" stroke="#fff" stroke-width="2"/>';
  const clubHouse =
    soft(1312, 1074, 110, 100, SHADOW, 4) +
    soft(1304, 1064, 112, 102, '#fbfaf7', 4) +
    soft(1312, 1072, 96, 86, '#ece8df', 3);
  const between = times(16, (i) =>
    bush(d, (i < 8 ? 440 : 784) + i * 15.5, d.between(1084, 1150), d.between(9, 16)),
  );
  return [lawn, ...lawnTrees, gate, pool, court, clubHouse, ...between].join('');
}

/** Trees along the upper edge, right of the title, and along the lower one. */
function borderTrees(d: Dice, from: number): string {
  const along = (start: number, y: number, spread: number) =>
    times(Math.floor((WIDTH - start) / 24), (i) =>
      bush(d, start + i * 24 + d.between(-8, 8), y + d.between(-spread, spread), d.between(11, 21)),
    ).join('');
  return along(from, 78, 34) + along(20, 1196, 8);
}

function house(d: Dice, lot: Lot, roof: Roof): string {
  const { number, x, y, streetBelow, round } = lot;
  const [wide, deep] = round ? [72, 70] : [d.between(76, 86), d.between(80, 90)];
  const left = x + 55 - wide / 2;
  const top = round ? y + 80 - deep / 2 : streetBelow ? y + 146 - deep : y + 20;
  const middle = top + deep / 2;
  const grass = number % 2 ? '#bccaa6' : '#c3d0ae';
  const ground = round ? disc(x + 55, y + 80, 62, grass) : soft(x - 10, y - 8, 130, 182, grass, 6);
  const driveTop = streetBelow ? middle : y - 34;
  const drive = box(
    x + 72,
    driveTop,
    22,
    streetBelow ? y + 204 - middle : middle - driveTop,
    PAVING,
  );
  return [
    ground,
    drive,
    soft(left + 7, top + 9, wide, deep, SHADOW, 4),
    hippedRoof(left, top, wide, deep, roof),
    round ? '' : garden(d, x, streetBelow ? y + 24 : y + 142),
    disc(x + 55, middle, 17, '#fff'),
    `<text x="${x + 55}" y="${short(middle + 6)}" text-anchor="middle" font-size="18" font-weight="600" fill="${INK}">${number}</text>`,
  ].join('');
}

function garden(d: Dice, x: number, y: number): string {
  return soft(x + 4, y - 11, 32, 22, PAVING, 3) + bush(d, x + 94, y, d.between(9, 13));
}

function hippedRoof(x: number, y: number, w: number, h: number, [light, side, dark]: Roof): string {
  const [ridge, middle] = [w * 0.3, y + h / 2];
  return [
    shape(light, [
      [x, y],
      [x + w, y],
      [x + w - ridge, middle],
      [x + ridge, middle],
    ]),
    shape(dark, [
      [x, y + h],
      [x + w, y + h],
      [x + w - ridge, middle],
      [x + ridge, middle],
    ]),
    shape(side, [
      [x, y],
      [x + ridge, middle],
      [x, y + h],
    ]),
    shape(side, [
      [x + w, y],
      [x + w - ridge, middle],
      [x + w, y + h],
    ]),
  ].join('');
}
