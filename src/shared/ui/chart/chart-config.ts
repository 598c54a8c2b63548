import type { ChartConfiguration, ChartEvent, Plugin } from 'chart.js';
import { ChartType } from '#core/constants/dashboard-codes';
import type { ChartData } from '#core/models/chart-data';
import { axisStep, barText, segmentText } from './chart-figures';

/** A canvas can't read the style tokens. */
const Colour = {
  BAR: '#7474C1',
  LATEST_BAR: '#C3C3DE',
  HOVERED_BAR: '#484882',
  GRID: '#999999',
  INK: '#2c2c2c',
  LABEL: '#505050',
} as const;

/** The settings that a chart gets from its component. */
export interface ChartSetting {
  /** 0 is square, 1 a half circle. */
  barRoundness: number;
  animated: boolean;
  onHover: (event: ChartEvent) => void;
  onClick: (event: ChartEvent) => void;
}

function commonOptions({ animated, onHover, onClick }: ChartSetting) {
  return { maintainAspectRatio: false, animation: animated && { duration: 400 }, onHover, onClick };
}

/** Bars with round tops. The last one is paler, since its period still runs. */
export function barConfig(
  data: ChartData,
  setting: ChartSetting,
): ChartConfiguration<'roundedBar'> {
  const values = data.chartData[0]?.data ?? [];
  const last = values.length - 1;
  const step = axisStep(data.chartData.flatMap((set) => set.data));
  const labelStep = Math.ceil(values.length / (data.xLabelsLimit || 10));
  return {
    type: ChartType.ROUND_BAR,
    data: {
      labels: [...data.chartLabels],
      datasets: data.chartData.map((set) => ({
        data: [...set.data],
        backgroundColor: values.map((_, index) => (index < last ? Colour.BAR : Colour.LATEST_BAR)),
        hoverBackgroundColor: Colour.HOVERED_BAR,
        maxBarThickness: 64,
        barRoundness: setting.barRoundness,
      })),
    },
    options: {
      ...commonOptions(setting),
      layout: { padding: { top: 20, right: 8 } },
      // A finger needn't hit a low bar: its column counts.
      interaction: { mode: 'index', intersect: false },
      scales: {
        x: {
          grid: { display: false },
          border: { display: false },
          // Counted from the newest bar, which would often go without a label otherwise.
          afterBuildTicks: (axis) => {
            axis.ticks = axis.ticks.filter(({ value }) => (last - value) % labelStep === 0);
          },
          ticks: {
            color: ({ tick }) => (tick.value === last ? Colour.INK : Colour.LABEL),
            font: ({ tick }) => ({ weight: tick.value === last ? 600 : 'normal' }),
            maxRotation: 0,
          },
        },
        y: {
          min: 0,
          max: 3 * step,
          grid: { color: Colour.GRID, lineWidth: 0.5, drawTicks: false },
          border: { display: false, dash: [2, 2] },
          ticks: {
            color: Colour.LABEL,
            stepSize: step,
            padding: 10,
            callback: (value) => barText(data, value),
          },
        },
      },
      plugins: {
        tooltip: {
          backgroundColor: Colour.INK,
          padding: 10,
          displayColors: false,
          callbacks: { label: ({ raw }) => barText(data, Number(raw)) },
        },
      },
    },
    plugins: last < 0 ? [] : [figureAbove(barText(data, values[last] ?? 0))],
  };
}

/** A ring in the caller's colours, with a tooltip for each segment. */
export function doughnutConfig(
  data: ChartData,
  setting: ChartSetting,
): ChartConfiguration<'doughnut'> {
  const colours = [...(data.chartColors ?? [])];
  return {
    type: ChartType.DOUGHNUT,
    data: {
      labels: [...data.chartLabels],
      datasets: data.chartData.map((set) => ({
        data: [...set.data],
        backgroundColor: colours,
        hoverBackgroundColor: colours,
        hoverOffset: 10,
      })),
    },
    options: {
      ...commonOptions(setting),
      cutout: '66%',
      layout: { padding: 12 },
      plugins: {
        tooltip: {
          backgroundColor: '#FFF',
          borderColor: '#e3e5e6',
          borderWidth: 1,
          padding: 10,
          titleColor: '#0066ff',
          titleFont: { size: 16 },
          bodyColor: '#000',
          bodyFont: { size: 14 },
          displayColors: false,
          callbacks: { label: ({ dataIndex }) => segmentText(data, dataIndex) },
        },
      },
    },
  };
}

/** Writes a text above the last bar, unless it would run into the bar before. */
function figureAbove(text: string): Plugin<'roundedBar'> {
  return {
    id: 'figureAbove',
    afterDatasetsDraw(chart) {
      const bars = chart.getDatasetMeta(0).data;
      const [before, bar] = [bars.at(-2), bars.at(-1)];
      if (!bar) return;
      const { ctx, canvas, width } = chart;
      ctx.save();
      ctx.font = `600 12px ${getComputedStyle(canvas).fontFamily}`;
      ctx.fillStyle = Colour.INK;
      ctx.textAlign = 'center';
      const textWidth = ctx.measureText(text).width;
      const isFree = !before || before.y >= bar.y || bar.x - before.x > textWidth;
      if (isFree) ctx.fillText(text, Math.min(bar.x, width - textWidth / 2), bar.y - 8);
      ctx.restore();
    },
  };
}
