import { BuildingPlace, building, glass } from './building';
import { BuildingStyle, buildingStyle } from './building-style';
import { Dice, dice, times } from './dice';
import { HOURS, Hour, distantTown, sky, tree } from './outdoors';
import { viewThrough } from './perspective';
import { box, caption, fade, mix, picture } from './shapes';

const [WIDTH, HEIGHT, HORIZON] = [1200, 800, 560];

/** The town across the water in the evening, 1200 x 800. */
export function skyline(seed: number, title = ''): string {
  const d = dice(seed * 11 + 5);
  const hour = d.pick([HOURS[3], HOURS[3], HOURS[2], HOURS[0]]);
  const town = `<g id="town">${towers(d, hour)}${shoreTrees(d, hour)}</g>`;
  const water = fade('water', [
    [0, mix(hour.sky[2], hour.shade, 0.25)],
    [1, mix(hour.sky[0], hour.shade, 0.35)],
  ]);
  const shore = HORIZON + 26;
  const body = [
    `<defs>${glass(hour)}${water}</defs>`,
    sky(d, hour, WIDTH, HEIGHT, HORIZON),
    distantTown(d, hour, WIDTH, HORIZON, 200),
    town,
    box(0, shore, WIDTH, HEIGHT, 'url(#water)'),
    `<g opacity=".2"><use href="#town" transform="matrix(1 0 0 -.8 0 ${(HORIZON + 28) * 1.8})"/></g>`,
    ripples(d),
    box(0, shore, WIDTH, 6, mix(hour.ground, hour.shade, 0.3)),
  ];
  const label = title || 'Town by the water';
  return picture(WIDTH, HEIGHT, label, body.join('') + caption(WIDTH, HEIGHT, title));
}

function towers(d: Dice, hour: Hour): string {
  const view = viewThrough({
    focal: 1300,
    distance: 260,
    eye: 5,
    centre: WIDTH / 2,
    horizon: HORIZON,
  });
  return times(11, (i) => ({ place: towerPlace(d, i - 5), style: buildingStyle(d, false) }))
    .sort((a, b) => b.place.z - a.place.z)
    .map(({ place, style }) => {
      const mist = Math.min(0.8, place.z / 240);
      const air = { ...hour, shade: mix(hour.shade, hour.haze, mist * 0.8), lit: hour.lit * 0.7 };
      return building(d, view, air, fromAfar(style, hour, mist), place);
    })
    .join('');
}

function towerPlace(d: Dice, position: number): BuildingPlace {
  const z = d.between(10, 190);
  return {
    x: (position + d.between(-0.3, 0.3)) * 24 * (1 + z / 260),
    z,
    turn: d.between(0.35, 1.1),
    left: d.between(15, 24),
    right: d.between(14, 22),
    floors: d.whole(6, 24),
    loft: d.chance(0.6),
  };
}

/** The same style with fewer and larger parts, paler in the mist. */
function fromAfar(style: BuildingStyle, hour: Hour, mist: number): BuildingStyle {
  const pale = (colour: string) => mix(colour, hour.haze, mist);
  const { wall, slab, frame, trim, bay } = style;
  return {
    ...style,
    ...{ wall: pale(wall), slab: pale(slab), frame: pale(frame), trim: pale(trim) },
    ...{ far: true, planted: 0, finsPerBay: 0, bay: bay * 1.5 },
  };
}

const shoreTrees = (d: Dice, hour: Hour) =>
  times(38, () => {
    const [x, size] = [d.between(-20, WIDTH + 20), d.between(30, 58)];
    return tree(d, x, HORIZON + 28, size, mix(hour.leaf, hour.haze, d.between(0, 0.35)));
  }).join('');

const ripples = (d: Dice) =>
  times(50, () => {
    const y = HORIZON + 42 + d.roll() ** 1.4 * (HEIGHT - HORIZON - 50);
    const seen = ` opacity="${d.between(0.05, 0.18).toFixed(2)}"`;
    const [x, wide] = [d.between(-60, WIDTH), d.between(40, 240)];
    return box(x, y, wide, 1 + (y - HORIZON) / 110, '#fff', seen);
  }).join('');
