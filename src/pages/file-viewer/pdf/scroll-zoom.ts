import { MAX_ZOOM, type Point } from '../zoom-limits';

/** How a pinch began. */
interface Pinch {
  distance: number;
  zoom: number;
  /** The point between the fingers, as fractions of the sheet's width and height. */
  anchor: Point;
}

/**
 * Lets two fingers zoom a sheet inside the element that scrolls it, by the sheet's `--zoom`. The sheet really grows, so
 * one finger scrolls it as usual. `onZoomed` runs when the fingers are lifted.
 */
export function zoomByPinch(area: HTMLElement, sheet: HTMLElement, onZoomed: () => void): void {
  let zoom = 1;
  let pinch: Pinch | undefined;

  const begin = ({ touches }: TouchEvent) => {
    if (touches.length !== 2) return;
    const { centre, distance } = spanOf(touches);
    const { left, top, width, height } = sheet.getBoundingClientRect();
    pinch = {
      distance,
      zoom,
      anchor: { x: (centre.x - left) / width, y: (centre.y - top) / height },
    };
  };

  const move = (event: TouchEvent) => {
    if (!pinch || event.touches.length !== 2) return;
    if (event.cancelable) event.preventDefault();
    const { centre, distance } = spanOf(event.touches);
    zoom = Math.max(1, Math.min((pinch.zoom * distance) / pinch.distance, MAX_ZOOM));
    sheet.style.setProperty('--zoom', String(zoom));
    const { left, top, width, height } = sheet.getBoundingClientRect();
    area.scrollBy(
      left + pinch.anchor.x * width - centre.x,
      top + pinch.anchor.y * height - centre.y,
    );
  };

  const end = () => {
    if (pinch) onZoomed();
    pinch = undefined;
  };

  area.addEventListener('touchstart', begin, { passive: true });
  area.addEventListener('touchmove', move, { passive: false });
  area.addEventListener('touchend', end);
  area.addEventListener('touchcancel', end);
}

function spanOf(touches: TouchList): { centre: Point; distance: number } {
  const [a, b] = [touches[0]!, touches[1]!];
  return {
    centre: { x: (a.clientX + b.clientX) / 2, y: (a.clientY + b.clientY) / 2 },
    distance: Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY) || 1,
  };
}
