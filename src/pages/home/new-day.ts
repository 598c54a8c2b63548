import { inject } from '@angular/core';
import { merge, timer } from 'rxjs';
import { AppLife } from '#core/platform/app-life';
import { whileShown } from '#shared/page/while-shown';
import { isSameDay } from '#shared/pickers/calendar/month-grid';

/** Milliseconds between two checks of the date. One long timer until midnight would stop while the device is asleep. */
const LOOK_PAUSE = 60_000;

/**
 * Calls `start` when a new day has begun; for a covered page, when it is shown again. Call it where `whileShown` may be
 * called.
 */
export function onNewDay(start: (today: Date) => unknown): void {
  const appLife = inject(AppLife);
  let day = new Date();
  whileShown(() => {
    const looks = merge(timer(0, LOOK_PAUSE), appLife.resumed).subscribe(() => {
      const now = new Date();
      if (isSameDay(now, day)) return;
      day = now;
      start(now);
    });
    return () => looks.unsubscribe();
  });
}
