import { filter, fromEvent, merge, type Observable, switchMap, take, throttleTime } from 'rxjs';

/** Milliseconds after which a mouse wheel that goes on turning makes another stroke. */
const TURN = 200;
/** Pixels by which a finger may move during a tap. */
const SLIP = 10;
const KEYS = ['ArrowDown', 'PageDown', 'End', ' '];

/** Each stroke of a finger, the mouse wheel or a key with which the user scrolls down an area, also at its end. */
export function strokesDown(area: Element): Observable<Event> {
  const on = <E extends Event>(type: string) => fromEvent<E>(area, type, { passive: true });
  const touches = on<TouchEvent>('touchstart').pipe(
    switchMap((start) =>
      on<TouchEvent>('touchmove').pipe(
        filter((move) => heightOf(start) - heightOf(move) > SLIP),
        take(1),
      ),
    ),
  );
  const wheel = on<WheelEvent>('wheel').pipe(
    filter(({ deltaY }) => deltaY > 0),
    throttleTime(TURN),
  );
  // After a click on plain text nothing has the focus, and the browser scrolls what was clicked.
  const { body } = area.ownerDocument;
  const keys = fromEvent<KeyboardEvent>(body, 'keydown').pipe(
    filter(({ key, repeat }) => !repeat && KEYS.includes(key)),
    filter(({ target }) => target === body || area.contains(target as Node)),
  );
  return merge(touches, wheel, keys);
}

function heightOf({ touches }: TouchEvent): number {
  return touches[0]?.clientY ?? 0;
}
