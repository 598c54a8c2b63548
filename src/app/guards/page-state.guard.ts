import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { SessionNumber } from '#core/account/session-number';
import { RoutePaths } from '#core/constants/route-paths';
import { PageLink } from '#core/navigation/page-link';

/** For pages that need their state: when the history brings one back without it, the first screen opens. */
export const pageStateGuard = withoutStateOpen(RoutePaths.DEFAULT);

/** The same for the pages behind the dashboard, which opens in their place. */
export const dashboardStateGuard = withoutStateOpen(RoutePaths.DASHBOARD);

function withoutStateOpen(instead: string): CanActivateFn {
  return ({ routeConfig }) => {
    const router = inject(Router);
    const link = new PageLink<unknown>(routeConfig?.path ?? '');
    const { current } = inject(SessionNumber);
    const hasState = link.stateOf(router.currentNavigation(), current) !== undefined;
    return hasState || router.createUrlTree([instead]);
  };
}
