import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { fillText } from '#core/functions/texts';
import { PageNavigator } from '#core/navigation/page-navigator';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { applyDiscounts } from '#domain/pricing/discounts';
import { Money } from '#domain/pricing/money';
import { calculatorLink } from '#domain/units/unit-links';
import { ShownUnit } from '../shown-unit';

/** The unit's prices, also after the default discounts, and a link to the calculator. */
@Component({
  selector: 'app-price-card',
  imports: [TranslatePipe],
  templateUrl: './price-card.component.html',
  styleUrl: './price-card.component.scss',
  host: { class: 'nv-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PriceCardComponent {
  private readonly globals = inject(GlobalService);
  private readonly navigator = inject(PageNavigator);
  private readonly translation = inject(TranslationService);
  private readonly texts = inject(OrganisationTexts);

  protected readonly shown = inject(ShownUnit);
  protected readonly prices = computed(() =>
    this.shown.facts().priceFieldsForDisplay.filter(({ Lable }) => Lable),
  );
  protected readonly enableUnitCalculator = computed(
    () => this.globals.orgSettings.EnableUnitCalculator && !this.shown.project().isMarketplace,
  );
  /** None while no discount applies by default. */
  protected readonly discounted = computed(() => {
    const defaults = this.shown.discountList().filter(({ ApplyDefault }) => ApplyDefault);
    if (!defaults.length) return undefined;
    const { steps, netPrice } = applyDiscounts(
      this.shown.unit().DefaultDiscountPrice ?? NaN,
      defaults,
    );
    const line = this.translation.translate('mesg_DefaultDiscountText');
    return {
      newPrice: Money.of(this.shown.project(), this.texts.culture()).format(netPrice, 2),
      lines: steps.map(({ discount }) =>
        fillText(line, { discountQuantum: discount.QuantumFormated }),
      ),
    };
  });

  protected openCalculator(): void {
    void this.navigator.open(calculatorLink, this.shown.routeState);
  }
}
