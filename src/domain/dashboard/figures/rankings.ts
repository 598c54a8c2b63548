import { EmptyGuid } from '#core/constants/lead-codes';
import { answered } from '#core/functions/reply-codes';
import type { TeamMetricReply } from '../lead-figures';
import type { RankingReply, RankingRow } from '../sales-figures';
import { isZeroState } from './verdicts';

/** The best rows of a ranking. */
export interface Ranking {
  rows: RankingRow[];
  /** How many rows there are in all. */
  count: number;
  /** There are more than these rows. */
  hasMore: boolean;
}

export interface SalesRanking extends Ranking {
  title?: string;
  /** The service says that nothing was sold. */
  zeroState: boolean;
  hideSalesValue: boolean;
}

export interface TeamRanking extends Ranking {
  /** The service's message instead of rows. */
  zeroStateMessage?: string;
}

/** Projects, blocks, unit types or agents by their sales; it throws for a failing code. */
export function salesRanking(reply: RankingReply): SalesRanking {
  const passed: RankingReply = isZeroState(answered(reply)) ? {} : reply;
  const rows = (passed.ProjectPerformances ?? []).map((row) => ({ ...row, showBest: true }));
  return {
    ...rankingOf(rows, passed.TotalChartCount),
    title: passed.SubTitle,
    zeroState: isZeroState(reply),
    hideSalesValue: !!reply.HideSaleValue,
  };
}

/** Agents by their acceptance rate or first-contact time; it throws for a failing code. */
export function teamRanking(reply: TeamMetricReply): TeamRanking {
  return {
    ...rankingOf(answered(reply).AgentPerformances ?? [], reply.Count),
    zeroStateMessage: isZeroState(reply) ? reply.Message : undefined,
  };
}

/**
 * Adds a heading to the first of the organisation's own agents and to the first agency, which is the row without an id.
 */
export function withAgentGroups<Row extends RankingRow>(
  rows: readonly Row[],
): (Row & { group?: string })[] {
  const firstAgency = rows.findIndex(({ Id }) => Id === EmptyGuid);
  return rows.map((row, index) => {
    if (index === firstAgency) return { ...row, group: 'External Agencies' };
    return index === 0 ? { ...row, group: 'Internal Agents' } : row;
  });
}

function rankingOf(rows: RankingRow[], total: number | undefined): Ranking {
  const count = rows.length ? (total ?? 0) : 0;
  return { rows, count, hasMore: rows.length < count };
}
