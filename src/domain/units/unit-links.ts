import { RoutePaths } from '../../core/constants/route-paths';
import type { Id } from '../../core/models/id';
import { PageLink } from '../../core/navigation/page-link';
import type { SitePlan } from './plan-list';

/** All plans of the selected project. */
export const planHubLink = new PageLink(RoutePaths.SITE_STACK_PLAN);

/** The plan to show, and the project's other plans to change to. */
export interface SitePlanState {
  selectedSiteplan: Partial<SitePlan>;
  siteplans: readonly SitePlan[];
}
export const sitePlanLink = new PageLink<SitePlanState, 'id' | 'siteid'>(RoutePaths.SITEPLAN);

/** The values with which the list of the selected project's units starts, by filter key. */
export interface UnitListState {
  filter: Record<string, Id | undefined>;
}
export const unitListLink = new PageLink<UnitListState>(RoutePaths.UNIT_LISTING);
