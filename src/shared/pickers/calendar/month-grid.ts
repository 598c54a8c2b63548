import { isSameDay } from '#core/functions/dates';

/** A day as a calendar shows it. */
export interface DayCell {
  date: Date;
  today: boolean;
  selected: boolean;
  /** The day belongs to the month on show, not to a neighbour. */
  active: boolean;
}

const DAYS_OF_WEEK = 7;

/** The whole weeks, from Sunday to Saturday, that a month touches. */
export function monthGrid(viewed: Date, selected: Date, today = new Date()): DayCell[][] {
  const [year, month] = [viewed.getFullYear(), viewed.getMonth()];
  const before = new Date(year, month, 1).getDay();
  const days = before + new Date(year, month + 1, 0).getDate();
  return Array.from({ length: Math.ceil(days / DAYS_OF_WEEK) }, (_, week) =>
    Array.from({ length: DAYS_OF_WEEK }, (_, day) => {
      const date = new Date(year, month, 1 - before + week * DAYS_OF_WEEK + day);
      return {
        date,
        today: isSameDay(date, today),
        selected: isSameDay(date, selected),
        active: date.getMonth() === month,
      };
    }),
  );
}

/** The given number of days later, at midnight. */
export function addDays(date: Date, days: number): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);
}

/** The same day and time the given number of months later; in a month that is too short, its last day. */
export function addMonths(date: Date, months: number): Date {
  const moved = new Date(date);
  moved.setMonth(date.getMonth() + months);
  if (moved.getDate() !== date.getDate()) moved.setDate(0);
  return moved;
}
