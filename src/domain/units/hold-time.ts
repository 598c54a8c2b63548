import { map, type Observable, takeWhile, timer } from 'rxjs';

/** The remaining time of a hold: "1h 5m" above an hour, else "4m 9s". */
export function getHoldCountDownDisplayTime(seconds: number): string {
  const minutes = Math.floor(seconds / 60);
  return seconds > 3600
    ? `${Math.floor(minutes / 60)}h ${minutes % 60}m`
    : `${minutes}m ${seconds % 60}s`;
}

/** Emits the time at each whole second before a moment, and once at or after it. */
export function secondsUntil(end: number): Observable<number> {
  return timer(Math.max(0, end - Date.now()) % 1000, 1000).pipe(
    map(() => Date.now()),
    takeWhile((now) => now < end, true),
  );
}
