import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { BookingPageType } from '#core/constants/booking-codes';
import { MoreCardsComponent, type Pager } from '#shared/page/more-cards.component';
import type { CardAnswer } from '../approval/approval-answers';
import type { ShownTransaction } from '../approval/booking-transaction';
import { NvApprovalCardComponent } from './approval-card.component';

/** The cards of a list, in as many columns as fit. More of them come as the reader nears the end. */
@Component({
  selector: 'app-approval-cards',
  imports: [MoreCardsComponent, NvApprovalCardComponent],
  template: `
    <div class="cards">
      @for (record of pager().shown(); track record.BookingId || record.UnitId) {
        <app-nv-approval-card
          [data]="record"
          [page]="page()"
          (action)="action.emit($event)"
          (detail)="detail.emit($event.data)"
        />
      }
    </div>
    <app-more-cards [pager]="pager()" />
  `,
  styles: `
    :host {
      display: block;
    }

    .cards {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 18.5rem), 1fr));
      gap: var(--nv-3);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ApprovalCardsComponent {
  readonly pager = input.required<
    Omit<Pager, 'shown'> & { shown(): readonly ShownTransaction[] }
  >();
  readonly page = input.required<BookingPageType>();
  readonly action = output<CardAnswer>();
  readonly detail = output<ShownTransaction>();
}
