import type { ChartType } from '../constants/dashboard-codes';

/** What the chart widget draws. */
export interface ChartData {
  chartData: unknown[];
  chartLabels: string[];
  chartColors: unknown[];
  chartDatatTooltip: string[];
  chartLabelsY: string[];
  chartType?: ChartType;
  title?: string;
}
