import { formatDate } from '@angular/common';

/** A moment in a record. */
export type DateValue = Date | string | number;

/** The value of a typed text that isn't a date, so that the form can tell it from an empty box and refuse it. */
export const UNREADABLE_DATE: Date = new Date(NaN);

export function isUnreadable(value: unknown): boolean {
  return value instanceof Date && isNaN(value.getTime());
}

/** Milliseconds since 1970; NaN when the value is no date. */
export function timeOf(date: DateValue): number {
  return new Date(withZeros(date)).getTime();
}

/** A date in a pattern such as "dd MMM yyyy", with English names. Throws when the value is no date. */
export function formatDateAs(date: DateValue, pattern: string): string {
  return formatDate(withZeros(date), pattern, 'en-US');
}

/** A day as records hold it, the same in every time zone: "2021-03-05T00:00:00". An unreadable date stays as it is. */
export function storedDay(day: Date): Date | string {
  return isUnreadable(day) ? day : formatDateAs(day, "yyyy-MM-dd'T00:00:00'");
}

/** Day and time, such as "05 Mar 2021, 3:07 PM"; empty without a date, and a text that is no date as it is. */
export function formatDayAndTime(date: DateValue | null | undefined): string {
  return date ? dateOrAsIs(date, 'dd MMM yyyy, h:mm a') : '';
}

/** A date in a pattern, or the value itself when it is no date. */
export function dateOrAsIs(value: DateValue, pattern: string): string {
  try {
    return formatDateAs(value, pattern);
  } catch {
    return String(value);
  }
}

/** The day that a text shows in a pattern of days, months and years; null when it shows none, or a year of another length. */
export function readDay(text: string | null | undefined, pattern: string): Date | null {
  const fields: string[] = [];
  const shape = pattern.toUpperCase().replace(/(D+|M+|Y+)|[^DMY]+/g, (_, field?: string) => {
    if (!field) return '[^0-9a-z]*';
    fields.push(field.charAt(0));
    if (field.startsWith('MMM')) return '([a-z]+)';
    if (!field.startsWith('Y')) return '(\\d{1,2})';
    return field === 'YY' ? '(\\d{2})' : '([1-9]\\d{3})';
  });
  const found = new RegExp(`^\\s*${shape}(?!\\d)`, 'i').exec(text ?? '');
  if (!found) return null;
  const [day, month, year] = ['D', 'M', 'Y'].map((field) => found.slice(1)[fields.indexOf(field)]);
  return day && month && year ? localDate(fullYear(year), monthNumber(month), Number(day)) : null;
}

/** The local time that "2021-03-05T10:30" shows, seconds and time zone left out; null for any other text. */
export function readDayAndTime(text: string | null | undefined): Date | null {
  const found = /^(\d{4})-(\d{1,2})-(\d{1,2})T(\d{1,2}):(\d{1,2})/.exec(text ?? '');
  if (!found) return null;
  const [, year, month, day, hours, minutes] = found.map(Number);
  return localDate(year!, month!, day!, hours, minutes);
}

export function isSameDay(a: Date, b: Date): boolean {
  return a.toDateString() === b.toDateString();
}

/** Minutes from one moment to another, with a fraction; below 0 when the second comes first. */
export function minutesBetween(start: DateValue, end: DateValue = new Date()): number {
  return (timeOf(end) - timeOf(start)) / 60_000;
}

/** The service may write "2021-3-5T09:30:00", as the app itself does. Browsers can't read that without the zeros. */
function withZeros(date: DateValue): DateValue {
  return typeof date === 'string' ? date.replace(/-(\d)(?=(-\d+)?T)/g, '-0$1') : date;
}

/** A date of the user's own calendar; null when there is no such day, as 31 February. */
function localDate(year: number, month: number, day: number, hours = 0, minutes = 0): Date | null {
  const date = new Date(year, month - 1, day, hours, minutes);
  date.setFullYear(year); // `Date` takes a year before 100 for one of the 20th century
  return date.getMonth() === month - 1 && date.getDate() === day ? date : null;
}

/** Two digits mean a year from 1969 to 2068. */
function fullYear(text: string): number {
  const year = Number(text);
  return text.length === 2 ? year + (year > 68 ? 1900 : 2000) : year;
}

function monthNumber(text: string): number {
  const names = 'janfebmaraprmayjunjulaugsepoctnovdec';
  return Number(text) || names.indexOf(text.slice(0, 3).toLowerCase()) / 3 + 1;
}
