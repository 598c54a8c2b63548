import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { AddonLine } from '#domain/booking-ui/addon/addon-lines';
import { NvBookingAddonComponent } from '#domain/booking-ui/addon/booking-addon.component';
import { NvBookingDiscountComponent } from '#domain/booking-ui/discount/booking-discount.component';
import { AddButtonComponent } from '#domain/booking-ui/part-title/part-title.component';
import { FormFocus } from '#shared/fields/form-focus';
import type { BookingPrice } from '../../form/price/booking-price';
import { PriceBreakdownComponent } from '../price-breakdown/price-breakdown.component';

/** The discounts and add-ons of a booking, and the total that they lead to. */
@Component({
  selector: 'app-price-section',
  imports: [
    AddButtonComponent,
    NvBookingAddonComponent,
    NvBookingDiscountComponent,
    PriceBreakdownComponent,
    TranslatePipe,
  ],
  templateUrl: './price-section.component.html',
  styleUrl: './price-section.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PriceSectionComponent {
  readonly price = input.required<BookingPrice>();

  protected readonly addonId = (index: number) => `bookingAddon${index + 1}`;
  private readonly focus = inject(FormFocus);

  /** The new line is above the button, so Tab would otherwise skip it. */
  protected addAddon(): void {
    const { addons } = this.price();
    addons.add();
    void this.focus.moveTo(this.addonId(addons.lines().length - 1));
  }

  protected removeAddon(line: AddonLine): void {
    this.price().addons.remove(line);
    this.price().updateValues();
  }
}
