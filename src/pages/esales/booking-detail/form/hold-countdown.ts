import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { merge, takeWhile } from 'rxjs';
import { AppLife } from '#core/platform/app-life';
import { getHoldCountDownDisplayTime, secondsUntil } from '#domain/units/hold-time';
import { FormAlerts } from './form-alerts';
import { FormExit } from './form-exit';

/** Below this many seconds the countdown pulses. */
const NEARLY_OVER = 120;

/** Counts down the hold of the unit that is being booked, and closes the form when it ends. */
@Injectable()
export class HoldCountdown {
  private readonly exit = inject(FormExit);
  private readonly alerts = inject(FormAlerts);
  private readonly appLife = inject(AppLife);
  private readonly page = inject(DestroyRef);
  private readonly remainSeconds = signal(0);

  /** The time that is left; empty without a countdown. */
  readonly strHoldTimerDisplay = computed(() =>
    this.remainSeconds() ? getHoldCountDownDisplayTime(this.remainSeconds()) : '',
  );
  readonly boolHoldTimerShowAnimation = computed(() => this.remainSeconds() < NEARLY_OVER);

  /** Starts it. A hold without seconds has no end. */
  start(seconds: number | null | undefined): void {
    if (!seconds || seconds < 0) return;
    const expectedTimeOut = Date.now() + seconds * 1000;
    this.tick(expectedTimeOut);
    merge(secondsUntil(expectedTimeOut), this.appLife.resumed)
      .pipe(
        takeWhile(() => !this.exit.hasEnded),
        takeUntilDestroyed(this.page),
      )
      .subscribe(() => this.tick(expectedTimeOut));
  }

  /** Reads the clock, since timers are slowed in a hidden tab and stopped while a phone is asleep. */
  private tick(expectedTimeOut: number): void {
    this.remainSeconds.set(Math.max(0, Math.round((expectedTimeOut - Date.now()) / 1000)));
    if (!this.remainSeconds()) this.unitHoldExpired();
  }

  /** The service has released the unit by itself. */
  private unitHoldExpired(): void {
    void this.alerts.holdExpired();
    this.exit.closeExpired();
  }
}
