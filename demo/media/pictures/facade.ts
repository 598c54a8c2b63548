import { BuildingPlace, building, glass } from './building';
import { BuildingStyle, buildingStyle } from './building-style';
import { Dice, dice, times } from './dice';
import { HOURS, Hour, distantTown, sky, tree } from './outdoors';
import { View, viewThrough } from './perspective';
import { Point, box, caption, disc, ellipse, mix, picture, shape } from './shapes';

const [WIDTH, HEIGHT, HORIZON] = [1200, 800, 690];

type Size = 'tall' | 'mid' | 'low';
type Range = readonly [low: number, high: number];
const FLOORS: Record<Size, Range> = { tall: [13, 21], mid: [7, 11], low: [3, 5] };
const WALL_LENGTH: Record<Size, Range> = { tall: [22, 30], mid: [25, 34], low: [24, 32] };
const TREE_SIZE: Record<Size, number> = { tall: 1.3, mid: 1, low: 0.75 };

/** What stays the same in every picture of one project. */
interface Architecture {
  readonly size: Size;
  readonly floors: number;
  readonly style: BuildingStyle;
  readonly left: number;
  readonly right: number;
  readonly loft: boolean;
}

/** One picture: its light, and the ground measured in steps of `span` metres. */
interface Scene {
  readonly d: Dice;
  readonly hour: Hour;
  readonly view: View;
  readonly span: number;
}

/** A building among trees, 1200 x 800. The seed gives the building, `side` the light and the viewpoint. */
export function facade(seed: number, side = 0, title = ''): string {
  const house = architecture(dice(seed * 7 + 3));
  const d = dice(seed * 7 + side * 101 + 4);
  const hour = d.pick(HOURS);
  const height = house.style.base + house.floors * 3.3 + 6;
  const span = Math.max((1000 * height) / d.between(580, 640), 40);
  const eye = house.size === 'tall' ? 7 : 3.2;
  const centre = d.between(520, 680);
  const view = viewThrough({ focal: 1000, distance: span, eye, centre, horizon: HORIZON });
  const scene = { d, hour, view, span };
  const body = `<defs>${glass(hour)}</defs>${surroundings(scene)}${estate(scene, house)}${foreground(scene)}`;
  const mirrored = `<g transform="matrix(-1 0 0 1 ${WIDTH} 0)">${body}</g>`;
  const label = title || 'Building';
  return picture(
    WIDTH,
    HEIGHT,
    label,
    (d.chance(0.5) ? mirrored : body) + caption(WIDTH, HEIGHT, title),
  );
}

function architecture(d: Dice): Architecture {
  const size = d.pick<Size>(['tall', 'tall', 'mid', 'low']);
  const left = d.between(...WALL_LENGTH[size]);
  return {
    size,
    floors: d.whole(...FLOORS[size]),
    style: buildingStyle(d, size === 'low'),
    left,
    right: left * d.between(0.6, 0.95),
    loft: d.chance(0.7),
  };
}

function surroundings({ d, hour }: Scene): string {
  const lawn = mix(hour.ground, hour.leaf, 0.25);
  return (
    sky(d, hour, WIDTH, HEIGHT, HORIZON) +
    distantTown(d, hour, WIDTH, HORIZON, 150) +
    box(0, HORIZON, WIDTH, HEIGHT - HORIZON, lawn)
  );
}

/** The buildings, the forecourt and the trees between them, from far to near. */
function estate(scene: Scene, house: Architecture): string {
  const { d, hour, view, span } = scene;
  const tall = house.size === 'tall';
  const x = tall ? d.between(-0.06, 0.06) * span : 0.05 * span;
  const main = { ...house, x, z: 0, turn: d.between(0.42, 0.8) };
  const sides = d.pick(tall ? [[-1, 1], [1], [-1]] : [[1], [-1], []]);
  const others = sides.map((side) => ({
    ...main,
    x: x + side * span * d.between(0.42, 0.52),
    z: span * d.between(0.35, 0.6),
    floors: Math.max(3, Math.round(house.floors * d.between(0.6, 1))),
    loft: d.chance(0.5),
  }));
  const trees = growTrees(scene, TREE_SIZE[house.size]);
  const treesBetween = (near: number, far: number) =>
    trees
      .filter(({ z }) => z > near * span && z <= far * span)
      .map((one) => one.draw())
      .join('');
  return [
    treesBetween(0.12, 1),
    ...others.map((place) => `<g>${distantBuilding(scene, house.style, place)}</g>`),
    forecourt(scene, main),
    treesBetween(0, 0.12),
    building(d, view, hour, house.style, main),
    d.chance(0.45) ? pool(scene) : '',
    treesBetween(-1, 0),
  ].join('');
}

