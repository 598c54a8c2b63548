import { linkedSignal, type Signal } from '@angular/core';
import { roundTo } from '#core/functions/amounts';
import { accepted } from '#core/functions/reply-codes';
import type { ChartData } from '#core/models/chart-data';
import type { ProgressRow } from '#domain/dashboard/figures/progress-row';
import { isZeroState } from '#domain/dashboard/figures/verdicts';
import type { SourceGroup, SourcesChartReply, SourcesReply } from '#domain/dashboard/lead-figures';

/** The sources of a group with their shares, and how many leads it has; none when the reply doesn't list it. */
export function sourceList(
  reply: SourcesReply,
  group: SourceGroup,
): { rows: ProgressRow[]; count: number } | undefined {
  const rows = reply[group]?.map(({ Name, Percentage, Count, Rank }) => ({
    Name,
    Rank,
    DisplayText: `${roundTo(Number(Percentage ?? 0))}% (${Count ?? 0} Leads)`,
    Value: (Percentage ?? 0) / 100,
    showBest: true,
  }));
  return rows && { rows, count: reply[`${group}Total`] ?? 0 };
}

/** The bars of a group; none when the reply doesn't list it. */
export function sourceChart(reply: SourcesChartReply, group: SourceGroup): ChartData | undefined {
  const bars = reply[group];
  if (!bars) return undefined;
  return {
    chartData: [{ data: bars.map(({ Count }) => Count ?? 0) }],
    chartLabels: bars.map(({ GroupName }) => GroupName),
    title: reply.CustomMessage?.Title,
  };
}

/** The reply if it has a chart, or a message that there is none; otherwise it throws. */
export function answeredChart(reply: SourcesChartReply): SourcesChartReply {
  return isZeroState(reply) && reply.CustomMessage ? reply : accepted(reply);
}

/** The data of a reply for the selected group. If the reply lacks that group, the one shown before stays. */
export function shownOf<Reply, Shown>(
  reply: () => Reply | undefined,
  group: () => SourceGroup,
  read: (reply: Reply, group: SourceGroup) => Shown | undefined,
): Signal<Shown | undefined> {
  return linkedSignal<[Reply | undefined, SourceGroup], Shown | undefined>({
    source: () => [reply(), group()],
    computation: ([latest, selected], before) => {
      if (!latest) return undefined;
      return read(latest, selected) ?? (before?.source[0] === latest ? before.value : undefined);
    },
  });
}
