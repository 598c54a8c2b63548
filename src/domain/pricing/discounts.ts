import type { Id } from '#core/models/id';

/** A price reduction that a project, a unit or a booking offers. */
export interface DiscountItem {
  Id: Id;
  Title: string;
  /** An amount or a percentage, as `Type` says. */
  Quantum: number;
  /** The same, ready to show. */
  QuantumFormated: string;
  /** 0 for an amount, anything else for a percentage. */
  Type: number;
  /** It applies unless the user takes it off. */
  ApplyDefault?: boolean;
  /** It applies to what the discounts before it have left, not to the full price. */
  InChain?: boolean;
  ChainOrder?: number;
  /** Ready to show; may be empty. */
  ExpiryDate?: string;
}

/** A price after its discounts. Nothing is rounded, and the net price may fall below 0. */
export interface DiscountedPrice {
  /** Each discount with its amount and the price that it was taken of, in the order in which they were applied. */
  steps: { discount: DiscountItem; amount: number; base: number }[];
  total: number;
  netPrice: number;
}

/**
 * Takes discounts off a price: first the independent ones, each of the full price, then the chained ones by their
 * order, each of what is left. An id counts once in each of the two groups.
 */
export function applyDiscounts(price: number, discounts: readonly DiscountItem[]): DiscountedPrice {
  const independent = distinctDiscounts(discounts.filter(({ InChain }) => !InChain));
  const chained = distinctDiscounts(discounts.filter(({ InChain }) => InChain)).sort(
    (a, b) => (a.ChainOrder ?? 0) - (b.ChainOrder ?? 0),
  );
  const result: DiscountedPrice = { steps: [], total: 0, netPrice: price };
  for (const discount of [...independent, ...chained]) {
    const base = discount.InChain ? result.netPrice : price;
    const amount = amountOf(discount, base);
    result.steps.push({ discount, amount, base });
    result.total += amount;
    result.netPrice -= amount;
  }
  return result;
}

/** The first discount of each id. */
export function distinctDiscounts(discounts: readonly DiscountItem[]): DiscountItem[] {
  const ids = discounts.map(({ Id }) => String(Id));
  return discounts.filter(({ Id }, index) => ids.indexOf(String(Id)) === index);
}

function amountOf({ Type, Quantum }: DiscountItem, price: number): number {
  return Number(Type) === 0 ? Number(Quantum) : (price * Quantum) / 100;
}
