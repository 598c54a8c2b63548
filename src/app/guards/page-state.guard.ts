import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { PageLink } from '../../core/navigation/page-link';

/** For pages that are nothing without their state: where the history brings one back without it, the first screen opens. */
export const pageStateGuard: CanActivateFn = ({ routeConfig }) => {
  const router = inject(Router);
  const state = new PageLink<unknown>(routeConfig?.path ?? '').stateOf(router.currentNavigation());
  return state !== undefined || router.createUrlTree(['default']);
};
