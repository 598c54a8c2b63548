const HOUR = 3_600_000;
const ZONE = 8 * HOUR; // all organisations keep the time of +08:00

const MONTHS = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');
const two = (n: number) => String(n).padStart(2, '0');

/** A moment as the organisation's clocks show it, read through the UTC getters. */
const local = (time: number) => new Date(time + ZONE);

/** The moment of a time of day, so many days from today. */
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
