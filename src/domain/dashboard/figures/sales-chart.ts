import { answered } from '#core/functions/reply-codes';
import type { ChartData } from '#core/models/chart-data';
import type { Id } from '#core/models/id';
import type { CustomMessage } from '#core/models/service-response';
import type { RevenueReply } from '../sales-figures';
import { xAxisLabelLimit } from './periods';
import { isZeroState } from './verdicts';

/** The sales over time. */
export interface SalesChart {
  title: string;
  /** None when nothing was sold; `message` may say so. */
  chart?: ChartData;
  message?: CustomMessage;
}

/** The bars of a period; it throws for a failing code. */
export function salesChart(reply: RevenueReply, period: Id | undefined): SalesChart {
  const title = answered(reply).SubTitle ?? '';
  if (isZeroState(reply)) return { title, message: reply.CustomMessage };
  const chart: ChartData = {
    chartData: [{ data: reply.Values ?? [] }],
    chartLabels: reply.Labels ?? [],
    yPrefix: reply.Prefix,
    ySuffix: reply.Suffix,
    xLabelsLimit: xAxisLabelLimit(period),
    title,
  };
  return { title, chart };
}
