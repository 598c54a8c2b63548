import { TrendKind } from '#core/constants/dashboard-codes';
import { roundTo } from '#core/functions/amounts';
import { answered } from '#core/functions/reply-codes';
import type { AgentMetricReply } from '../lead-figures';
import type { MetricValues } from './metric-values';
import { isZeroState } from './verdicts';

/** A sales representative's own figure on the team's scale, as the metrics widget takes it. */
export interface MetricRecord {
  metricValues: MetricValues;
  tipText?: string;
  tipType: TrendKind;
  lastPeriodDiff?: number;
  lastPeriodText?: string;
  metricSummary?: string;
  zeroStateMessage?: string;
}

/** How many of the offered leads the user accepted; it throws for a failing code. */
export function ownAcceptanceRate(reply: AgentMetricReply): MetricRecord {
  return metricRecord(reply, {
    youText: reply.AgentData?.DisplayText ?? '0 %',
    bestText: `${roundTo(Number(reply.BestValue ?? 0))} %`,
    avgText: `${roundTo(Number(reply.AverageValue ?? 0))} %`,
  });
}

/** How soon the user reached new leads; it throws for a failing code. */
export function ownFirstContactTime(reply: AgentMetricReply): MetricRecord {
  return metricRecord(reply, {
    youText: reply.AgentData?.DisplayText ?? '0 min',
    bestText: reply.BestDisplayText ?? '0 min',
    avgText: reply.AverageDisplayText ?? '0 min',
  });
}

function metricRecord(
  reply: AgentMetricReply,
  texts: Pick<MetricValues, 'youText' | 'bestText' | 'avgText'>,
): MetricRecord {
  const { AgentData, BestValue, AverageValue } = answered(reply);
  return {
    metricValues: {
      you: AgentData?.Value ?? 0,
      best: BestValue ?? 0,
      average: AverageValue ?? 0,
      ...texts,
    },
    tipText: reply.GenericTip,
    tipType: TrendKind.GOOD,
    lastPeriodDiff: reply.ChangeFromLastPeriod,
    lastPeriodText: reply.LastPeriod,
    metricSummary: reply.PerformanceTip,
    zeroStateMessage: isZeroState(reply) ? reply.Message : undefined,
  };
}
