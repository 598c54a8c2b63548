import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { BookingDetails } from '#domain/bookings/booking-details';
import type { HistoryStep } from './history-steps';
import { NvTimelineComponent } from './timeline.component';

/** The first card of a booking: its unit, its status and its history. Projected content follows a history. */
@Component({
  selector: 'app-unit-history',
  imports: [NvTimelineComponent],
  template: `
    @if (booking(); as booking) {
      <div class="unit">
        <h2 class="nv-title">{{ unit() }}</h2>
        <p class="nv-small nv-hint">{{ booking.BookingStatus }}</p>
      </div>
    } @else {
      <div class="unit" aria-hidden="true">
        <span class="nv-skeleton"></span>
        <span class="nv-skeleton status"></span>
      </div>
    }
    @if (history().length) {
      <app-nv-timeline [data]="history()" />
      <ng-content />
    }
  `,
  styleUrl: './unit-history.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitHistoryComponent {
  /** The names of project and unit. */
  readonly unit = input.required<string>();
  /** Absent while it loads. */
  readonly booking = input<BookingDetails>();
  readonly history = input.required<readonly HistoryStep[]>();
}
