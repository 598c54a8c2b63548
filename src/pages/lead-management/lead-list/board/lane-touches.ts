import { TREMBLE } from '#shared/util/long-press';
import type { BoardDrag } from './board-drag';
import type { Point } from './hot-spots';

/**
 * Passes the first finger's touch events to `drag`. The listeners are native, so that they cause no change detection.
 * Returns the function that ends the touch under way without any effect.
 *
 * @param cardAt The card that an element belongs to.
 * @param onEnd Runs after each touch, however it ended.
 */
export function followTouches<Card>(
  lanes: HTMLElement,
  drag: BoardDrag<Card>,
  cardAt: (target: Element) => Card | undefined,
  onEnd: () => void,
): () => void {
  let listening: AbortController | undefined;
  const cancel = () => {
    listening?.abort();
    listening = undefined;
    drag.resetValues();
    onEnd();
  };

  const start = ({ target, touches, changedTouches }: TouchEvent) => {
    const finger = changedTouches.item(0);
    if (touches.length > 1 || !finger) return;
    listening = new AbortController();
    const { signal } = listening;
    // A second finger anywhere enlarges the page, unless a card is lifted already. Without `capture`, the listener would
    // also get the first finger's own event, which is still on its way up.
    const endUnlessLifted = () => drag.swimmer() || cancel();
    document.addEventListener('touchstart', endUnlessLifted, { signal, capture: true });
    // On the touched element itself: once a reload has removed it, its events no longer reach the lanes.
    const on = (type: string, handle: (point: Point, event: TouchEvent) => void) =>
      target?.addEventListener(
        type,
        (event) => {
          const touch = touchOf(event as TouchEvent, finger.identifier);
          if (touch) handle(pointOf(touch), event as TouchEvent);
        },
        { signal },
      );
    const from = pointOf(finger);
    let isResting = true;
    on('touchmove', (point) => {
      // Any move ends the long press. Safari reports also those of a resting finger, which other browsers keep back.
      isResting &&= Math.hypot(point.x - from.x, point.y - from.y) <= TREMBLE;
      if (!isResting) drag.touchMove(point);
    });
    on('touchcancel', cancel);
    on('touchend', (point, event) => {
      keepFromBrowser(event); // or a click would follow the long press
      drag.touchEnd(point);
      cancel();
    });
    drag.touchStart(from, cardAt(target as Element));
  };

  const keepFromBrowser = (event: Event) => {
    if (drag.swimmer() && event.cancelable) event.preventDefault();
  };

  lanes.addEventListener('touchstart', start, { passive: true });
  // Only a non-passive listener that exists before the touch begins can keep the browser from scrolling.
  lanes.addEventListener('touchmove', keepFromBrowser, { passive: false });
  // The system's own menu of a long press would take the touch away.
  lanes.addEventListener('contextmenu', (event) => listening && event.preventDefault());
  return cancel;
}

function touchOf({ changedTouches }: TouchEvent, id: number): Touch | undefined {
  return Array.from(changedTouches).find(({ identifier }) => identifier === id);
}

function pointOf({ clientX, clientY }: Touch): Point {
  return { x: clientX, y: clientY };
}
