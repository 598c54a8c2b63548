import { type DateValue, readDay, readDayAndTime } from '#core/functions/dates';

/**
 * What a date box shows after a keystroke: each complete field of the pattern is followed by its separator, so that
 * typing digits is enough. Only a longer text gets one, or it could never be deleted.
 */
export function completeDate(text: string, before: string, pattern: string): string {
  if (text.length <= before.length) return text;
  // A typed separator is already there.
  if (/[^a-z0-9]{2}$/i.test(text)) return text.slice(0, -1);
  const widths = pattern.split(/[^a-z]+/i).map((field) => field.length);
  const typed = text.split(/[^a-z0-9]+/i);
  const width = widths[typed.length - 1] ?? 0;
  const isFull = width > 1 && typed.at(-1)?.length === width;
  return isFull && typed.length < widths.length ? text + separatorOf(pattern) : text;
}

/** A moment as a date; null when there is none, or when the text can't be read. */
export function asDate(value: DateValue | null | undefined): Date | null {
  if (value == null || value === '') return null;
  if (typeof value === 'string' && /^\d{4}-\d{1,2}-\d{1,2}$/.test(value))
    return readDay(value, 'yyyy-M-d');
  const date = new Date(value);
  return isNaN(date.getTime()) ? readDayAndTime(String(value)) : date;
}

/** Whether a day can be chosen: as in the calendar, only the years of the bounds count. */
export function isWithinYears(day: Date, first: Date, last: Date): boolean {
  const year = day.getFullYear();
  return year >= first.getFullYear() && year <= last.getFullYear();
}

/** Whether a day lies between two others or on one of them. */
export function isWithin(day: Date, first: Date, last: Date): boolean {
  return startOfDay(day) >= startOfDay(first) && startOfDay(day) <= startOfDay(last);
}

function separatorOf(pattern: string): string {
  return /[^a-z]/i.exec(pattern)?.[0] ?? '';
}

function startOfDay(date: Date): number {
  return new Date(date).setHours(0, 0, 0, 0);
}
