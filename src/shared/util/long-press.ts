import { DestroyRef, ElementRef, inject } from '@angular/core';

/** Milliseconds for which a finger must rest. */
const PRESS_TIME = 500;
/** Pixels by which a resting finger may move. */
export const TREMBLE = 10;

/**
 * Calls `pressed` when a finger or the mouse rests on the calling component while `isWanted`. The listeners are the
 * browser's own, so that scrolling causes no change detection. Call it in an injection context.
 */
export function onLongPress(isWanted: () => boolean, pressed: () => void): void {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let press: AbortController | undefined;
  const end = () => press?.abort();

  element.addEventListener('pointerdown', (down) => {
    end();
    if (!down.isPrimary || down.button !== 0 || !isWanted()) return;
    press = new AbortController();
    const { signal } = press;
    const timer = setTimeout(() => {
      swallowClick();
      pressed();
    }, PRESS_TIME);
    const endIfMoved = ({ clientX, clientY }: PointerEvent) => {
      if (Math.hypot(clientX - down.clientX, clientY - down.clientY) > TREMBLE) end();
    };
    signal.addEventListener('abort', () => clearTimeout(timer), { once: true });
    document.addEventListener('pointermove', endIfMoved, { signal });
    document.addEventListener('pointerup', end, { signal });
    document.addEventListener('pointercancel', end, { signal });
    // A phone's browser would open its own menu.
    document.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
  });
  inject(DestroyRef).onDestroy(end);
}

/** Drops the click with which a long press ends, wherever it lands. Some browsers send none. */
function swallowClick(): void {
  const waiting = new AbortController();
  const options = { capture: true, signal: waiting.signal };
  document.addEventListener('click', (event) => event.stopPropagation(), options);
  for (const type of ['click', 'pointerdown', 'keydown'])
    document.addEventListener(type, () => waiting.abort(), options);
}
