import type { ChartType } from '#core/constants/dashboard-codes';

/** The data of the chart widget. */
export interface ChartData {
  /** The data sets; without one, nothing is drawn. */
  chartData: readonly { data: readonly number[] }[];
  /** The labels under the bars, or the names of a doughnut's segments. */
  chartLabels: readonly string[];
  /** The colours of a doughnut's segments. */
  chartColors?: readonly string[];
  /** What each segment's tooltip says before its percentage. */
  chartDatatTooltip?: readonly (string | number)[];
  /** Anything but a doughnut is drawn as bars. */
  chartType?: ChartType;
  title?: string;
  /** The most labels under the bars; 10 when absent or 0. */
  xLabelsLimit?: number;
  /** Written around a bar's value, but only when both are set. */
  yPrefix?: string;
  ySuffix?: string;
}
