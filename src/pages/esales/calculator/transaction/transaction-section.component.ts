import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  untracked,
} from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { answered, hasCode } from '#core/functions/reply-codes';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { AmountFieldComponent } from '#domain/pricing/amount-field/amount-field.component';
import type { DiscountItem } from '#domain/pricing/discounts';
import type { ConvertedCurrency } from '#domain/units/records/unit-requests';
import { UnitService } from '#domain/units/unit.service';
import { NvExpandDirective } from '#shared/directives/expand.directive';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import { load } from '#shared/page/load';
import { MultiselectWithCheckboxComponent } from '#shared/pickers/multiselect/multiselect.component';
import type { Calculation } from '../calculation';

/** An entry of the discount picker. */
interface DiscountOption {
  name: string;
  selected: boolean;
  discount: DiscountItem;
}

/** The price and the discounts, the net price, and that in other currencies. */
@Component({
  selector: 'app-transaction-section',
  imports: [
    AmountFieldComponent,
    MultiselectWithCheckboxComponent,
    NvExpandDirective,
    SelectFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './transaction-section.component.html',
  styleUrl: './transaction-section.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TransactionSectionComponent {
  readonly calculation = input.required<Calculation>();

  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly units = inject(UnitService);

  protected readonly transaction = computed(() => this.calculation().transaction);
  protected readonly priceOptions = computed(() =>
    this.transaction().prices.map(({ text }, Value) => ({ Label: text, Value })),
  );
  protected readonly chosenPrice = computed(() =>
    this.priceOptions().filter(({ Value }) => Value === this.transaction().choice().priceIndex),
  );
  protected readonly discountOptions = computed((): DiscountOption[] => {
    const chosen = this.transaction().choice().discounts;
    return this.transaction().discounts.map((discount) => ({
      name: this.nameOf(discount),
      selected: chosen.includes(discount),
      discount,
    }));
  });
  protected readonly conversions = load((price: number) => this.getPriceInOtherCurrency(price), {
    onError: () => this.alerts.showError(this.translation.translate('lbl_ErrorCurrencyLoad')),
  });

  constructor() {
    effect(() => {
      const netPrice = this.transaction().netPrice();
      if (this.calculation().settings.EnableCurrency)
        untracked(() => void this.conversions.run(netPrice));
    });
  }

  protected nameOf({ Title, QuantumFormated }: DiscountItem): string {
    return `${Title} (${QuantumFormated})`;
  }

  protected chooseDiscounts(options: readonly DiscountOption[]): void {
    const chosen = options.filter(({ selected }) => selected).map(({ discount }) => discount);
    this.transaction().chooseDiscounts(chosen);
  }

  /** A reply without anything to show leaves the conversions as they are. */
  private async getPriceInOtherCurrency(TransPrice: number): Promise<readonly ConvertedCurrency[]> {
    const ProjectId = this.calculation().project.Id;
    const reply = await this.units.getCalcCurrency({ Filter: {}, Sort: {}, ProjectId, TransPrice });
    const isEmpty = hasCode(reply, ResponseCode.ZERO_STATE);
    return (isEmpty ? this.conversions.value() : answered(reply).ConvertedCurrencies) ?? [];
  }
}
