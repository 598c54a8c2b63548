import { BuildingStyle } from './building-style';
import { Dice, times } from './dice';
import { Hour } from './outdoors';
import { Face, panel } from './perspective';
import { Sheet, mix } from './shapes';

/** Height of a storey in metres. */
export const FLOOR = 3.3;

/** What a front is drawn with. */
export interface Front {
  readonly face: Face;
  readonly style: BuildingStyle;
  readonly hour: Hour;
  readonly floors: number;
}

const LAMPLIGHT = ['#f7d79b', '#f2c47f', '#fbe6bd'];
const UNDER_EDGE = '#1b263338';
const UNDER_SLAB = '#1b263330';

/** How many windows stand side by side, and how wide each place is. */
function baysOf({ face, style }: Front): { count: number; step: number } {
  const count = Math.max(2, Math.round(face.length / style.bay));
  return { count, step: face.length / count };
}

/** All windows of a wall, some with a light on and some with a curtain. */
export function windows(d: Dice, front: Front): string {
  const { face, style, hour, floors } = front;
  const [frames, panes, drapes] = [new Sheet(), new Sheet(), new Sheet()];
  const { count, step } = baysOf(front);
  const isBlind = (floor: number, bay: number) =>
    !!style.blind && (bay + (style.shift ? floor : 0)) % style.blind === style.blind - 1;

  const drawWindow = (floor: number, bay: number) => {
    const [from, to] = [step * (bay + style.pier), step * (bay + 1 - style.pier)];
    const low = style.base + floor * FLOOR + style.sill;
    const high = style.base + (floor + 1) * FLOOR - style.head;
    frames.add(style.frame, panel(face, from, to, low, high));
    const lit = d.chance(hour.lit);
    const glass = lit ? d.pick(LAMPLIGHT) : `url(#${face.sunny ? 'sunGlass' : 'shadeGlass'})`;
    const bar = from + (to - from) * style.split;
    for (const [a, b] of [
      [from + 0.08, bar - 0.05],
      [bar + 0.05, to - 0.08],
    ] as const)
      if (b - a > 0.2) panes.add(glass, panel(face, a, b, low + 0.08, high - 0.08));
    if (style.far) return;
    if (d.chance(0.3)) {
      const end = from + (to - from) * d.between(0.16, 0.42);
      const curtain = lit ? '#ffffff40' : '#ffffff4d';
      drapes.add(curtain, panel(face, from + 0.08, end, low + 0.08, high - 0.08));
    }
    drapes.add(UNDER_EDGE, panel(face, from, to, high - 0.4, high));
  };

  for (let floor = 0; floor < floors; floor++)
    for (let bay = 0; bay < count; bay++) if (!isBlind(floor, bay)) drawWindow(floor, bay);
  return frames.draw() + panes.draw() + drapes.draw();
}

/** Balconies of each upper floor: around the whole wall, or one above the other. */
export function balconies(d: Dice, front: Front): string {
  const { face, style, hour, floors } = front;
  const { depth, solid } = style;
  const [under, fronts, rails, green] = [new Sheet(), new Sheet(), new Sheet(), new Sheet()];
  const slab = face.sunny ? style.slab : mix(style.slab, hour.shade, 0.36);
  const { count, step } = baysOf(front);
  const ribbon = style.balcony === 'ribbon';
  const runs = ribbon
    ? [[-depth, face.length] as const]
    : times(count, (i) => i)
        .filter((i) => i % style.every === style.first)
        .map((i) => [step * i + 0.15, step * (i + 1) - 0.15] as const);

  const drawRun = (y: number, from: number, to: number) => {
    under.add(mix(slab, hour.shade, 0.55), [
      face.at(from, y - 0.3),
      face.at(to, y - 0.3),
      face.at(to, y - 0.3, depth),
      face.at(from, y - 0.3, depth),
    ]);
    under.add(UNDER_SLAB, panel(face, Math.max(from, 0), to, y - 1, y - 0.3));
    if (!ribbon)
      fronts.add(mix(slab, hour.shade, face.sunny ? 0.4 : 0.1), [
        face.at(from, y - 0.3),
        face.at(from, y + 1.05),
        face.at(from, y + 1.05, depth),
        face.at(from, y - 0.3, depth),
      ]);
    fronts.add(slab, panel(face, from, to, y - 0.3, y + (solid ? 0.95 : 0), depth));
    if (!solid)
      rails.add(face.sunny ? '#eaf4f658' : '#c4d6e04d', panel(face, from, to, y, y + 1.05, depth));
    rails.add(mix(style.frame, '#ffffff', 0.25), panel(face, from, to, y + 1.02, y + 1.12, depth));
  };

  const drawPlant = (y: number, at: number) => {
    const high = d.between(0.5, 1.5);
    const leaf = mix(hour.leaf, d.chance(0.5) ? '#dfe5b4' : '#203530', 0.2);
    const edge = depth * 0.9;
    green.add(leaf, [
      face.at(at, y, edge),
      face.at(at - 0.2, y + high * 0.7, edge),
      face.at(at + 0.35, y + high, edge),
      face.at(at + 0.95, y + high * 0.6, edge),
      face.at(at + 0.7, y, edge),
    ]);
  };

  for (let floor = 1; floor < floors; floor++)
    for (const [from, to] of runs) {
      const y = style.base + floor * FLOOR;
      drawRun(y, from, to);
      for (let at = Math.max(from, 0) + 0.4; at < to - 0.6; at += 1.3)
        if (d.chance(style.planted)) drawPlant(y, at);
    }
  return under.draw() + green.draw() + fronts.draw() + rails.draw();
}

/** Narrow upright blades over the whole height. */
export function fins({ face, style, hour }: Front, perBay: number, top: number): string {
  const all = new Sheet();
  const count = Math.round(face.length / style.bay) * perBay;
  const edge = face.sunny ? style.trim : mix(style.trim, hour.shade, 0.4);
  const side = mix(style.trim, hour.shade, face.sunny ? 0.45 : 0.2);
  for (let i = 0; i <= count; i++) {
    const at = (face.length * i) / count;
    all.add(edge, panel(face, at - 0.1, at + 0.14, style.base, top, 0.5));
    all.add(side, [
      face.at(at - 0.1, style.base),
      face.at(at - 0.1, top),
      face.at(at - 0.1, top, 0.5),
      face.at(at - 0.1, style.base, 0.5),
    ]);
  }
  return all.draw();
}
