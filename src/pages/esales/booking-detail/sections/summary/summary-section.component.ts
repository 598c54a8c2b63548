import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvBookingInputComponent } from '#domain/booking-ui/input/booking-input.component';
import { PartTitleComponent } from '#domain/booking-ui/part-title/part-title.component';
import {
  type DateChange,
  NvDatetimeComponent,
} from '#shared/pickers/date-time/date-time.component';
import type { BookingForm } from '../../form/booking-form';
import { BuyerSources } from '../../form/buyer-sources';
import type { BookingDate } from '../../form/dates';
import { FieldSectionComponent } from '../field-section.component';
import { FormNoticeComponent } from '../notice.component';
import { PriceSectionComponent } from '../price/price-section.component';
import { UnitPriceComponent } from '../unit-price/unit-price.component';

/** The first cards of the form: dates and price, additional requests, the ballot and the project's own section. */
@Component({
  selector: 'app-summary-section',
  imports: [
    FieldSectionComponent,
    FormNoticeComponent,
    NvBookingInputComponent,
    NvDatetimeComponent,
    PartTitleComponent,
    PriceSectionComponent,
    TranslatePipe,
    UnitPriceComponent,
  ],
  templateUrl: './summary-section.component.html',
  styles: `
    @use '../card';

    section {
      @include card.card;
    }

    .nv-fields {
      @include card.fields;
    }

    .nv-quiet {
      margin-bottom: 20px;
      font-weight: 500;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SummarySectionComponent {
  readonly form = input.required<BookingForm>();

  protected readonly sources = inject(BuyerSources);

  protected updateDate(field: BookingDate, { valid, date }: DateChange): void {
    field.value.set(date ?? null);
    if (valid) field.isMarked.set(false);
  }
}
