import { DestroyRef, inject, type Signal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, NavigationSkipped, Router } from '@angular/router';
import { SessionNumber } from '#core/account/session-number';
import type { PageLink } from '#core/navigation/page-link';
import { PageNavigator } from '#core/navigation/page-navigator';

/**
 * The state that the calling page was opened with; none when it was opened by its address or reloaded. It changes when
 * the page is opened again while it is still open, and `onReopened` then runs. Call it in an injection context.
 */
export function pageState<State>(
  link: PageLink<State, string>,
  onReopened?: (state: State) => unknown,
): Signal<State | undefined> {
  const router = inject(Router);
  const session = inject(SessionNumber);
  const opening = router.currentNavigation();
  const address = router.url;
  const state = signal(link.stateOf(opening, session.current));

  router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
    if (!(event instanceof NavigationEnd || event instanceof NavigationSkipped)) return;
    const navigation = router.currentNavigation();
    // Back passes the first state again, which isn't a change.
    const isNew = event.id !== opening?.id && navigation?.trigger === 'imperative';
    const next =
      isNew && router.url === address ? link.stateOf(navigation, session.current) : undefined;
    if (next === undefined) return;
    state.set(next);
    onReopened?.(next);
  });
  return state.asReadonly();
}

/**
 * For a page whose address doesn't say what it is about, such as a form or a page of the selected project: while it is
 * open, its link opens a second page rather than returning to this one. Call it in an injection context.
 */
export function opensSeparately(link: PageLink<unknown>): void {
  inject(DestroyRef).onDestroy(inject(PageNavigator).keepSeparate(link));
}
