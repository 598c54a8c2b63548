import { computed, signal, type WritableSignal } from '@angular/core';
import { roundTo } from '#core/functions/amounts';
import { sameId } from '#core/functions/ids';
import { applyDiscounts, type DiscountItem, distinctDiscounts } from '#domain/pricing/discounts';
import type { TransactionPriceOption } from '../project-terms';

/** A chosen discount with its amount. */
export interface DiscountRow {
  discount: DiscountItem;
  amount: number;
}

interface Choice {
  /** The index of the price among the offered ones. */
  priceIndex: number;
  discounts: readonly DiscountItem[];
  /** A total that the user typed, and the rows as they were then. */
  typed?: { total: number; rows: readonly DiscountRow[] };
}

/** The price and the discounts that the user has chosen, and the net price. Nothing is rounded. */
export class Transaction {
  /** The discounts to choose from. */
  readonly discounts: readonly DiscountItem[];
  private readonly chosen: WritableSignal<Choice>;

  /** A new record at each change that the user makes. */
  readonly choice = () => this.chosen();
  readonly listPrice = computed(() => this.prices[this.chosen().priceIndex]?.value ?? 0);
  /** In the order of the choices. */
  readonly rows = computed((): readonly DiscountRow[] => {
    const { discounts, typed } = this.chosen();
    if (typed) return typed.rows;
    const { steps } = applyDiscounts(this.listPrice(), discounts);
    return discounts.flatMap((chosen) => steps.filter(({ discount }) => discount === chosen));
  });
  private readonly listed = computed(() => this.rows().reduce((sum, row) => sum + row.amount, 0));
  readonly totalDiscount = computed(() => this.chosen().typed?.total ?? this.listed());
  /** The part of a typed total beyond the rows; negative when it is less than they are. */
  readonly extraDiscount = computed(() => this.totalDiscount() - this.listed());
  readonly netPrice = computed(() => this.listPrice() - this.totalDiscount());

  constructor(
    readonly prices: readonly TransactionPriceOption[],
    discounts: readonly DiscountItem[],
  ) {
    // A unit may apply by default what its project only offers.
    this.discounts = distinctDiscounts(discounts).map(
      (first) =>
        discounts.find(({ Id, ApplyDefault }) => ApplyDefault && sameId(Id, first.Id)) ?? first,
    );
    this.chosen = signal(this.defaults());
  }

  /** A typed total stays in force. */
  pickPrice(priceIndex: number): void {
    this.chosen.update((choice) => ({ ...choice, priceIndex }));
  }

  /** Drops a typed total. */
  chooseDiscounts(discounts: readonly DiscountItem[]): void {
    this.chosen.update(({ priceIndex }) => ({ priceIndex, discounts }));
  }

  /** Replaces the discounts' sum with a total. 0, or that sum itself, restores the computed discounts. */
  typeTotal(total: number): void {
    const differs = total !== 0 && roundTo(total - this.listed()) !== 0;
    const typed = differs ? { total, rows: this.rows() } : undefined;
    this.chosen.update((choice) => ({ ...choice, typed }));
  }

  /** Goes back to the first price and the default discounts. */
  reset(): void {
    this.chosen.set(this.defaults());
  }

  private defaults(): Choice {
    return { priceIndex: 0, discounts: this.discounts.filter(({ ApplyDefault }) => ApplyDefault) };
  }
}
