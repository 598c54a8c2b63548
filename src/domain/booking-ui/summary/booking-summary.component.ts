import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvExpandDirective } from '#shared/directives/expand.directive';
import { RowGroupComponent } from '../row-group/row-group.component';
import type { BookingFacts } from '../shown-booking/booking-facts';
import { SumLinesComponent } from '../sum-lines/sum-lines.component';
import { priceBreakdown } from './price-breakdown';
import { summaryGroups, transactionRows } from './summary-rows';

/** A booking's dates and price, then the cards of its configured fields. */
@Component({
  selector: 'app-booking-summary',
  imports: [NvExpandDirective, RowGroupComponent, SumLinesComponent, TranslatePipe],
  templateUrl: './booking-summary.component.html',
  styleUrl: './booking-summary.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingSummaryComponent {
  readonly facts = input.required<BookingFacts>();

  protected readonly rows = computed(() => transactionRows(this.facts()));
  protected readonly breakdown = computed(() => priceBreakdown(this.facts()));
  protected readonly groups = computed(() => summaryGroups(this.facts()));
  protected readonly total = computed(() => {
    const { booking, money, translate } = this.facts();
    const label = `${translate('lbl_TotalAmount')} (${money.symbol}):`;
    return { label, value: booking.TransactionPriceFormat ?? '' };
  });
}
