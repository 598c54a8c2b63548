import {
  ArcElement,
  CategoryScale,
  Chart,
  DoughnutController,
  LinearScale,
  Tooltip,
} from 'chart.js';
import { registerRoundedBar } from '#core/charts/rounded-bar';
import type { ChartData } from '#core/models/chart-data';
import { barConfig, type ChartSetting, doughnutConfig } from './chart-config';
import { isDoughnut } from './chart-figures';

// The library comes with this file: import it lazily.
Chart.register(ArcElement, CategoryScale, DoughnutController, LinearScale, Tooltip);
registerRoundedBar();

/** Draws a chart that follows the size of the canvas's parent. The caller destroys it. */
export function drawChart(
  canvas: HTMLCanvasElement,
  data: ChartData,
  setting: ChartSetting,
): { destroy(): void } {
  Chart.defaults.font.family = getComputedStyle(canvas).fontFamily;
  return isDoughnut(data)
    ? new Chart(canvas, doughnutConfig(data, setting))
    : new Chart(canvas, barConfig(data, setting));
}
