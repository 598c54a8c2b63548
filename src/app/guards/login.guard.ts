import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { AuthService } from '#core/account/auth.service';
import { RoutePaths } from '#core/constants/route-paths';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { isFirstPage } from './first-page';

/** Keeps users who are signed in away from the pages before the sign-in. Prospects may sign in as agents. */
export const loginGuard: CanActivateFn = async () => {
  if (inject(Rights).isProspect() || inject(GlobalService).accessToken) return true;
  const router = inject(Router);
  const unreadable = isFirstPage();
  try {
    const signedIn = await inject(AuthService).isAuthenticated();
    return !signedIn || router.createUrlTree([RoutePaths.PROJECT_LIST]);
  } catch {
    return unreadable;
  }
};
