import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { addressValues } from '#domain/booking-ui/input/address-values';
import type { Buyer } from '#domain/booking-ui/input/buyer';
import {
  AddButtonComponent,
  PartTitleComponent,
  RemoveButtonComponent,
} from '#domain/booking-ui/part-title/part-title.component';
import { FormFocus } from '#shared/fields/form-focus';
import type { Place } from '#shared/pickers/places/parsed-address';
import type { BookingForm } from '../../form/booking-form';
import { BuyerSources } from '../../form/buyer-sources';
import { buyerElementId } from '../../form/buyers';
import { FormAlerts } from '../../form/form-alerts';
import { FieldSectionComponent } from '../field-section.component';

/** The card of the buyers, and those of the sections that all buyers share. */
@Component({
  selector: 'app-buyers-section',
  imports: [
    AddButtonComponent,
    FieldSectionComponent,
    PartTitleComponent,
    RemoveButtonComponent,
    TranslatePipe,
  ],
  templateUrl: './buyers-section.component.html',
  styles: `
    @use '../card';

    section {
      @include card.card;
    }

    .buyer ~ div {
      @include card.divided;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BuyersSectionComponent {
  readonly form = input.required<BookingForm>();

  protected readonly sources = inject(BuyerSources);
  protected readonly buyerElementId = buyerElementId;
  private readonly focus = inject(FormFocus);
  private readonly alerts = inject(FormAlerts);
  private readonly translation = inject(TranslationService);

  /** The new fields are above the button, so Tab would otherwise skip them. */
  protected addBuyer(): void {
    const { buyers } = this.form();
    buyers.add();
    void this.focus.moveTo(buyerElementId(buyers.list().length - 1));
  }

  /** Removes a buyer; if the user has entered data, only after a question. */
  protected async removeBuyer(buyer: Buyer, name: string): Promise<void> {
    const message = this.translation.translate('lbl_WarningClearForm');
    if (!buyer.isEdited() || (await this.alerts.confirm(name, message)))
      this.form().buyers.remove(buyer);
  }

  protected populateAddress(buyer: Buyer, place: Place): void {
    buyer.patch((fields) => addressValues(place, fields));
  }
}
