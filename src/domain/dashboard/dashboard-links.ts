import type { LeadStatsType, SalesBreakdownType } from '#core/constants/dashboard-codes';
import { RoutePaths } from '#core/constants/route-paths';
import type { FilterProject } from '#core/models/filter-lists';
import type { Id } from '#core/models/id';
import type { SelectionItem } from '#core/models/selection-item';
import { PageLink } from '#core/navigation/page-link';
import type { PeriodOption, SalesGroupId } from './dashboard-query';
import type { SummarySection } from './sales-figures';

// The page of all tasks is `taskListLink` in core, since notices open it too.

/** Whose sales the page of one project shows, and of which period. */
export interface SalesProjectNavState {
  projectId: Id;
  period?: PeriodOption;
  agents?: readonly Id[];
}
export const salesProjectLink = new PageLink<SalesProjectNavState>(RoutePaths.SALES_SINGLE_PROJECT);

/** Which of a project's rankings is shown in full. */
export interface SalesRankingNavState {
  groupId: SalesGroupId;
  project: SelectionItem;
  period?: PeriodOption;
  type: SalesBreakdownType;
}
export const salesRankingLink = new PageLink<SalesRankingNavState>(
  RoutePaths.SALES_SINGLE_PROJECT_DETAIL,
);

/** The initial choices of the ranking of all projects. */
export interface SalesAllProjectsNavState {
  period?: PeriodOption;
  projects?: readonly Id[];
  agents?: readonly Id[];
}
export const salesAllProjectsLink = new PageLink<SalesAllProjectsNavState>(
  RoutePaths.SALES_ALLPROJECTS,
);

/** A project's leads; with `agent` only those of these agents. */
export interface ProjectLeadsNavState {
  property: FilterProject;
  agent?: readonly Id[];
}
export const lostLeadsLink = new PageLink<ProjectLeadsNavState>(RoutePaths.LOST_LEADS_DETAIL);
export const pipelineLink = new PageLink<ProjectLeadsNavState>(RoutePaths.PIPE_LINE);

/** Which figure of a project's lead summary is broken down by source. */
export interface LeadSourceNavState extends ProjectLeadsNavState {
  section: SummarySection;
  period?: PeriodOption;
}
export const leadSourceLink = new PageLink<LeadSourceNavState>(RoutePaths.LEAD_SOURCE_DETAIL);

/** Which statistic is shown for the whole team; without `property` for all projects. */
export interface LeadStatsNavState {
  type?: LeadStatsType;
  period?: PeriodOption;
  property?: FilterProject;
}
export const leadStatsLink = new PageLink<LeadStatsNavState>(RoutePaths.LEAD_DASHBOARD_DETAIL);

/** `property` narrows a page to some projects. */
export interface ProjectsNavState {
  property?: readonly Id[];
}
export const unassignedLeadsLink = new PageLink<ProjectsNavState>(RoutePaths.UNASSIGNED_LEADS);
export const inventoryStatusLink = new PageLink<ProjectsNavState>(RoutePaths.INVENTORY_STATUS);
export const inventoryDetailLink = new PageLink<never, 'id'>(
  `${RoutePaths.INVENTORY_STATUS_DETAIL}/:id`,
);
