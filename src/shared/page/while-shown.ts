import {
  DestroyRef,
  effect,
  ElementRef,
  inject,
  type Signal,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Observable } from 'rxjs';

// Ionic tells only a page's own element that it comes and goes. So call these in the injection context of a page, or
// of a class in its `providers` that the page itself injects: one that is created later has missed the page's entry, and
// a component inside a page never hears of it.

/** Runs `start` each time the calling page comes on screen, and what that returns when the page is covered or goes. */
export function whileShown(start: () => (() => void) | void): void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let end: (() => void) | void;
  const leave = () => {
    end?.();
    end = undefined;
  };
  page.addEventListener('ionViewWillEnter', () => {
    leave();
    end = start();
  });
  page.addEventListener('ionViewWillLeave', leave);
  inject(DestroyRef).onDestroy(leave);
}

/** Like `whileShown`, but only for as long as a condition holds, too. */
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

/** Whether the calling page has left the screen. */
export function isCovered(): Signal<boolean> {
  const covered = signal(false);
  whileShown(() => {
    covered.set(false);
    return () => covered.set(true);
  });
  return covered.asReadonly();
}

/** Reloads the calling page at each change. While it is covered it only notes them, and reloads once when it is back. */
export function reloadOnChange<T>(
  changes: Observable<T>,
  reload: (changes: readonly T[]) => unknown,
): void {
  const covered = isCovered();
  let noted: T[] = [];
  changes.pipe(takeUntilDestroyed()).subscribe((change) => {
    if (covered()) noted.push(change);
    else reload([change]);
  });
  whileShown(() => {
    if (noted.length) reload(noted);
    noted = [];
  });
}
