import { ChangeDetectionStrategy, Component, computed, input, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { EMPTY, switchMap } from 'rxjs';
import { getHoldCountDownDisplayTime, secondsUntil } from '#domain/units/hold-time';

/**
 * The line with the remaining time of a hold. It reads the clock, since timers are stopped while a phone is asleep, and
 * disappears at 0.
 */
@Component({
  selector: 'app-hold-countdown',
  template: `
    @if (secondsLeft() !== 0) {
      <p class="nv-care" role="timer">
        <i class="owicon-clock" aria-hidden="true"></i>
        {{ label() }} <b class="nv-title">{{ timeRemaining() }}</b>
      </p>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    b {
      font-variant-numeric: tabular-nums;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HoldCountdownComponent {
  /** Precedes the time. */
  readonly label = input.required<string>();
  /** Milliseconds since 1970; without it there is only the label. */
  readonly endsAt = input<number>();

  private readonly ticks = signal(0);

  protected readonly secondsLeft = computed(() => {
    this.ticks();
    const endsAt = this.endsAt();
    return endsAt && Math.max(0, Math.round((endsAt - Date.now()) / 1000));
  });
  protected readonly timeRemaining = computed(() => {
    const seconds = this.secondsLeft();
    return seconds ? getHoldCountDownDisplayTime(seconds) : '';
  });

  constructor() {
    toObservable(this.endsAt)
      .pipe(
        switchMap((endsAt) => (endsAt ? secondsUntil(endsAt) : EMPTY)),
        takeUntilDestroyed(),
      )
      .subscribe((now) => this.ticks.set(now));
  }
}
