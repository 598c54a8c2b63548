import type { Anchor, PlanPoint } from '../site-plan-record';

/** An upright rectangle by its edges. */
export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** The smallest box around the points. */
export function boxOf(points: readonly PlanPoint[]): Box {
  const xs = points.map(({ X }) => X);
  const ys = points.map(({ Y }) => Y);
  return {
    left: Math.min(...xs),
    top: Math.min(...ys),
    right: Math.max(...xs),
    bottom: Math.max(...ys),
  };
}

/** The box that extends by a distance from a point on all sides. */
export function boxAround({ X, Y }: PlanPoint, reach: number): Box {
  return { left: X - reach, top: Y - reach, right: X + reach, bottom: Y + reach };
}

/** Whether two boxes share a point. */
export function overlap(a: Box, b: Box): boolean {
  return a.left <= b.right && b.left <= a.right && a.top <= b.bottom && b.top <= a.bottom;
}

/** The centre of gravity of a polygon, with how far it reaches left of its first corner; none without an area. */
export function polygonCentroid(points: readonly PlanPoint[]): Anchor | undefined {
  let [doubleArea, x, y] = [0, 0, 0];
  for (const [from, to] of edgesOf(points)) {
    const cross = from.X * to.Y - to.X * from.Y;
    doubleArea += cross;
    x += (from.X + to.X) * cross;
    y += (from.Y + to.Y) * cross;
  }
  if (!doubleArea) return undefined;
  const width = points[0]!.X - boxOf(points.slice(0, -1)).left;
  return { X: x / (3 * doubleArea), Y: y / (3 * doubleArea), width };
}

/** Whether a point lies inside a polygon by the non-zero winding rule, or on its outline. */
export function isInPolygon(point: PlanPoint, corners: readonly PlanPoint[]): boolean {
  const { X, Y } = point;
  let winding = 0;
  for (const [from, to] of edgesOf(corners)) {
    const side = (to.X - from.X) * (Y - from.Y) - (X - from.X) * (to.Y - from.Y);
    if (side === 0 && overlap(boxAround(point, 0), boxOf([from, to]))) return true;
    if (from.Y <= Y && to.Y > Y && side > 0) winding += 1;
    if (from.Y > Y && to.Y <= Y && side < 0) winding -= 1;
  }
  return winding !== 0;
}

function edgesOf(points: readonly PlanPoint[]): [from: PlanPoint, to: PlanPoint][] {
  return points.map((from, index) => [from, points[(index + 1) % points.length]!]);
}
