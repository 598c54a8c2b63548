import { DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationCancel, NavigationCancellationCode, Router } from '@angular/router';
import { PageNavigator } from '#core/navigation/page-navigator';
import { isCovered, whileShown } from './while-shown';

/** Milliseconds for which a leaving page takes no input. If it is still there by then, no other has replaced it. */
const LEAVING_TIME = 1000;

/**
 * The navigator of the calling page. Once that page is covered or has gone it does nothing, so that a late reply
 * doesn't take the user away from another page. A page that goes back or is replaced takes no input while it slides
 * away, so that a second tap neither sends its form again nor closes the page below. Call it in an injection context.
 */
export function pageNavigator(): Pick<PageNavigator, 'open' | 'back'> {
  const navigator = inject(PageNavigator);
  const page = inject(DestroyRef);
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const covered = isCovered();
  const isLeft = () => page.destroyed || covered();

  let leaving: ReturnType<typeof setTimeout> | undefined;
  const unlock = () => {
    if (leaving === undefined) return;
    clearTimeout(leaving);
    leaving = undefined;
    element.inert = false;
  };
  const lock = () => {
    element.inert = true;
    leaving ??= setTimeout(unlock, LEAVING_TIME);
  };
  whileShown(unlock);
  page.onDestroy(unlock);
  inject(Router)
    .events.pipe(takeUntilDestroyed())
    .subscribe((event) => {
      if (
        event instanceof NavigationCancel &&
        event.code === NavigationCancellationCode.GuardRejected
      )
        unlock(); // the page stays open, or asks first
    });

  return {
    open: async (link, state, options) => {
      const opened = !isLeft() && (await navigator.open(link, state, options));
      if (opened && options?.replace && !page.destroyed) lock();
      return opened;
    },
    back: (fallback) => {
      if (isLeft() || element.inert) return;
      lock();
      navigator.back(fallback);
    },
  };
}
