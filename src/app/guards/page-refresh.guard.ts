import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { RoutePaths } from '#core/constants/route-paths';
import { isFirstPage } from './first-page';

/** Pages that need the state from the page before them, and the page that opens instead after a reload. */
const routesRequireCheck: Readonly<Record<string, RoutePaths>> = {
  [RoutePaths.ESALES_FILTER]: RoutePaths.PROJECT_LIST,
  [RoutePaths.PROJECT_SEARCH]: RoutePaths.PROJECT_LIST,
  [RoutePaths.FILES]: RoutePaths.PROJECT_LIST,
  [RoutePaths.GALLERY]: RoutePaths.PROJECT_LIST,
  [RoutePaths.CONTACTS]: RoutePaths.PROJECT_LIST,
  [RoutePaths.PROJECT_INFO_DETAIL]: RoutePaths.PROJECT_LIST,
  [RoutePaths.E_SIGNIN_FORM]: RoutePaths.PROJECT_LIST,
  [RoutePaths.FILE_VIEWER]: RoutePaths.PROJECT_LIST,
  [RoutePaths.BALLOT_SEARCH]: RoutePaths.PROJECT_LIST,
  [RoutePaths.SWITCH_ORGANISATION]: RoutePaths.SETTINGS,
  [RoutePaths.SWITCH_LANGUAGE]: RoutePaths.SETTINGS,
  [RoutePaths.PROFILE]: RoutePaths.SETTINGS,
  [RoutePaths.CHANGE_PASSWORD]: RoutePaths.SETTINGS,
  [RoutePaths.EMAIL_SIGNATURE]: RoutePaths.SETTINGS,
  [RoutePaths.SALES_SINGLE_PROJECT]: RoutePaths.DASHBOARD,
  [RoutePaths.SALES_SINGLE_PROJECT_DETAIL]: RoutePaths.DASHBOARD,
  [RoutePaths.INVENTORY_STATUS]: RoutePaths.DASHBOARD,
  [RoutePaths.LEAD_DASHBOARD_DETAIL]: RoutePaths.DASHBOARD,
  [RoutePaths.LEAD_SOURCE_DETAIL]: RoutePaths.DASHBOARD,
  [RoutePaths.LOST_LEADS_DETAIL]: RoutePaths.DASHBOARD,
  [RoutePaths.OVERDUE_TASKS]: RoutePaths.DASHBOARD,
  [RoutePaths.PIPE_LINE]: RoutePaths.DASHBOARD,
  [RoutePaths.NOTIFICATIONS_DETAIL]: RoutePaths.NOTFICIATIONS_LIST,
  [RoutePaths.SCHEDULE_REPORTS_DETAIL]: RoutePaths.SCHEDULE_REPORTS_LIST,
};

/** Sends a fresh start on such a page to the page that leads there. */
export const pageRefreshGuard: CanActivateFn = ({ routeConfig }) => {
  const instead = routesRequireCheck[routeConfig?.path ?? ''];
  return !instead || !isFirstPage() || inject(Router).createUrlTree([instead]);
};
