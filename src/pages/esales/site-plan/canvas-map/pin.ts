import type { PlanPoint } from '../site-plan-record';

/** The outline of a pin, about 20 by 25 pixels, as path data. */
export const PIN_PATH =
  'M8.137,0.041a14.085,14.085,0,0,1,4.618.116c4.515,1.207,9.219,6.346,6.868,12.293C17.5,17.832,10.991,24.7,10.15,25.092c-0.721-.279-3.3-3.288-3.553-3.6C3.131,17.141-2.982,10.084,2.216,3.521,3.738,1.6,5.65.793,8.137,0.041Z';

/** The same outline with its rim as a polygon, for taps. */
const PIN_CORNERS = [
  [10.2, 26.5],
  [3, 18.5],
  [-0.8, 11.5],
  [-0.4, 5],
  [4, 0.2],
  [10, -1.3],
  [16, 0.2],
  [20.6, 5],
  [21.4, 11.5],
  [17.5, 18.7],
] as const;

/** The start of the path, placed so that its tip points at the anchor. */
export function pinOrigin({ X, Y }: PlanPoint, scale: number): PlanPoint {
  return { X: X - (7 * scale + 3.5), Y: Y - (3.5 + 20 * scale) };
}

/** The centre of a pin's head, where its count is. */
export function pinHead({ X, Y }: PlanPoint, scale: number): PlanPoint {
  return { X, Y: Y - 13 * scale };
}

/** What a pin covers on the plan. */
export function pinCorners(anchor: PlanPoint, scale: number): PlanPoint[] {
  const { X, Y } = pinOrigin(anchor, scale);
  return PIN_CORNERS.map(([x, y]) => ({ X: X + x * scale, Y: Y + y * scale }));
}
