import { firstValueFrom } from 'rxjs';
import { LeadStatsType } from '#core/constants/dashboard-codes';
import { UserRole } from '#core/constants/user-codes';
import type { DashboardQuery } from '#domain/dashboard/dashboard-query';
import type { DashboardService } from '#domain/dashboard/dashboard.service';
import type { DemonstrationRow } from '#domain/dashboard/demonstration-rows';
import type { ProgressRow } from '#domain/dashboard/figures/progress-row';
import { teamRanking } from '#domain/dashboard/figures/rankings';
import { isZeroState, worded } from '#domain/dashboard/figures/verdicts';
import type { TeamSummaryReply, TeamSummaryRow } from '#domain/dashboard/lead-figures';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';

/** The display of a statistic: a ranking, or the team's table. */
export interface StatisticContent {
  rows?: readonly ProgressRow[];
  /** The text under the ranking. */
  zeroStateMessage?: string;
  team?: readonly TeamSummaryRow[];
  /** The zero state that replaces the table. */
  zeroState?: ZeroStateData;
}

/** A statistic that the page can show. */
export interface Statistic {
  /** A translation key. */
  title: string;
  /** The name of its stored sort orders. */
  sortKey?: string;
  /** The service has no data for it: its rows are there at once. */
  isMadeUp?: true;
  content(dashboard: DashboardService, query: DashboardQuery): Promise<StatisticContent>;
}

/** How often the made-up rows repeat. */
const REPEATS = 4;

const LEADS_CYCLE: Statistic = {
  title: 'lbl_AvgLeadCycle',
  isMadeUp: true,
  content: (dashboard) => madeUp(dashboard.getAverageLeadsCycleTime(REPEATS)),
};

const STATISTICS: Partial<Record<LeadStatsType, Statistic>> = {
  [LeadStatsType.ONLINE_RATE]: {
    title: 'lbl_OnlineRate',
    isMadeUp: true,
    content: (dashboard) => madeUp(dashboard.getOnlineRate(REPEATS)),
  },
  [LeadStatsType.FIRST_CONTACT]: {
    title: 'lbl_AvgFirstContactTime',
    sortKey: 'FirstContactTime',
    content: (dashboard, query) =>
      firstValueFrom(
        dashboard.getAverageFirstContactTime({ ...allAgents(query), role: UserRole.MANAGER }),
      ).then(teamRanking),
  },
  [LeadStatsType.ACCEPTANCE_RATE]: {
    title: 'lbl_AverageLeadAcceptanceRate',
    sortKey: 'AcceptanceRate',
    content: (dashboard, query) =>
      firstValueFrom(dashboard.getAcceptanceRateManager(allAgents(query))).then(teamRanking),
  },
  [LeadStatsType.TEAM_SUMMARY]: {
    title: 'lbl_TeamSummary',
    sortKey: 'DashboardSummary',
    content: (dashboard, query) => dashboard.getTeamSummaryAll(query).then(teamSummary),
  },
};

/** The statistic of a type; the lead cycle for an unknown one. */
export function statisticOf(type: LeadStatsType | undefined): Statistic {
  return (type && STATISTICS[type]) ?? LEADS_CYCLE;
}

function allAgents(query: DashboardQuery): DashboardQuery {
  return { ...query, Filter: { ...query.Filter, PageSize: -1 } };
}

function teamSummary(reply: TeamSummaryReply): StatisticContent {
  if (reply.Items) return { team: reply.Items };
  const message = reply.Error?.CustomMessage;
  return isZeroState(reply) && message ? { zeroState: worded({}, message) } : {};
}

function madeUp(rows: readonly DemonstrationRow[]): Promise<StatisticContent> {
  const toProgressRow = ({ name, value, progress, best }: DemonstrationRow, index: number) => ({
    Rank: index + 1,
    Name: name,
    DisplayText: value,
    Value: Number(progress),
    showBest: best,
  });
  return Promise.resolve({ rows: rows.map(toProgressRow) });
}
