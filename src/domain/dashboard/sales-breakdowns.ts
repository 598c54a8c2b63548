import { SalesBreakdownType } from '#core/constants/dashboard-codes';
import type { DashboardService } from './dashboard.service';
import { salesRanking, type SalesRanking, withAgentGroups } from './figures/rankings';
import type { RankingReply } from './sales-figures';

/** One way to rank the sales inside a project. */
export interface SalesBreakdown {
  titleKey: string;
  request: keyof Pick<
    DashboardService,
    'getTopProjectUnitSold' | 'getTopProjectUnitType' | 'getTopAgentSales'
  >;
  read: (reply: RankingReply) => SalesRanking;
  /** Its rows are things rather than people, so all bars have the same shade. */
  other: boolean;
}

/** The rankings of a project, by their type. */
export const SALES_BREAKDOWNS: Readonly<Record<SalesBreakdownType, SalesBreakdown>> = {
  [SalesBreakdownType.BY_BLOCK]: {
    titleKey: 'lbl_ByBlock',
    request: 'getTopProjectUnitSold',
    read: salesRanking,
    other: true,
  },
  [SalesBreakdownType.BY_UNIT_TYPE]: {
    titleKey: 'lbl_ByUnitType',
    request: 'getTopProjectUnitType',
    read: salesRanking,
    other: true,
  },
  [SalesBreakdownType.BY_AGENTS_AGENCIES]: {
    titleKey: 'lbl_ByAgentsAgencies',
    request: 'getTopAgentSales',
    read: agentRanking,
    other: false,
  },
};

function agentRanking(reply: RankingReply): SalesRanking {
  const ranking = salesRanking(reply);
  return { ...ranking, rows: withAgentGroups(ranking.rows) };
}
