import { applyDiscounts, type DiscountItem } from '#domain/pricing/discounts';
import { shownDifference } from '#domain/pricing/money';

/** A discount on the booking, under the name that the breakdown gives it. */
export interface ChosenDiscount {
  discount: DiscountItem;
  name: string;
}

/** A chosen discount with its amount. */
export interface DiscountLine extends ChosenDiscount {
  amount: number;
  /** The price that it was taken of. */
  base: number;
}

/** A discount total that was typed or stored, with the lines as they were then. */
export interface TypedDiscount {
  total: number;
  lines: readonly DiscountLine[];
}

/** The total of the discounts. Nothing is rounded, and nothing is capped. */
export interface DiscountSums {
  /** In the order of the choice, which is not the order in which they are applied. */
  lines: readonly DiscountLine[];
  /** The part of a typed total beyond the lines; below 0 when it is less than they are. */
  extra: number;
  total: number;
}

/** Works out the discounts on a price. Under a typed total the lines keep their amounts. */
export function discountSums(
  unitPrice: number,
  discounts: readonly ChosenDiscount[],
  typed?: TypedDiscount,
): DiscountSums {
  if (typed) return { ...typed, extra: typed.total - sumOf(typed.lines) };
  const { steps, total } = applyDiscounts(
    unitPrice,
    discounts.map(({ discount }) => discount),
  );
  const lines = discounts.flatMap((chosen) => {
    const step = steps.find(({ discount }) => discount === chosen.discount);
    return step ? { ...chosen, ...step } : [];
  });
  return { lines, extra: 0, total };
}

/** A total in place of these lines' sum; none for 0 and for that sum itself, so that the lines count again. */
export function typedDiscount(
  total: number,
  lines: readonly DiscountLine[],
): TypedDiscount | undefined {
  return total !== 0 && shownDifference(total, sumOf(lines)) !== 0 ? { total, lines } : undefined;
}

function sumOf(lines: readonly DiscountLine[]): number {
  return lines.reduce((sum, { amount }) => sum + amount, 0);
}
