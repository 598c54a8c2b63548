import { applyDiscounts } from '#domain/pricing/discounts';
import { shownDifference } from '#domain/pricing/money';
import type { BookingFacts } from '../shown-booking/booking-facts';
import type { SumLine } from '../sum-lines/sum-lines.component';

/** The project's own word for add-ons, else the general one. */
export function addonTerm({ settings, translate }: BookingFacts): string {
  return settings.PropertyConfig?.ManageAddonsTerm || translate('lbl_Addon');
}

/** The lines from the unit's price to the booking's; none for a booking without listed discounts. */
export function priceBreakdown(facts: BookingFacts): SumLine[] {
  const { booking, money, translate } = facts;
  if (!booking.Discounts?.length) return [];
  return [
    {
      label: `${translate('lbl_UnitPrice')}:`,
      value: money.format(booking.OriginalUnitPrice ?? 0),
    },
    ...discountLines(facts),
    ...(booking.AddonsBooked ?? []).map((addon, index) => ({
      label: `${addonTerm(facts)} ${index + 1} - ${addon.DisplayName ?? ''}:`,
      value: addon.FormatPrice ?? '',
    })),
  ];
}

/** A line for each discount in list order, and one for the part of the total that they don't explain. */
function discountLines({ booking, money, translate }: BookingFacts): SumLine[] {
  const discounts = booking.Discounts ?? [];
  const stored = Number(booking.Discount) || 0;
  // Where nothing was taken off, the discounts are only named.
  const { steps, total } = applyDiscounts(
    booking.OriginalUnitPrice ?? 0,
    stored > 0 ? discounts : [],
  );
  const deduction = (name: string, amount = 0) => ({
    label: `${name}:`,
    value: `- ${money.format(amount, 2)}`,
  });

  const lines = discounts.map((discount, index) =>
    deduction(
      `${translate('lbl_Discount')}${index + 1} - ${discount.Title}`,
      steps.find((step) => step.discount === discount)?.amount,
    ),
  );
  const rest = shownDifference(stored, total);
  return rest > 0 ? [...lines, deduction(translate('lbl_DiscountOthers'), rest)] : lines;
}
