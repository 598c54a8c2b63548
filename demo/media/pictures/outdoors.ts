import { Dice, times } from './dice';
import { Point, box, disc, fade, mix, shape, short } from './shapes';

/** The light of one time of day: every outdoor colour follows from it. */
export interface Hour {
  readonly sky: readonly [top: string, middle: string, horizon: string];
  readonly haze: string;
  readonly shade: string;
  readonly glass: readonly [dark: string, bright: string];
  /** Share of windows with a light on. */
  readonly lit: number;
  readonly leaf: string;
  readonly ground: string;
}

/** A clear morning, noon, a mild evening, dusk and an overcast day. */
export const HOURS = [
  {
    sky: ['#9cc3d6', '#cfe3e6', '#f6efdf'],
    haze: '#c6d5d6',
    shade: '#44566a',
    glass: ['#7f9fb2', '#a9c3cf'],
    lit: 0.02,
    leaf: '#5f7d5a',
    ground: '#b9c2a6',
  },
  {
    sky: ['#7fb0d0', '#b7d6e4', '#e9f1ee'],
    haze: '#b4cdd8',
    shade: '#3f566c',
    glass: ['#6d93ab', '#9dbdcc'],
    lit: 0.02,
    leaf: '#567a55',
    ground: '#aebc98',
  },
  {
    sky: ['#8fa9c4', '#e0cfc4', '#f6dcbc'],
    haze: '#d2c2bd',
    shade: '#554f66',
    glass: ['#7b8ea6', '#c9b9b0'],
    lit: 0.12,
    leaf: '#66764f',
    ground: '#b9b391',
  },
  {
    sky: ['#37506f', '#8a8ea6', '#e3b79c'],
    haze: '#8f90a4',
    shade: '#2b3550',
    glass: ['#48607c', '#75819a'],
    lit: 0.42,
    leaf: '#3f5750',
    ground: '#6f7a72',
  },
  {
    sky: ['#c4d0d4', '#dfe5e4', '#f1f0ea'],
    haze: '#cdd6d8',
    shade: '#55626b',
    glass: ['#8298a3', '#b3c3c8'],
    lit: 0.05,
    leaf: '#687f62',
    ground: '#b7bda9',
  },
] as const satisfies readonly Hour[];

/** Sky with a few flat clouds, down to the horizon and below it. */
export function sky(d: Dice, hour: Hour, w: number, h: number, horizon: number): string {
  const clouds = times(d.whole(3, 7), () => {
    const [x, y] = [d.between(0, w), d.between(0.06, 0.62) * horizon];
    const wide = d.between(120, 420);
    return times(3, (i) => {
      const [rx, ry] = [wide * (0.5 - i * 0.1), 5 + 4 * i];
      const [left, top] = [x + i * wide * 0.22 - rx, y + i * 7 - 7 - ry];
      const more = ` rx="${short(rx)}" ry="${ry}" opacity="${d.between(0.25, 0.55).toFixed(2)}"`;
      return box(left, top, rx * 2, ry * 2, 'url(#cloud)', more);
    }).join('');
  });
  const [top, middle, low] = hour.sky;
  const air = fade('sky', [
    [0, top],
    [0.5, middle],
    [1, low],
  ]);
  const cloud = fade(
    'cloud',
    [
      [0, '#ffffff', 0],
      [0.45, '#ffffff'],
      [1, '#ffffff', 0],
    ],
    '',
  );
  return `<defs>${air}${cloud}</defs>${box(0, 0, w, h, 'url(#sky)')}${clouds.join('')}`;
}

/** Two pale rows of roofs along the horizon. */
export function distantTown(d: Dice, hour: Hour, w: number, horizon: number, tall: number): string {
  const roofs = (depth: number, row: number) => {
    const line: Point[] = [[-10, horizon + 4]];
    for (let x = -10; x < w;) {
      const wide = d.between(18, 64);
      const high = tall * (1 - row * 0.45) * (0.25 + 0.75 * d.roll() ** 2);
      line.push([x, horizon - high], [x + wide, horizon - high]);
      x += wide;
      if (!d.chance(0.25)) continue;
      line.push([x, horizon + 4]);
      x += d.between(4, 26);
      line.push([x, horizon + 4]);
    }
    line.push([w + 10, horizon + 4]);
    return shape(mix(hour.sky[2], hour.haze, depth + 0.2), line);
  };
  return [0.45, 0.75].map(roofs).join('');
}

/** A tree that stands on the given point: a trunk, and leaves in three depths of light. */
export function tree(
  d: Dice,
  x: number,
  y: number,
  size: number,
  leaf: string,
  kind: 'round' | 'slim' = 'round',
): string {
  const big = size > 300;
  const [across, up] = kind === 'slim' ? [0.35, 1.5] : [1, 0.72];
  const leaves = (count: number, spread: number, r: number, lift: number, colour: string) =>
    times(count, () => {
      const turn = d.between(0, 6.283);
      const far = Math.sqrt(d.roll()) * spread;
      const left = x + Math.cos(turn) * far * across - lift * 0.4;
      const top = y - size * 0.64 + Math.sin(turn) * far * up - lift;
      return disc(left, top, r * d.between(0.75, 1.15), colour);
    }).join('');
  const r = size * (kind === 'slim' ? 0.12 : big ? 0.11 : 0.17);
  const trunk = mix(leaf, '#3a2f2a', 0.7);
  return (
    box(x - size * 0.018, y - size * 0.42, size * 0.036, size * 0.42, trunk) +
    leaves(big ? 34 : 9, size * 0.25, r, 0, mix(leaf, '#1f2f33', 0.32)) +
    leaves(big ? 24 : 7, size * 0.2, r * 0.86, size * 0.05, leaf) +
    leaves(big ? 16 : 5, size * 0.15, r * 0.5, size * 0.1, mix(leaf, '#eef0c8', 0.22))
  );
}

/** A tree or bush seen from above. */
export const treetop = (x: number, y: number, r: number, leaf: string): string =>
  disc(x + 3, y + 4, r, '#3f52462e') +
  disc(x, y, r, leaf) +
  disc(x - r * 0.25, y - r * 0.25, r * 0.5, '#ffffff2e');
