import { ChartType } from '#core/constants/dashboard-codes';
import { roundTo } from '#core/functions/amounts';
import type { ChartData } from '#core/models/chart-data';

/** Whether a record is drawn as a doughnut, which takes its colours from the caller. */
export function isDoughnut({ chartType, chartColors }: ChartData): boolean {
  return chartType === ChartType.DOUGHNUT && !!chartColors;
}

/** A bar's value as the axis writes it, such as "$8M". */
export function barText({ yPrefix, ySuffix }: ChartData, value: number | string): string {
  const figure = roundTo(Number(value));
  return yPrefix && ySuffix ? `${yPrefix}${figure}${ySuffix}` : String(figure);
}

/** A doughnut segment's figures, such as "12 (30%)". */
export function segmentText({ chartData, chartDatatTooltip }: ChartData, index: number): string {
  return `${chartDatatTooltip?.[index] ?? ''} (${chartData[0]?.data[index] ?? 0}%)`.trim();
}

/** The distance between the four grid lines: a multiple of 8, or a half of that as long as low bars fit. */
export function axisStep(values: readonly number[]): number {
  const least = Math.max(0, ...values) / 3;
  return [1, 2, 4].find((step) => step >= least) ?? 8 * Math.ceil(least / 8);
}

/** All of a chart's figures as one text, for those who can't see it. */
export function chartDescription(data: ChartData): string {
  const figures = (data.chartData[0]?.data ?? []).map((value, index) => {
    const figure = isDoughnut(data) ? segmentText(data, index) : barText(data, value);
    return `${data.chartLabels[index] ?? ''}: ${figure}`;
  });
  return [data.title, figures.join(', ')].filter(Boolean).join('. ');
}
