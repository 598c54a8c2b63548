import { computed, signal } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { DiscountOption } from '#domain/booking-ui/discount/booking-discount.component';
import type { BookingDetails } from '#domain/bookings/booking-details';
import type { DiscountItem } from '#domain/pricing/discounts';
import { includesDiscount, offeredDiscounts, storedDiscounts } from './price-choices';
import { type ChosenDiscount, discountSums, type TypedDiscount, typedDiscount } from './price-sums';

/** The discounts of the booking in the form: those on offer, those chosen, and a typed total. */
export class BookingDiscounts {
  private readonly available = signal<readonly ChosenDiscount[]>([]);
  private readonly chosen = signal<readonly ChosenDiscount[]>([]);
  private readonly typed = signal<TypedDiscount | undefined>(undefined);
  private readonly isOpen = signal(false);

  /** The discount section is open. */
  readonly isDiscountApplied = this.isOpen.asReadonly();
  /** The entries of the section's list. */
  readonly DiscountDDLOptions = computed(() =>
    this.available().map((entry): DiscountOption => ({
      id: entry.discount.Id,
      name: entry.name,
      selected: includesDiscount(this.chosen(), entry),
    })),
  );
  /** The total of the discounts. */
  readonly sums = computed(() => discountSums(this.unitPrice(), this.chosen(), this.typed()));

  /** `onChange` is called after each change that the user makes. */
  constructor(
    private readonly unitPrice: () => number,
    private readonly onChange: () => void,
  ) {}

  /** Starts a new booking with the discounts that apply by default. */
  start(onOffer: readonly DiscountItem[]): void {
    this.available.set(offeredDiscounts(onOffer));
    this.choose(this.available().filter(({ discount }) => discount.ApplyDefault));
    this.isOpen.set(this.chosen().length > 0);
  }

  /** Takes a stored booking's discounts, also those that are no longer on offer. Its total counts as typed. */
  fill(onOffer: readonly DiscountItem[], booking: BookingDetails): void {
    const offered = offeredDiscounts(onOffer);
    const stored = storedDiscounts(booking, offered);
    const total = Number(booking.Discount) || 0;
    this.available.set([...offered, ...stored.filter((one) => !includesDiscount(offered, one))]);
    this.choose(stored);
    this.typed.set(typedDiscount(total, this.sums().lines));
    this.isOpen.set(stored.length > 0 || total !== 0);
  }

  /** Opens the section. */
  onShowDiscount(): void {
    this.isOpen.set(true);
  }

  /** Closes the section and drops all discounts. */
  onHideDiscount(): void {
    this.isOpen.set(false);
    this.choose([]);
    this.onChange();
  }

  /** Takes a new choice of discounts, which drops a typed total. */
  onDiscountSelect(options: readonly DiscountOption[]): void {
    const before = this.chosen();
    const after = this.available().filter(({ discount }) =>
      options.some(({ id, selected }) => selected && sameId(id, discount.Id)),
    );
    // The list also reports what it starts with.
    if (after.length === before.length && after.every((one) => includesDiscount(before, one)))
      return;
    this.choose(after);
    this.onChange();
  }

  /** Takes a typed total. */
  onDiscountAmoutChange(total: number): void {
    this.typed.set(typedDiscount(total, this.sums().lines));
    this.onChange();
  }

  private choose(discounts: readonly ChosenDiscount[]): void {
    this.chosen.set(discounts);
    this.typed.set(undefined);
  }
}
