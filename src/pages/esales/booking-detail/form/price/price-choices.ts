import { UnitFieldKind } from '#core/constants/unit-codes';
import { sameId } from '#core/functions/ids';
import type { FieldOption } from '#core/models/field-setting';
import type { BookingDetails, UnitDetailField } from '#domain/bookings/booking-details';
import { type DiscountItem, distinctDiscounts } from '#domain/pricing/discounts';
import type { ChosenDiscount } from './price-sums';

/** An entry of the unit price picker. */
export interface PriceOption extends FieldOption {
  amount: number;
  /** The number by which the service knows the price. */
  order?: number;
}

/** The prices among a unit's fields. */
export function priceOptions(fields: readonly UnitDetailField[] | null | undefined): PriceOption[] {
  return (fields ?? [])
    .filter(({ FieldType }) => sameId(FieldType, UnitFieldKind.PRICE))
    .map(({ FieldName, Label, Value, Value2, Order }) => ({
      Value: FieldName,
      Label: `${Value ?? ''} (${Label ?? ''})`,
      amount: Number(Value2) || 0,
      order: Order,
    }));
}

/** The one price of a stored booking. */
export function storedPriceOption(booking: BookingDetails): PriceOption {
  const amount = Number(booking.OriginalUnitPrice) || 0;
  const Label = `${booking.OriginalUnitPriceFormat ?? ''} ${booking.PriceUsed ?? ''}`.trim();
  return { Value: amount, Label, amount };
}

/** A unit's discounts under names such as "Early buyer (3%)". */
export function offeredDiscounts(
  discounts: readonly DiscountItem[] | null | undefined,
): ChosenDiscount[] {
  return distinctDiscounts(discounts ?? []).map((discount) => {
    const { Title, Quantum, QuantumFormated } = discount;
    return { discount, name: Number(Quantum) ? `${Title} (${QuantumFormated})` : Title };
  });
}

/** A booking's discounts. One that is still offered counts as it is offered now. */
export function storedDiscounts(
  booking: BookingDetails,
  offered: readonly ChosenDiscount[],
): ChosenDiscount[] {
  return distinctDiscounts(booking.Discounts ?? []).map((stored) => ({
    discount: offered.find(({ discount }) => sameId(discount.Id, stored.Id))?.discount ?? stored,
    name: stored.Title,
  }));
}

/** Whether a list contains this discount. */
export function includesDiscount(
  list: readonly ChosenDiscount[],
  { discount }: ChosenDiscount,
): boolean {
  return list.some((entry) => sameId(entry.discount.Id, discount.Id));
}
