import { inject } from '@angular/core';
import { merge, timer } from 'rxjs';
import { isSameDay } from '#core/functions/dates';
import { AppLife } from '#core/platform/app-life';
import { Network } from '#core/platform/network';
import { whileShown } from './while-shown';

/** Milliseconds between two checks of the date. One long timer until midnight would stop while the device is asleep. */
const LOOK_PAUSE = 60_000;

/**
 * Calls `start` when a new day has begun, or as soon after that as the user sees the page and there is a network. Call it
 * where `whileShown` may be called.
 */
export function onNewDay(start: (today: Date, lastDay: Date) => unknown): void {
  const appLife = inject(AppLife);
  const network = inject(Network);
  let day = new Date();
  whileShown(() => {
    const looks = merge(timer(0, LOOK_PAUSE), appLife.resumed, network.changes).subscribe(() => {
      const now = new Date();
      if (isSameDay(now, day) || !appLife.inFront() || !network.online()) return;
      const lastDay = day;
      day = now;
      start(now, lastDay);
    });
    return () => looks.unsubscribe();
  });
}
