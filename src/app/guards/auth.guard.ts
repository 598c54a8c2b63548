import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { AuthService } from '#core/account/auth.service';
import type { ResponseCode } from '#core/constants/response-code';
import { RoutePaths } from '#core/constants/route-paths';
import { homeRoute } from '#core/functions/routes';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { isFirstPage, stayOr } from './first-page';

/**
 * Lets users in; others sign in first, or give the second factor that they owe. The start address alone opens the
 * organisation's home screen.
 */
export const authGuard: CanActivateFn = async (_, { url }) => {
  const globals = inject(GlobalService);
  const { isProspect } = inject(Rights);
  const router = inject(Router);
  const unreadable = stayOr(RoutePaths.LOGIN);
  const auth = inject(AuthService);
  const isFirst = isFirstPage();
  const token = auth.isAuthenticated().catch(() => undefined);

  // A user who comes from the agent portal signs in by its token, whoever was signed in before.
  const mayEnter = isProspect() || (!globals.accessToken && (await token));
  // Checked after the wait, in which a sync may have asked for the factor.
  if (globals.owesSecondFactor && !isFirst) {
    // The user's work stays as it is until the code is given.
    auth.setTwoFAEvent(globals.loginCode as ResponseCode);
    return false;
  }
  if (mayEnter === undefined) return unreadable;
  if (!mayEnter)
    return router.createUrlTree([RoutePaths.LOGIN], { queryParams: { returnUrl: url } });
  if (url !== `/${RoutePaths.DEFAULT}`) return true;
  return router.createUrlTree([homeRoute(globals.orgSettings.DefaultHomeScreen)]);
};
