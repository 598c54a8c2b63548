import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import type { BookingPrice } from '../../form/price/booking-price';

/** The choice among a unit's prices. A stored booking keeps its price. */
@Component({
  selector: 'app-unit-price',
  imports: [SelectFieldComponent, TranslatePipe],
  template: `
    <app-select-field
      [label]="('lbl_UnitPriceMandatory' | translate) + ' *'"
      [options]="price().UnitPriceDDLOptions()"
      [chosen]="chosen()"
      [readOnly]="price().mode === 'edit'"
      [fault]="price().isPriceMissing() ? ('mesg_InvalidUnitPrice' | translate) : undefined"
      (picked)="price().onTransactionPriceChange($event[0]?.Value)"
    />
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  host: { id: 'bookingUnitPrice', '[hidden]': '!price().UnitPriceDDLOptions().length' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitPriceComponent {
  readonly price = input.required<BookingPrice>();

  protected readonly chosen = computed(() => {
    const option = this.price().selectedPrice();
    return option ? [option] : [];
  });
}
