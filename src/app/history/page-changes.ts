import { inject } from '@angular/core';
import { NavigationEnd, NavigationSkipped, NavigationStart, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { OpenOverlays, type Overlay } from '../../core/platform/open-overlays';
import { OUTLIVES_PAGE } from '../../core/utility/modals';

/** Closes a page's overlays when another page comes. Call it in an injection context. */
export function closeOverlaysWithTheirPage(): void {
  const overlays = inject(OpenOverlays);
  let leftBehind: Overlay[] = [];
  inject(Router).events.subscribe((event) => {
    if (event instanceof NavigationStart) leftBehind = overlays.all().filter(belongsToPage);
    if (event instanceof NavigationEnd)
      for (const overlay of leftBehind.splice(0)) void overlay.dismiss(undefined, 'backdrop');
  });
}

/** An alert that only tells something may explain the very page change, and one that must be answered is the app's. */
function belongsToPage(overlay: Overlay): boolean {
  if (overlay.localName !== 'ion-alert') return !overlay.hasAttribute(OUTLIVES_PAGE);
  return overlay.backdropDismiss && overlay.querySelectorAll('.alert-button').length > 1;
}

/**
 * Ionic keeps the direction of a navigation to the page that is open already, and would apply it to the next, be that
 * the browser's Back. Call it in an injection context.
 */
export function forgetSkippedDirections(): void {
  const navigation = inject(NavController);
  inject(Router).events.subscribe((event) => {
    if (event instanceof NavigationSkipped) navigation.consumeTransition();
  });
}
