import type { Size } from '#shared/util/element-size';

/** How many times its size a picture or page can be shown. */
export const MAX_ZOOM = 5;

export interface Point {
  x: number;
  y: number;
}

/** The nearest shift at which a zoomed picture leaves no gap at an edge of its frame; on a short side it stays centred. */
export function shiftWithin(shift: Point, scale: number, picture: Size, frame: Size): Point {
  const fit = Math.min(frame.width / picture.width, frame.height / picture.height);
  const limit = (wanted: number, length: number, room: number) => {
    const most = Math.max(0, (length * fit - room / scale) / 2) || 0;
    return Math.max(-most, Math.min(wanted, most)) || 0;
  };
  return {
    x: limit(shift.x, picture.width, frame.width),
    y: limit(shift.y, picture.height, frame.height),
  };
}
