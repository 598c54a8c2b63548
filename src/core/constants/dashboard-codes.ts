/** Kinds of charts. */
export const ChartType = {
  BAR: 'bar',
  HORIZONTAL_BAR: 'horizontalBar',
  ROUND_BAR: 'roundedBar',
  DOUGHNUT: 'doughnut',
} as const;
export type ChartType = (typeof ChartType)[keyof typeof ChartType];

/** Tabs of the dashboard. */
export const DashboardTab = {
  OVERVIEW: 'Overview',
  SALES: 'Sales',
  LEADS: 'Leads',
} as const;
export type DashboardTab = (typeof DashboardTab)[keyof typeof DashboardTab];

/** Periods of the dashboards. */
export const DashboardPeriod = {
  SEVEN_DAYS: 1,
  THIS_MONTH: 4,
  YTD: 9,
  LIFETIME: 99,
} as const;
export type DashboardPeriod = (typeof DashboardPeriod)[keyof typeof DashboardPeriod];

/** Kinds of lead statistics. */
export const LeadStatsType = {
  LEADS_CYCLE: 1,
  FIRST_CONTACT: 2,
  ONLINE_RATE: 3,
  TEAM_SUMMARY: 4,
  ACCEPTANCE_RATE: 5,
} as const;
export type LeadStatsType = (typeof LeadStatsType)[keyof typeof LeadStatsType];

/** The kind of a metric's tip. */
export const TrendKind = {
  GOOD: 'good',
  BAD: 'bad',
  AVERAGE: 'average',
} as const;
export type TrendKind = (typeof TrendKind)[keyof typeof TrendKind];

/** Breakdowns of the sales ranking. */
export const SalesBreakdownType = {
  BY_BLOCK: 1,
  BY_UNIT_TYPE: 2,
  BY_AGENTS_AGENCIES: 3,
} as const;
export type SalesBreakdownType = (typeof SalesBreakdownType)[keyof typeof SalesBreakdownType];

/** Action offered when there are no tasks today. */
export const HomeQuickAction = {
  AddNewLead: 1,
  ViewOpenLead: 2,
} as const;
export type HomeQuickAction = (typeof HomeQuickAction)[keyof typeof HomeQuickAction];

/** What the action of a zero state is. */
export const ZeroStateActionType = {
  BUTTON: 1,
  LINK: 2,
} as const;
export type ZeroStateActionType = (typeof ZeroStateActionType)[keyof typeof ZeroStateActionType];
