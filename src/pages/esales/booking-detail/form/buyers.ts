import { computed, signal } from '@angular/core';
import type { FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { Buyer, leadRecord } from '#domain/booking-ui/input/buyer';
import type { BookFormConfig } from '#domain/bookings/book-form-config';
import type { BookingBuyer } from '#domain/bookings/booking-details';
import type { SentBuyer } from '#domain/bookings/booking-info';
import type { ProspectValue } from '#domain/bookings/booking-requests';
import { usableBuyerFields } from '#domain/bookings/field-rows';
import { isOn } from '#domain/documents/slots';

const MOST_BUYERS = 3;
const FIRST_BUYER_ONLY: readonly string[] = ['B1F0', 'B1T0'];

/** The element id of the buyer at an index. */
export const buyerElementId = (index: number): string => `frmBookingBuyer${index + 1}`;

/** The one to three buyers of a booking. */
export class BookingBuyers {
  private readonly isFromBallot = signal(false);
  private readonly firstFields = computed(() =>
    usableBuyerFields(this.config?.BuyerFields).map((field) =>
      this.isLocked(field) ? { ...field, ReadOnly: true } : field,
    ),
  );
  private readonly furtherFields = computed(() =>
    this.firstFields().filter(({ FieldName }) => !FIRST_BUYER_ONLY.includes(FieldName)),
  );
  private readonly buyers = signal<readonly Buyer[]>([this.newBuyer(0)]);

  readonly list = this.buyers.asReadonly();
  /** Whether the user may add one more. */
  readonly canAdd = computed(() => {
    const denyAddBuyer = this.isFromBallot() && isOn(this.config?.DenyAddBuyerFromBallot);
    return !denyAddBuyer && this.buyers().length < MOST_BUYERS;
  });

  constructor(
    private readonly config: BookFormConfig['BookingConfig'],
    private readonly callingCodes: readonly string[],
  ) {}

  add(): void {
    if (this.canAdd()) this.buyers.update((buyers) => [...buyers, this.newBuyer(buyers.length)]);
  }

  /** Removes the second or third buyer; a later one moves up. */
  remove(buyer: Buyer): void {
    this.buyers.update((buyers) => buyers.filter((other) => other !== buyer));
  }

  /** Replaces all buyers with those of a stored booking. */
  fill(stored: readonly BookingBuyer[] | null | undefined): void {
    this.replace(stored, (buyer, values) => buyer.fill(values, this.callingCodes));
  }

  /** Replaces all buyers with those of a ballot. They all carry its one lead id. */
  takeBallot(leadId: Id, lists: readonly (ProspectValue[] | null)[] | null | undefined): void {
    this.replace(lists, (buyer, entries) =>
      buyer.takeLead(leadRecord(leadId, entries ?? []), this.callingCodes),
    );
  }

  /** Applies the project's restrictions for buyers from a ballot. They stay. */
  restrictToBallot(): void {
    this.isFromBallot.set(true);
  }

  /** The buyers as a request carries them; none where the project has no buyer fields. */
  requestValues(): { Buyers?: SentBuyer[] } {
    if (!this.buyers()[0]?.hasFields()) return {};
    const Buyers = this.buyers().map((buyer) => ({
      ...buyer.requestValues(),
      ...(buyer.id && { Id: buyer.id }),
    }));
    return { Buyers };
  }

  private replace<T>(
    sources: readonly T[] | null | undefined,
    fill: (buyer: Buyer, source: T) => void,
  ): void {
    const buyers = (sources ?? []).slice(0, MOST_BUYERS).map((source, index) => {
      const buyer = this.newBuyer(index);
      fill(buyer, source);
      return buyer;
    });
    this.buyers.set(buyers.length ? buyers : [this.newBuyer(0)]);
  }

  private newBuyer(index: number): Buyer {
    return new Buyer(index ? this.furtherFields : this.firstFields);
  }

  private isLocked({ FieldName }: FieldSetting): boolean {
    const { DenyEditBuyerFromBallot, ProspectConfingFields } = this.config ?? {};
    return (
      this.isFromBallot() &&
      isOn(DenyEditBuyerFromBallot) &&
      !!ProspectConfingFields?.includes(FieldName)
    );
  }
}