/** A neighbour of the same kind, paler with the distance. */
function distantBuilding({ d, hour, view }: Scene, style: BuildingStyle, place: BuildingPlace) {
  const pale = (colour: string) => mix(colour, hour.haze, 0.35);
  const { wall, slab, frame, trim } = style;
  const colours = { wall: pale(wall), slab: pale(slab), frame: pale(frame), trim: pale(trim) };
  const look = { ...style, ...colours, far: true, planted: 0 };
  return building(d, view, { ...hour, shade: pale(hour.shade) }, look, place);
}

const onGround = ({ view }: Scene, fill: string, points: readonly Point[]) =>
  shape(
    fill,
    points.map(([x, z]) => view.point(x, 0, z)),
  );

function forecourt(scene: Scene, { x, right }: BuildingPlace): string {
  const { hour, span } = scene;
  const paving = mix(hour.ground, mix(hour.sky[2], '#ffffff', 0.3), 0.72);
  const [far, near] = [0.05 * span, -0.3 * span];
  const court = onGround(scene, paving, [
    [-span, far],
    [span, far],
    [span, near],
    [-span, near],
  ]);
  const shadow = onGround(scene, mix(hour.shade, hour.ground, 0.45), [
    [x, -0.5],
    [x + right * 0.9, right * 0.6],
    [x + right * 2.3, right * 0.35],
    [x + right * 1.2, -right * 0.22],
  ]);
  return court + shadow;
}

function pool(scene: Scene): string {
  const { hour, span } = scene;
  const place = (points: readonly Point[]) => points.map(([x, z]): Point => [x * span, z * span]);
  const edge = place([
    [-0.52, -0.16],
    [0.34, -0.16],
    [0.3, -0.3],
    [-0.5, -0.3],
  ]);
  const water = place([
    [-0.5, -0.17],
    [0.325, -0.17],
    [0.285, -0.29],
    [-0.48, -0.29],
  ]);
  return (
    onGround(scene, mix('#e9f0ee', hour.sky[1], 0.3), edge) +
    onGround(scene, mix('#5fa9b5', hour.sky[0], 0.35), water)
  );
}

/** Trees on both sides of the building, the farthest first. */
function growTrees({ d, hour, view, span }: Scene, size: number) {
  return times(d.whole(13, 19), () => {
    const x = (d.chance(0.5) ? -1 : 1) * d.between(0.14, 0.7) * span;
    const z = d.between(-0.24, 0.25) * span;
    const tall = d.between(6, 11) * size;
    const kind = d.chance(0.2) ? 'slim' : 'round';
    const draw = () => {
      const [left, top] = view.point(x, 0, z);
      const high = view.size(tall, z);
      const mist = Math.min(0.5, Math.max(0, z / span) * 1.2);
      const shade = ellipse(left + high * 0.16, top, high * 0.34, high * 0.045, hour.shade, SHADE);
      return shade + tree(d, left, top, high, mix(hour.leaf, hour.haze, mist), kind);
    };
    return { z, draw };
  }).sort((a, b) => b.z - a.z);
}

const SHADE = ' opacity=".22"';

/** A hedge at the lower edge, and in about half of the pictures a large tree that frames the view. */
function foreground({ d, hour }: Scene): string {
  const [from, to] = d.pick([
    [0, 0.34],
    [0.62, 1],
    [0, 0.2],
    [0.75, 1],
  ] as const);
  const dark = (share: number) => mix(hour.leaf, '#16262a', share);
  const hedge = times(40, () => {
    const at = d.between(from, to);
    const rise = d.between(0, 34) * Math.sin(((at - from) / (to - from)) * Math.PI);
    return disc(at * WIDTH, HEIGHT + 12 - rise, d.between(14, 30), dark(d.between(0.15, 0.5)));
  });
  if (d.chance(0.45)) return hedge.join('');
  const x = from === 0 ? d.between(-30, 50) : WIDTH - d.between(-30, 50);
  return tree(d, x, HEIGHT + 60, d.between(430, 560), dark(0.3)) + hedge.join('');
}
