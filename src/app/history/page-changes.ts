import { inject } from '@angular/core';
import { NavigationEnd, NavigationSkipped, NavigationStart, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { belongsToPage, isAlert, OpenOverlays, type Overlay } from '#core/platform/open-overlays';
import { AppHistory } from './app-history';

/** Closes a page's overlays when another page comes. Call it in an injection context. */
export function closeOverlaysWithTheirPage(): void {
  const overlays = inject(OpenOverlays);
  let leftBehind: Overlay[] = [];
  inject(Router).events.subscribe((event) => {
    if (event instanceof NavigationStart) leftBehind = overlays.all().filter(belongsToPage);
    if (!(event instanceof NavigationEnd)) return;
    // The old page stays in use while the next one's code is fetched. But an alert since then may be a guard's.
    const late = overlays.all().filter((overlay) => !isAlert(overlay) && belongsToPage(overlay));
    for (const overlay of new Set([...leftBehind.splice(0), ...late]))
      void overlay.dismiss(undefined, 'backdrop');
  });
}

/**
 * Ionic keeps the direction of a navigation to the page that is open already, and would apply it to the next, even to
 * the browser's Back. Call it in an injection context.
 */
export function forgetSkippedDirections(): void {
  const navigation = inject(NavController);
  inject(Router).events.subscribe((event) => {
    if (event instanceof NavigationSkipped) navigation.consumeTransition();
  });
}

/**
 * Keeps the pages underneath when the browser goes forward. The router marks every move through the history with
 * `replaceUrl`, for which Ionic drops the top page; and Ionic guesses the direction from navigation ids, which are out
 * of order after a few such moves. Call it in an injection context.
 */
export function followBrowserDirection(): void {
  const history = inject(AppHistory);
  const navigation = inject(NavController);
  const router = inject(Router);
  router.events.subscribe((event) => {
    if (!(event instanceof NavigationStart) || event.navigationTrigger !== 'popstate') return;
    const extras = router.currentNavigation()?.extras;
    if (history.userDirection) navigation.setDirection(history.userDirection);
    if (history.userDirection === 'forward' && extras) extras.replaceUrl = false;
  });
}
