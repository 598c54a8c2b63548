import type { Translate } from '#core/models/translate';
import type { SumLine } from '#domain/booking-ui/sum-lines/sum-lines.component';
import type { BookingPrice } from '../../form/price/booking-price';

/** The lines that lead from the unit's price to the total; none while the two are equal. */
export function breakdownLines(price: BookingPrice, translate: Translate): SumLine[] {
  const { money, addonTerm } = price;
  const { lines, extra } = price.discounts.sums();
  // A discount below 0 adds to the price, and has no sign.
  const reduction = (amount: number) =>
    amount < 0 ? money.format(-amount, 2) : `- ${money.format(amount, 2)}`;

  const discounts = lines.map(({ name, amount }, index) => ({
    label: `${translate('lbl_Discount')}${index + 1} - ${name}:`,
    value: reduction(amount),
  }));
  const others = extra
    ? [{ label: `${translate('lbl_DiscountOthers')}:`, value: reduction(extra) }]
    : [];
  const addons = price.addons.lines().map(({ AddOnName, AddonPrice }, index) => ({
    label: `${addonTerm} ${index + 1} - ${AddOnName}:`,
    value: money.format(AddonPrice, 2) || (AddOnName && '-'),
  }));

  const changes = [...discounts, ...others, ...addons];
  const unitPrice = {
    label: `${translate('lbl_UnitPrice')}:`,
    value: money.formatWhole(price.SelectedTransactionPrice()),
  };
  return changes.length ? [unitPrice, ...changes] : [];
}
