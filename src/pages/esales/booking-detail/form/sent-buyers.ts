import { sameId } from '#core/functions/ids';
import { sameMeaning } from '#core/functions/same-data';
import type { Buyer } from '#domain/booking-ui/input/buyer';
import type { SentBuyer } from '#domain/bookings/booking-info';

/** The buyers of a form when they were sent. If no reply came, new ones among them may be stored, with an id. */
export interface SentBuyers {
  buyers: readonly Buyer[];
  /** What was sent of each. */
  values?: SentBuyer[];
  /** The buyers that were stored before. */
  before?: readonly SentBuyer[];
}

/**
 * Gives new buyers the ids that they got from a save without a reply: without these, the next one would make them once
 * more. A wrong id would overwrite another person, so it must be new, and its buyer stored just as this one was sent.
 */
export function takeNewIds(
  { buyers, values = [], before = [] }: SentBuyers,
  stored: readonly SentBuyer[] = [],
): void {
  const known = [...before, ...values];
  for (const { Id, ...made } of stored) {
    if (!Id || known.some((one) => sameId(one.Id, Id))) continue;
    const buyer = buyers.find(({ id }, place) => !id && sameMeaning(made, values[place]));
    if (buyer) buyer.id = Id;
  }
}
