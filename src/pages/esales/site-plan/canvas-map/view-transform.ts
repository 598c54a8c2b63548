import { roundTo } from '#core/functions/amounts';
import type { Size } from '#shared/util/element-size';
import type { PlanPoint } from '../site-plan-record';
import type { Box } from './geometry';

const MAX_ZOOM = 3;
/** The smallest scale until a fit has scaled a picture. */
export const FIRST_MIN_ZOOM = 0.3;
/** Below this, rounding would leave nothing of the plan. */
const LEAST_SCALE = 0.01;
/** The change of scale for each pixel between two fingers that move apart. */
const PINCH_FACTOR = 0.009;
const ZOOM_STEP = 0.05;

/** A place in the map's box, in CSS pixels. */
export interface ScreenPoint {
  x: number;
  y: number;
}

/** The position of the plan in the map's box: its top left corner, and its scale. */
export interface View extends ScreenPoint {
  scale: number;
}

/** The first view of a picture, with the smallest scale if the fit sets one. Wide screens don't scale a small picture. */
export function fit(
  picture: Size,
  box: Size,
  isDesktop: boolean,
): { view: View; minZoom?: number } {
  const asItIs = isDesktop && (picture.width < box.width || picture.height < box.height);
  const whole = roundTo(Math.min(box.width / picture.width, box.height / picture.height));
  const scale = asItIs ? 1 : Math.max(whole, LEAST_SCALE);
  const centred = (room: number, size: number) =>
    Math.max(Math.round((room - size * scale) / 2), 0);
  const view = {
    scale,
    x: centred(box.width, picture.width),
    y: centred(box.height, picture.height),
  };
  return asItIs ? { view } : { view, minZoom: scale };
}

/** The view after a drag from one place to another, on whole pixels. */
export function panned(start: View, from: ScreenPoint, to: ScreenPoint): View {
  const x = Math.floor(start.x + to.x - from.x);
  const y = Math.floor(start.y + to.y - from.y);
  return { scale: start.scale, x, y };
}

/** The view once two fingers have moved apart by `spread` pixels around `centre`; none beyond the largest scale. */
export function pinched(
  start: View,
  centre: ScreenPoint,
  spread: number,
  minZoom: number,
): View | undefined {
  const scale = Math.max(roundTo(start.scale + spread * PINCH_FACTOR), minZoom);
  if (scale > MAX_ZOOM) return undefined;
  const kept = (fixed: number, edge: number) =>
    roundTo(fixed - (scale / start.scale) * (fixed - edge));
  return { scale, x: kept(centre.x, start.x), y: kept(centre.y, start.y) };
}

/** The view after a press on a zoom button. The picture's corner stays, and the last step may pass the limit. */
export function stepped(view: View, direction: 'zoomIn' | 'zoomOut', minZoom: number): View {
  const isIn = direction === 'zoomIn';
  if (isIn ? view.scale >= MAX_ZOOM : view.scale <= minZoom) return view;
  const scale = roundTo(view.scale + (isIn ? ZOOM_STEP : -ZOOM_STEP));
  return { ...view, scale: Math.max(scale, LEAST_SCALE) };
}

/** The point of the plan at a position in the map's box. */
export function planPointAt({ x, y }: ScreenPoint, view: View): PlanPoint {
  return { X: (x - view.x) / view.scale, Y: (y - view.y) / view.scale };
}

/** The part of the plan that the map's box shows. */
export function partInView(view: View, { width, height }: Size): Box {
  const from = planPointAt({ x: 0, y: 0 }, view);
  const to = planPointAt({ x: width, y: height }, view);
  return { left: from.X, top: from.Y, right: to.X, bottom: to.Y };
}
