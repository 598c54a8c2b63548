import { formatDateAs, readDay, readDayAndTime } from '#core/functions/dates';
import { asDate } from '#shared/pickers/date-time/typed-date';

const DAY = 'd MMM yyyy';

/** A day as task requests write it: "5 Mar 2026", in English whatever the user's language. */
export function dayText(day: Date): string {
  return formatDateAs(day, DAY);
}

/** The day of a task's date text; null when it can't be read. */
export function readTaskDay(text: string): Date | null {
  return readDay(text, DAY) ?? asDate(text);
}

/** A local time of day as task requests write it: "09:05"; empty for none. */
export function timeText(time: Date | null): string {
  return time ? formatDateAs(time, 'HH:mm') : '';
}

/** The time that "14:30" means, on a day without a clock change, so that every time exists. */
export function readTaskTime(text: string | undefined): Date | null {
  return readDayAndTime(`2000-01-01T${text}`);
}

/** The "14:30" of a task's "2026-03-05T14:30:00", whatever zone follows it; empty when it names no time. */
export function timeOfDay(dayAndTime: string | null | undefined): string {
  return timeText(readTaskTime(dayAndTime?.split('T')[1]));
}

/** When a task ends that starts at a time: an hour later, but on the same day. */
export function endAfter(start: Date): string {
  const hours = start.getHours();
  return hours === 23 ? '23:59' : timeText(readTaskTime(`${hours + 1}:${start.getMinutes()}`));
}

/** The days that a task can be set for: from 1 February of last year to 1 February of next year. */
export function dateLimits(today = new Date()): { first: Date; last: Date } {
  const year = today.getFullYear();
  return { first: new Date(year - 1, 1, 1), last: new Date(year + 1, 1, 1) };
}
