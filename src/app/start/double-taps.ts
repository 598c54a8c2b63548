/** A select counts as an overlay, too: the page may move under the finger before its list opens. */
const OVERLAYS = 'ion-alert, ion-action-sheet, ion-popover, ion-modal, ion-select';

/** The most milliseconds and pixels between the two touches of a double tap. */
const DOUBLE_TAP = { time: 300, distance: 24 };

interface OverlayTap {
  /** Weak, so that a closed modal isn't kept in memory. */
  overlay: WeakRef<Element>;
  x: number;
  y: number;
  time: number;
}

/**
 * Ionic lets taps through an overlay as soon as it starts to close, so the second half of a double tap on "OK" would
 * press whatever lies below. This drops that half. Single taps and double taps that stay in one overlay pass at once.
 */
export function keepDoubleTapsInOverlays(document: Document): void {
  let first: OverlayTap | undefined;
  let isSecondTouch = false;

  // `detail` counts a mouse's clicks, but not every phone counts taps. It is 0 for the keyboard and for scripts.
  const fallsThrough = (event: MouseEvent) =>
    !!first &&
    event.detail > (isSecondTouch ? 0 : 1) &&
    isNear(first, event) &&
    !first.overlay.deref()?.contains(event.target as Node);

  const noteTouch = (event: PointerEvent) => {
    const isSoon = !!first && event.timeStamp - first.time < DOUBLE_TAP.time;
    isSecondTouch = event.pointerType === 'touch' && isSoon;
  };
  const keepFocus = (event: MouseEvent) => {
    if (fallsThrough(event)) event.preventDefault();
  };
  const judgeClick = (event: MouseEvent) => {
    if (fallsThrough(event)) {
      event.preventDefault();
      event.stopImmediatePropagation();
    } else if (event.detail) first = overlayTapOf(event);
  };
  document.addEventListener('pointerdown', noteTouch, { capture: true });
  document.addEventListener('mousedown', keepFocus, { capture: true });
  document.addEventListener('click', judgeClick, { capture: true });
}

function overlayTapOf({ target, x, y, timeStamp }: MouseEvent): OverlayTap | undefined {
  const overlay = target instanceof Element && target.closest(OVERLAYS);
  return overlay ? { overlay: new WeakRef(overlay), x, y, time: timeStamp } : undefined;
}

function isNear(first: OverlayTap, { x, y }: MouseEvent): boolean {
  return Math.hypot(x - first.x, y - first.y) < DOUBLE_TAP.distance;
}
