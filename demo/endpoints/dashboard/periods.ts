import {
  isoDay,
  longDay,
  moment,
  monthOf,
  periodStart,
  quarterOf,
  withoutYear,
} from '../../records/calendar';

export const DAY = 24 * 3_600_000;

/** From one moment up to, but not including, another. */
export interface Span {
  from: number;
  to: number;
}

/** A period of the dashboards. */
export interface Period {
  now: Span;
  /** The period of the same length just before it. */
  before: Span;
  /** The text after a trend. */
  versus: string;
  /** The period of one bar of a chart. */
  unit: string;
  labelOf: (time: number) => string;
}

type Words = Pick<Period, 'versus' | 'unit' | 'labelOf'>;

const weekday = (time: number) => new Date(isoDay(time)).toUTCString().slice(0, 3);

const LIFETIME: Words = { versus: '', unit: 'quarter', labelOf: quarterOf };
const WORDS: Record<string, Words> = {
  1: { versus: 'vs the week before', unit: 'day', labelOf: weekday },
  4: { versus: 'vs last month', unit: 'day', labelOf: (time) => withoutYear(longDay(time)) },
  9: { versus: 'vs last year', unit: 'month', labelOf: (time) => withoutYear(monthOf(time)) },
};

/** The period of a filter; lifetime when it names none. */
export function periodOf({ Period = 99 }: { Period?: string | number }): Period {
  const [from, to] = [periodStart(Number(Period)), moment(1)];
  return {
    now: { from, to },
    before: { from: 2 * from - to, to: from },
    ...(WORDS[Period] ?? LIFETIME),
  };
}

/** Whether something happened in a span. */
export const isIn = ({ from, to }: Span, time: number | undefined): boolean =>
  time !== undefined && from <= time && time < to;

/** A period's items for each bar of its chart, empty bars too. A lifetime begins with its first item. */
export function barsOf<T>(
  { now, labelOf }: Period,
  items: T[],
  timeOf: (item: T) => number,
): { label: string; items: T[] }[] {
  const first = now.from || items.reduce((time, item) => Math.min(time, timeOf(item)), Date.now());
  const bars = new Map<string, T[]>();
  for (let day = first; day < now.to; day += DAY) bars.set(labelOf(day), []);
  for (const item of items) bars.get(labelOf(timeOf(item)))?.push(item);
  return [...bars].map(([label, inBar]) => ({ label, items: inBar }));
}
