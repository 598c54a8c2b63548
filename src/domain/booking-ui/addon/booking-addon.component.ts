import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { AddonPriceType, AddonType } from '#core/constants/price-codes';
import { sameId } from '#core/functions/ids';
import { fillText } from '#core/functions/texts';
import type { FieldOption } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import type { AddonOption } from '#domain/bookings/booking-details';
import { AmountFieldComponent } from '#domain/pricing/amount-field/amount-field.component';
import type { Money } from '#domain/pricing/money';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import { PartTitleComponent, RemoveButtonComponent } from '../part-title/part-title.component';
import type { AddonLine, AddonLines } from './addon-lines';

/** One add-on line of the booking form: the add-on, for some an option, and for some a price of the user's own. */
@Component({
  selector: 'app-nv-booking-addon',
  imports: [
    AmountFieldComponent,
    PartTitleComponent,
    RemoveButtonComponent,
    SelectFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './booking-addon.component.html',
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 0.625rem;
    }

    .nv-hint {
      margin-top: 6px;
    }
  `,
  host: { role: 'group', '[attr.aria-label]': 'title()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvBookingAddonComponent {
  private readonly translation = inject(TranslationService);

  /** The owner of the line, through which it is changed. */
  readonly allAddonInForms = input.required<AddonLines>();
  readonly addonInputBindingValue = input.required<AddonLine>();
  /** Follows the heading: the line's number, where there are several. */
  readonly addonIndex = input<string | number>('');
  readonly money = input.required<Money>();
  /** The project's own word for add-ons. */
  readonly AddonTerm = input<string | null>();
  readonly AddonSelectionLabel = input<string | null>();
  readonly AddonOptionSelectionLabel = input<string | null>();
  /** The price may be typed where the add-on allows it. */
  readonly allowSpecifyPrice = input(false);
  /** The line's add-on, option or price has changed. */
  readonly onValueUpdate = output();
  readonly onRemoveSection = output();

  private readonly line = this.addonInputBindingValue;
  private readonly setting = computed(() => this.allAddonInForms().settingOf(this.line().AddOn));

  protected readonly term = computed(
    () => this.AddonTerm() || this.translation.translate('lbl_Addon'),
  );
  protected readonly title = computed(() => `${this.term()} ${this.addonIndex()}`.trim());
  protected readonly addons = computed(() =>
    selection(this.allAddonInForms().offeredFor(this.line()), this.line().AddOn),
  );
  protected readonly options = computed(() =>
    selection(this.allAddonInForms().optionsOf(this.line()), this.line().AddOnOption, withPrice),
  );
  protected readonly limit = computed(() => {
    const most = this.setting()?.MaxPerBooking ?? 0;
    return most > 0 ? fillText(this.translation.translate('lbl_AddonLimit'), { 0: most }) : '';
  });
  protected readonly price = computed(() => this.line().AddonPrice);
  /** An add-on with options takes a price only once it has one of them. */
  protected readonly takesPrice = computed(() => {
    const { Type, PriceType } = this.setting() ?? {};
    if (PriceType !== AddonPriceType.SpecifyPrice || !this.allowSpecifyPrice()) return false;
    return Type === AddonType.Fixed || !!this.options().chosen.length || !!this.price();
  });
  /** An option has the price in its label. */
  protected readonly showsPrice = computed(() => !!this.price() && !this.options().all.length);

  protected chooseAddon([addon]: FieldOption[]): void {
    if (!addon) return;
    this.allAddonInForms().chooseAddon(this.line(), addon.Value);
    this.onValueUpdate.emit();
  }

  protected chooseOption([option]: FieldOption[]): void {
    if (!option) return;
    this.allAddonInForms().chooseOption(this.line(), option.Value);
    this.onValueUpdate.emit();
  }

  protected typePrice(text: string): void {
    this.allAddonInForms().setPrice(this.line(), this.money().read(text));
    this.onValueUpdate.emit();
  }
}

/** Add-ons or options as a select takes them. */
function selection(
  items: readonly AddonOption[],
  chosenId: Id,
  labelOf = ({ Name }: AddonOption) => Name,
): { all: FieldOption[]; chosen: FieldOption[] } {
  const all = items.map((item) => ({ Value: item.Id, Label: labelOf(item) }));
  return { all, chosen: all.filter(({ Value }) => sameId(Value, chosenId)) };
}

function withPrice({ Name, FormatPrice }: AddonOption): string {
  return FormatPrice ? `${Name} (${FormatPrice})` : Name;
}
