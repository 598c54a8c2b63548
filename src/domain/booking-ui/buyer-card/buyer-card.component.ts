import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { BookingBuyer } from '#domain/bookings/booking-details';
import { buyerRows } from '#domain/bookings/field-rows';
import { RowGroupComponent } from '../row-group/row-group.component';
import type { BookingFacts } from '../shown-booking/booking-facts';

/** One buyer of a booking, with the fields that the project asks for. */
@Component({
  selector: 'app-buyer-card',
  imports: [RowGroupComponent, TranslatePipe],
  template: `
    <h2 class="nv-title">
      {{ 'lbl_Buyer' | translate }} {{ index() + 1 }}
      @if (isRepeatBuyer()) {
        <span class="nv-tag">{{ 'lbl_RepeatBuyer' | translate }}</span>
      }
    </h2>
    <app-row-group [rows]="rows()" />
  `,
  styleUrl: './buyer-card.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BuyerCardComponent {
  readonly facts = input.required<BookingFacts>();
  readonly buyer = input.required<BookingBuyer>();
  /** The buyer's place in the booking, from 0. */
  readonly index = input.required<number>();

  protected readonly isRepeatBuyer = computed(() => Number(this.buyer().RepeatBuyer) === 1);
  protected readonly rows = computed(() => {
    const facts = this.facts();
    return buyerRows(facts.settings.BookingConfig?.BuyerFields, this.buyer(), facts);
  });
}
