import { Dice, dice, times } from './dice';
import { furniture, Furnishing } from './furniture';
import { HOURS, Hour, distantTown, sky, tree } from './outdoors';
import { Colours, ROOM, STEEL } from './room-colours';
import { box, caption, mix, picture, shape, short } from './shapes';

const [WIDTH, HEIGHT] = [1200, 800];
const { left: LEFT, right: RIGHT, top: TOP, floor: FLOOR } = ROOM;

/** A furnished room with a view, seen straight on, 1200 x 800. */
export function interior(seed: number, kind?: Furnishing, title = ''): string {
  const d = dice(seed * 13 + 1);
  const hour = d.pick(HOURS);
  const furnished = kind ?? (d.chance(0.4) ? 'bedroom' : 'living');
  const colours: Colours = {
    wall: d.pick(['#efeae1', '#e7e6e0', '#e4e0d4', '#dfe3e0', '#ece3d8']),
    floor: d.pick(['#c9a57e', '#b98f6a', '#d6bd9c', '#a98467']),
    cloth: d.pick(['#6f8079', '#8a6f63', '#56646e', '#b9a58c', '#9c5a4a', '#7b7f8c']),
    accent: d.pick(['#b0643f', '#c9a04e', '#44605a', '#8d3b3a', '#4b5f78']),
    shade: hour.shade,
    leaf: hour.leaf,
  };
  const window = { from: LEFT + d.between(30, 130), to: RIGHT - d.between(30, 110) };
  const body = [
    box(0, 0, WIDTH, HEIGHT, colours.wall),
    windowFront(d, hour, window),
    walls(colours, window),
    floorBoards(colours),
    picturesOnWall(colours),
    sunlight(window),
    furniture(d, furnished, colours),
  ];
  return picture(WIDTH, HEIGHT, title || furnished, body.join('') + caption(WIDTH, HEIGHT, title));
}

/** The part of the back wall that is glass, from left to right. */
interface WindowFront {
  readonly from: number;
  readonly to: number;
}

function windowFront(d: Dice, hour: Hour, { from, to }: WindowFront): string {
  const [top, wide, high] = [TOP + 34, to - from, FLOOR - TOP - 34];
  const panes = d.whole(3, 4);
  const bars = times(panes + 1, (i) => box(from + (wide * i) / panes - 4, top, 8, high, STEEL));
  const crowns = times(16, () => {
    const leaf = mix(hour.leaf, hour.haze, 0.3);
    return tree(d, d.between(0, 900), 440, d.between(60, 110), leaf);
  });
  const outside =
    sky(d, hour, 900, 480, 380) +
    distantTown(d, hour, 900, 400, 190) +
    box(0, 396, 900, 90, mix(hour.leaf, hour.haze, 0.45)) +
    crowns.join('');
  return (
    `<svg x="${short(from)}" y="${top}" width="${short(wide)}" height="${high}" viewBox="0 0 900 480" preserveAspectRatio="xMidYMid slice">${outside}</svg>` +
    box(from, FLOOR - 96, wide, 96, '#e6f0f2', ' opacity=".28"') +
    box(from, FLOOR - 98, wide, 4, STEEL) +
    bars.join('') +
    box(from - 4, TOP + 30, wide + 8, 8, STEEL)
  );
}

/** Back wall beside the glass, curtains, side walls and ceiling. */
function walls({ wall, shade }: Colours, { from, to }: WindowFront): string {
  const high = FLOOR - TOP;
  const curtain = (x: number) => {
    const fold = mix(wall, shade, 0.16);
    const folds = times(5, (i) => box(x + 14 * (i + 0.5), TOP + 20, 4, high - 12, fold));
    return box(x, TOP + 20, 70, high - 12, mix(wall, '#ffffff', 0.5)) + folds.join('');
  };
  return [
    box(LEFT, TOP, from - LEFT, high, wall) + box(to, TOP, RIGHT - to, high, wall),
    curtain(from - 26) + curtain(to - 44),
    shape(mix(wall, shade, 0.13), [
      [0, 0],
      [LEFT, TOP],
      [LEFT, FLOOR],
      [0, 690],
    ]),
    shape(mix(wall, '#ffffff', 0.25), [
      [WIDTH, 0],
      [RIGHT, TOP],
      [RIGHT, FLOOR],
      [WIDTH, 690],
    ]),
    shape(mix(wall, '#ffffff', 0.6), [
      [0, 0],
      [WIDTH, 0],
      [RIGHT, TOP],
      [LEFT, TOP],
    ]),
  ].join('');
}

function floorBoards({ floor }: Colours): string {
  const joint = mix(floor, '#3a2a20', 0.22);
  const joints = times(19, (i) => {
    const [top, low] = [LEFT + ((RIGHT - LEFT) * i) / 18, -420 + (2040 * i) / 18];
    return `M${short(top)} ${FLOOR}L${short(low)} ${HEIGHT}`;
  });
  const outline = `M${LEFT} ${FLOOR}H${RIGHT}L${WIDTH} 690V${HEIGHT}H0V690Z`;
  return (
    `<clipPath id="floor"><path d="${outline}"/></clipPath><path fill="${floor}" d="${outline}"/>` +
    `<path clip-path="url(#floor)" d="${joints.join('')}" stroke="${joint}" stroke-width="1.5"/>`
  );
}

function picturesOnWall({ wall, accent, cloth }: Colours): string {
  return (
    shape('#f7f4ee', [
      [58, 250],
      [140, 270],
      [140, 430],
      [58, 442],
    ]) +
    shape(mix(accent, wall, 0.2), [
      [70, 268],
      [129, 283],
      [129, 372],
      [70, 370],
    ]) +
    shape(mix(cloth, wall, 0.2), [
      [70, 370],
      [129, 372],
      [129, 416],
      [70, 426],
    ])
  );
}

const sunlight = ({ from, to }: WindowFront) =>
  shape(
    '#fff6dc',
    [
      [from + 30, FLOOR],
      [to - 60, FLOOR],
      [to + 90, 745],
      [from - 10, 745],
    ],
    ' opacity=".28"',
  );
