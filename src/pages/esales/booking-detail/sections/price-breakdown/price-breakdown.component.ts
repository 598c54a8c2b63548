import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { SumLinesComponent } from '#domain/booking-ui/sum-lines/sum-lines.component';
import { AmountFieldComponent } from '#domain/pricing/amount-field/amount-field.component';
import { NvExpandDirective } from '#shared/directives/expand.directive';
import type { BookingPrice } from '../../form/price/booking-price';
import { breakdownLines } from './breakdown-lines';

/** The lines that lead to a booking's total, and the total itself, which some projects let the user type. */
@Component({
  selector: 'app-price-breakdown',
  imports: [AmountFieldComponent, NvExpandDirective, SumLinesComponent, TranslatePipe],
  template: `
    @let sale = price();
    @let total = 'lbl_TotalAmount' | translate;
    @if (lines().length) {
      <div [appNvExpand]="true">
        <h3>{{ 'lbl_TransactionPriceBreakdown' | translate }}</h3>
        <app-sum-lines [lines]="lines()" (click)="$event.stopPropagation()" />
      </div>
    } @else {
      <h3 class="nv-heading">{{ 'lbl_TransactionPrice' | translate }}</h3>
    }
    @if (sale.allowEditPrice) {
      <app-amount-field
        id="totalTransactionPrice"
        required
        [label]="total"
        [text]="sale.purchasePriceFormatted()"
        [bare]="sale.money.bare(sale.purchasePrice())"
        (typed)="sale.typeTotal(sale.money.read($event))"
      />
    } @else {
      <app-sum-lines
        [total]="{
          label: total + ' (' + sale.money.symbol + '):',
          value: sale.purchasePriceFormatted(),
        }"
      />
    }
  `,
  styles: `
    app-amount-field {
      margin-top: var(--nv-3);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PriceBreakdownComponent {
  private readonly translation = inject(TranslationService);

  readonly price = input.required<BookingPrice>();

  protected readonly lines = computed(() =>
    breakdownLines(this.price(), this.translation.translate),
  );
}
