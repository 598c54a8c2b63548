import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { RoutePaths } from '#core/constants/route-paths';
import { GlobalService } from '#core/state/global.service';
import { stayOr } from './first-page';

/** Opens the marketplace where the organisation takes part in it. */
export const marketplaceGuard: CanActivateFn = () =>
  inject(GlobalService).isMarketplaceApplicable() || stayOr(RoutePaths.PROJECT_LIST);
