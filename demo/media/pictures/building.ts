import { BuildingStyle } from './building-style';
import { FLOOR, Front, balconies, fins, windows } from './building-front';
import { Dice, times } from './dice';
import { Hour } from './outdoors';
import { Face, Place, View, panel, wallsOf } from './perspective';
import { fade, mix, shape } from './shapes';

/** A building at its place; `loft` sets a smaller storey on the roof. */
export interface BuildingPlace extends Place {
  readonly floors: number;
  readonly loft: boolean;
}

const LIT_LOBBY = '#f3cf96';
const LIT_LOFT = '#f6d69c';

/** The two kinds of window glass that buildings refer to. */
export const glass = ({ glass: [dark, bright], shade }: Hour): string =>
  fade('sunGlass', [
    [0, mix(bright, '#ffffff', 0.25)],
    [0.55, bright],
    [1, dark],
  ]) +
  fade('shadeGlass', [
    [0, mix(dark, shade, 0.1)],
    [1, mix(dark, shade, 0.5)],
  ]);

/** One building with both walls that can be seen, its ground floor and its roof. */
export function building(
  d: Dice,
  view: View,
  hour: Hour,
  style: BuildingStyle,
  place: BuildingPlace,
): string {
  const walls = wallsOf(view, place);
  const top = style.base + place.floors * FLOOR;
  const inShade = (face: Face, colour: string) =>
    face.sunny ? colour : mix(colour, hour.shade, 0.42);
  const plain = (face: Face) =>
    shape(inShade(face, style.wall), panel(face, 0, face.length, 0, top + 0.9));
  const edge = (face: Face) =>
    shape(
      inShade(face, style.slab),
      panel(face, -0.3, face.length + 0.1, top + 0.5, top + 1.1, 0.3),
    );
  return [
    place.loft ? loft(view, hour, style, place, inShade) : '',
    ...walls.map(plain),
    ...walls.map((face) => groundFloor(face, hour, style, inShade)),
    ...walls.map((face) => skin(d, { face, style, hour, floors: place.floors }, inShade)),
    ...walls.map(edge),
  ].join('');
}

type Tint = (face: Face, colour: string) => string;

function groundFloor(face: Face, hour: Hour, style: BuildingStyle, tint: Tint): string {
  const { base, trim } = style;
  const window = hour.lit > 0.1 ? LIT_LOBBY : mix(hour.glass[0], '#24323c', 0.35);
  const posts = times(Math.floor(face.length / 3), (i) =>
    shape(tint(face, trim), panel(face, i * 3 + 0.8, i * 3 + 1.1, 0, base)),
  );
  return (
    shape(tint(face, trim), panel(face, 0, face.length, 0, base)) +
    shape(window, panel(face, 0.8, face.length - 0.8, 0.2, base - 1)) +
    posts.join('')
  );
}

function skin(d: Dice, front: Front, tint: Tint): string {
  const { face, style, floors } = front;
  const band = (floor: number) => {
    const y = style.base + floor * FLOOR;
    return shape(tint(face, style.slab), panel(face, 0, face.length, y - 0.2, y + 0.2, 0.12));
  };
  const top = style.base + floors * FLOOR + 0.9;
  return (
    windows(d, front) +
    (style.bands ? times(floors, band).join('') : '') +
    (style.balcony ? balconies(d, front) : '') +
    (style.finsPerBay ? fins(front, style.finsPerBay, top) : '')
  );
}

function loft(
  view: View,
  hour: Hour,
  style: BuildingStyle,
  place: BuildingPlace,
  tint: Tint,
): string {
  const top = style.base + place.floors * FLOOR;
  const inset = { ...place, z: place.z + 4, left: place.left * 0.62, right: place.right * 0.6 };
  return wallsOf(view, inset)
    .map((face) => {
      const pane = hour.lit > 0.1 ? LIT_LOFT : `url(#${face.sunny ? 'sunGlass' : 'shadeGlass'})`;
      return (
        shape(tint(face, style.trim), panel(face, 0, face.length, top, top + 4.2)) +
        shape(pane, panel(face, 0.5, face.length - 0.5, top + 1, top + 3.5)) +
        shape(tint(face, style.slab), panel(face, -0.9, face.length + 0.4, top + 4, top + 4.5, 0.9))
      );
    })
    .join('');
}
