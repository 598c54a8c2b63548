import { Point } from './shapes';

/** Turns places in metres (to the side, up, away) into points of the picture. */
export interface View {
  point(x: number, y: number, z: number): Point;
  /** How many pixels a length takes at a distance. */
  size(metres: number, z: number): number;
}

export interface Camera {
  readonly focal: number;
  readonly distance: number;
  /** Height of the eye above the ground. */
  readonly eye: number;
  readonly centre: number;
  readonly horizon: number;
}

export function viewThrough({ focal, distance, eye, centre, horizon }: Camera): View {
  const scale = (z: number) => focal / Math.max(z + distance, 4);
  return {
    point: (x, y, z) => [centre + x * scale(z), horizon - (y - eye) * scale(z)],
    size: (metres, z) => metres * scale(z),
  };
}

/** Where a building stands: its nearest corner, how far it is turned, and the length of both walls. */
export interface Place {
  readonly x: number;
  readonly z: number;
  readonly turn: number;
  readonly left: number;
  readonly right: number;
}

/** One wall as the viewer sees it. */
export interface Face {
  readonly length: number;
  readonly sunny: boolean;
  /** A point on the wall; `out` moves it away from the wall. */
  at(along: number, up: number, out?: number): Point;
}

/** The two walls that meet at the corner nearest to the viewer: one in the sun, one in the shade. */
export function wallsOf(view: View, { x, z, turn, left, right }: Place): readonly Face[] {
  const [c, s] = [Math.cos(turn), Math.sin(turn)];
  return [
    {
      length: left,
      sunny: true,
      at: (along, up, out = 0) => view.point(x - c * along - s * out, up, z + s * along - c * out),
    },
    {
      length: right,
      sunny: false,
      at: (along, up, out = 0) => view.point(x + s * along + c * out, up, z + c * along - s * out),
    },
  ];
}

/** An upright rectangle on a wall. */
export const panel = (
  face: Face,
  from: number,
  to: number,
  low: number,
  high: number,
  out = 0,
): readonly Point[] => [
  face.at(from, low, out),
  face.at(to, low, out),
  face.at(to, high, out),
  face.at(from, high, out),
];
