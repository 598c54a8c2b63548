import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { TranslationService } from '#core/translation/translation.service';
import type { BookingLogEntry } from '#domain/bookings/booking-requests';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { logRows } from './log-rows';

/** Lists the requests that were made on a booking, and their answers. */
@Component({
  selector: 'app-nv-booking-request-log',
  imports: [PAGE_FRAME, ScrollTopComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-close-button slot="start" (click)="closeModal({})" />
        <ion-title>{{ 'lbl_RequestLog' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content #content>
      <ul tabindex="0">
        @for (row of rows(); track $index) {
          <li class="nv-card">
            <div class="nv-row">
              <span
                class="nv-tag nv-caps nv-cut"
                [style.background]="row.status?.Color"
                [style.color]="row.status?.FontColor"
                >{{ row.status?.Name }}</span
              >
              @if (row.action; as action) {
                <span class="action nv-caps {{ action.tone }}">
                  <i [class]="action.icon" aria-hidden="true"></i>
                  {{ action.text | translate }}
                </span>
              }
            </div>
            @if (row.Detail) {
              <p class="detail">{{ row.Detail }}</p>
            }
            <p class="nv-small nv-hint">{{ row.AgentName }} · {{ row.CreatedOn }}</p>
          </li>
        }
      </ul>
      <app-scroll-top [scrollContent]="content" />
    </ion-content>
  `,
  styleUrl: './request-log.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvBookingRequestLogComponent {
  private readonly statuses = inject(UnitStatuses);
  private readonly translation = inject(TranslationService);

  readonly data = input.required<{ BookingLogs?: readonly BookingLogEntry[] | null }>();
  readonly closeModal = modalCloser<object>();

  protected readonly rows = computed(() =>
    logRows(this.data().BookingLogs ?? [], this.statuses.lookup(), this.translation.translate),
  );

  constructor() {
    setUpModal(() => this.closeModal({}));
    if (!this.statuses.list().length) void this.statuses.load();
  }
}
