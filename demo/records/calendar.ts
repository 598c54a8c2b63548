const HOUR = 3_600_000;
const ZONE = 8 * HOUR; // all organisations keep the time of +08:00

const MONTHS = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');
const two = (n: number) => String(n).padStart(2, '0');

/** A moment as the organisation's clocks show it, read through the UTC getters. */
const local = (time: number) => new Date(time + ZONE);

/** The moment of a time of day, the given number of days from today. */
export function moment(days: number, hour = 0, minute = 0): number {
  const midnight = Math.floor((Date.now() + ZONE) / (24 * HOUR)) * 24 * HOUR - ZONE;
  return midnight + days * 24 * HOUR + hour * HOUR + minute * 60_000;
}

/** "2026-03-05" */
export const isoDay = (time: number): string => local(time).toISOString().slice(0, 10);

/** "2026-03-05T09:05:00", without a zone, as the service writes it. */
export const isoTime = (time: number): string => local(time).toISOString().slice(0, 19);

/** "05/03/2026" */
export const shortDay = (time: number): string => isoDay(time).split('-').reverse().join('/');

/** "May 2026" */
export const monthOf = (time: number): string =>
  `${MONTHS[local(time).getUTCMonth()]} ${local(time).getUTCFullYear()}`;

/** "Q4 2029" */
export const quarterOf = (time: number): string =>
  `Q${Math.floor(local(time).getUTCMonth() / 3) + 1} ${local(time).getUTCFullYear()}`;

/** "2 Feb, 9:05 AM" */
export function dayAndTime(time: number): string {
  const at = local(time);
  const hour = at.getUTCHours();
  const clock = `${hour % 12 || 12}:${two(at.getUTCMinutes())} ${hour < 12 ? 'AM' : 'PM'}`;
  return `${at.getUTCDate()} ${MONTHS[at.getUTCMonth()]}, ${clock}`;
}

/** "9:05 AM" */
export const clockTime = (time: number): string => dayAndTime(time).split(', ')[1] ?? '';

/** "5 Mar 2026" */
export const longDay = (time: number): string => `${local(time).getUTCDate()} ${monthOf(time)}`;

/** "5 Mar" of "5 Mar 2026" */
export const withoutYear = (text: string): string => text.slice(0, -5);

/** The moment of a day written "5 Mar 2026" and a time written "22:30"; NaN for any other form. */
export function momentOf(day: string, time = '00:00'): number {
  const [, date, month = '', year] = /^([1-9]\d?) (\w{3}) (\d{4})$/.exec(day) ?? [];
  if (!MONTHS.includes(month) || !/^\d\d:\d\d$/.test(time)) return NaN;
  return Date.parse(`${year}-${two(MONTHS.indexOf(month) + 1)}-${two(Number(date))}T${time}+08:00`);
}

/** How many days from today a moment is; negative in the past. */
export const daysFromToday = (time: number): number => Math.floor((time - moment(0)) / (24 * HOUR));

/** Whether the sales galleries are closed on that day. */
export const isSunday = (time: number): boolean => local(time).getUTCDay() === 0;

/** When a period began: 1 the last 7 days, 4 this month, 9 this year, any other always. */
export function periodStart(period: number): number {
  const today = isoDay(Date.now());
  if (period === 4) return Date.parse(`${today.slice(0, 7)}-01T00:00+08:00`);
  if (period === 9) return Date.parse(`${today.slice(0, 4)}-01-01T00:00+08:00`);
  return period === 1 ? moment(-6) : 0;
}
