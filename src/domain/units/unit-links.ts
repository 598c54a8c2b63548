import { RoutePaths } from '#core/constants/route-paths';
import type { Id } from '#core/models/id';
import { PageLink } from '#core/navigation/page-link';
import type { DiscountItem } from '#domain/pricing/discounts';
import type { PriceField } from '#domain/pricing/price-field';
import type { SitePlanEntry, StackPlan } from './plan-list';
import type { TowerRecord } from './records/stack-table';
import type { UnitDetails } from './records/unit-record';

/** All plans of the selected project. */
export const planHubLink = new PageLink(RoutePaths.SITE_STACK_PLAN);

/** The plan to show, and the project's other plans to change to. */
export interface SitePlanNavState {
  selectedSiteplan: Partial<SitePlanEntry>;
  siteplans: readonly SitePlanEntry[];
}
export const sitePlanLink = new PageLink<SitePlanNavState, 'id' | 'siteid'>(RoutePaths.SITEPLAN);

/** The table to show, and the project's other tables to change to. */
export interface StackPlanNavState {
  selectedStackplan: StackPlan;
  stackplans: readonly StackPlan[];
}
export const stackPlanLink = new PageLink<StackPlanNavState, 'id' | 'stackid'>(
  RoutePaths.STACK_PLAN,
);

/** All towers of a project. `embed` is "embed" inside another site's frame, else "full". */
export const towersOverviewLink = new PageLink<never, 'id' | 'embed'>(
  RoutePaths.STACKPLAN_OVERVIEW,
);

/** The towers that the overview has loaded. */
export interface TowerDetailState {
  towers: readonly TowerRecord[];
}
/** Transient, since the browser would take long to copy thousands of units. */
export const towerDetailLink = new PageLink<TowerDetailState, 'id' | 'stackId'>(
  RoutePaths.STACKPLAN_DETAIL,
  { transient: true },
);

/** One unit of a project. */
export const unitDetailsLink = new PageLink<never, 'id' | 'unitid'>(RoutePaths.UNIT_DETAILS);

/** The values with which the list of the selected project's units starts, by filter key. */
export interface UnitListState {
  filter?: Record<string, Id | undefined>;
  /** The project to load when the selected one lacks the list's settings. */
  propertyId?: Id;
}
export const unitListLink = new PageLink<UnitListState>(RoutePaths.UNIT_LISTING);
export const unitSearchLink = new PageLink(RoutePaths.UNIT_LISTING_SEARCH);

/** What a unit's page passes to the calculator and to the pages of interests. */
export interface UnitDetailsRouteState {
  UnitId: Id;
  UnitName: string;
  /** All its prices, also those that its page doesn't list. */
  PriceFields: readonly PriceField[];
  /** An id may occur twice. */
  DiscountList: readonly DiscountItem[];
  UnitDetails: UnitDetails;
}
export const calculatorLink = new PageLink<UnitDetailsRouteState>(RoutePaths.CALCULATOR);
