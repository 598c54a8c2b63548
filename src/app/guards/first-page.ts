import { inject } from '@angular/core';
import { Router, type UrlTree } from '@angular/router';

/** Whether this run of the app has shown no page yet: a fresh start, or a reload in the browser. */
export function isFirstPage(): boolean {
  return !inject(Router).lastSuccessfulNavigation();
}

/** Refuses a navigation, so that the present page stays. Where there is none yet, another one opens in its place. */
export function stayOr(instead: string): false | UrlTree {
  return isFirstPage() && inject(Router).createUrlTree([instead]);
}
