import { interval, map, type Observable } from 'rxjs';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;

/** What a countdown emits once its time is up. */
export const TimerEndMarker = 'ClearMe';

/** Emits the remaining time every second, such as "00:04:59", and `TimerEndMarker` at the end. */
export function countdown(minutes: number): Observable<string> {
  const end = Date.now() + minutes * MINUTE;
  return interval(SECOND).pipe(map(() => timeLeft(end - Date.now())));
}

/** The time as hours, minutes and seconds; whole days are left out. */
export function timeLeft(milliseconds: number): string {
  if (milliseconds < 0) return TimerEndMarker;
  const parts = [
    (milliseconds / HOUR) % 24,
    (milliseconds / MINUTE) % 60,
    (milliseconds / SECOND) % 60,
  ];
  return parts.map((part) => String(Math.floor(part)).padStart(2, '0')).join(':');
}
