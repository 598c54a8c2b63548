import {
  DestroyRef,
  DOCUMENT,
  effect,
  ElementRef,
  inject,
  type Signal,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Observable } from 'rxjs';

// Call these in the injection context of a page, of a part of it, or of a class that one of the two provides.

/** Calls `tell` with false when the page around the caller is shown, and with true when it is covered or closed. */
export function onCover(tell: (covered: boolean) => void): void {
  const document = inject(DOCUMENT);
  const caller = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const hear = ({ type, target }: Event) => {
    if ((target as Node).contains(caller)) tell(type === 'ionViewWillLeave');
  };
  // Ionic sends these events to the page's own element, and they don't bubble. So they are caught in the capture phase.
  const events = ['ionViewWillEnter', 'ionViewWillLeave'];
  for (const event of events) document.addEventListener(event, hear, { capture: true });
  inject(DestroyRef).onDestroy(() => {
    for (const event of events) document.removeEventListener(event, hear, { capture: true });
    tell(true);
  });
}

/**
 * Runs `start` each time the page is shown, and the function that it returns when the page is covered or closed. A
 * caller that is created later than the page misses the first time.
 */
export function whileShown(start: () => (() => void) | void): void {
  let end: (() => void) | void;
  onCover((covered) => {
    end?.();
    end = covered ? undefined : start();
  });
}

/** Like `whileShown`, but only while a condition is true, too. */
export function whileShownIf(condition: () => boolean, start: () => () => void): void {
  let isShown = false;
  let end: (() => void) | undefined;
  const follow = () => {
    if (isShown && condition()) return void (end ??= start());
    end?.();
    end = undefined;
  };
  effect(() => {
    condition();
    untracked(follow);
  });
  // Not by the effect: those of a covered page don't run.
  whileShown(() => {
    isShown = true;
    follow();
    return () => {
      isShown = false;
      follow();
    };
  });
}

/** Whether the page around the caller has left the screen. */
export function isCovered(): Signal<boolean> {
  const covered = signal(false);
  onCover((now) => covered.set(now));
  return covered.asReadonly();
}

/**
 * Reloads the calling page at each change. While it is covered it only notes them, and reloads once when it is shown
 * again. The changes of a reload that resolves with false, since it failed, stay noted for the next.
 */
export function reloadOnChange<T>(
  changes: Observable<T>,
  reload: (changes: readonly T[]) => unknown,
): void {
  const covered = isCovered();
  let noted: T[] = [];
  const catchUp = async () => {
    const taken = noted;
    noted = [];
    if ((await reload(taken)) === false) noted = [...taken, ...noted];
  };
  changes.pipe(takeUntilDestroyed()).subscribe((change) => {
    noted.push(change);
    if (!covered()) void catchUp();
  });
  whileShown(() => {
    if (noted.length) void catchUp();
  });
}
