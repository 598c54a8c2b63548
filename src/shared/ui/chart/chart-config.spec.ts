import type { ChartData } from '#core/models/chart-data';
import { barConfig, type ChartSetting } from './chart-config';
import { axisStep, chartDescription } from './chart-figures';

const setting: ChartSetting = {
  barRoundness: 0.6,
  animated: false,
  onHover: vi.fn(),
  onClick: vi.fn(),
};
const bars: ChartData = { chartData: [{ data: [3, 5.5, 1] }], chartLabels: ['Jan', 'Feb', 'Mar'] };

it('draws only the last bar pale', () => {
  const [set] = barConfig(bars, setting).data.datasets;
  expect(set?.backgroundColor).toEqual(['#7474C1', '#7474C1', '#C3C3DE']);
});

it('labels the newest bar, and others counted from it', () => {
  const data = { ...bars, chartData: [{ data: Array.from({ length: 12 }, () => 1) }] };
  const axis = { ticks: data.chartData[0]!.data.map((_, value) => ({ value })) };
  barConfig({ ...data, xLabelsLimit: 5 }, setting).options?.scales?.['x']?.afterBuildTicks?.(
    axis as never,
  );
  expect(axis.ticks.map(({ value }) => value)).toEqual([2, 5, 8, 11]);
});

it.each([
  [[], 1],
  [[0.4, 3], 1],
  [[7], 4],
  [[24], 8],
  [[24.1], 16],
  [[500], 168],
])('fits %j under four grid lines %i apart', (values, step) => {
  expect(axisStep(values)).toBe(step);
});

it.each<[Partial<ChartData>, string]>([
  [{ title: 'Sales', yPrefix: '$', ySuffix: 'M' }, 'Sales. Jan: $3M, Feb: $5.5M, Mar: $1M'],
  [{ yPrefix: '$' }, 'Jan: 3, Feb: 5.5, Mar: 1'],
  [{ chartData: [{ data: [3, 10 / 3, 18.2716] }] }, 'Jan: 3, Feb: 3.33, Mar: 18.27'],
  [{ chartType: 'doughnut' }, 'Jan: 3, Feb: 5.5, Mar: 1'],
  [
    { chartType: 'doughnut', chartColors: ['red'], chartDatatTooltip: [12, 22, 4] },
    'Jan: 12 (3%), Feb: 22 (5.5%), Mar: 4 (1%)',
  ],
])('words the figures of a chart with %j', (more, text) => {
  expect(chartDescription({ ...bars, ...more })).toBe(text);
});
