import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { BookingDetails } from '#domain/bookings/booking-details';
import type { BookingInfo } from '#domain/bookings/booking-info';

const textOf = (value: unknown) => (value as Id | null | undefined)?.toString().trim() ?? '';

/** Whether a stored booking is one that was sent: it has the same id, or the same representative and first buyer. */
export function isSentBooking(stored: BookingDetails, sent: BookingInfo): boolean {
  if (sent.BookingId) return sameId(stored.Id, sent.BookingId);
  return (
    textOf(stored.SalesRepId) === textOf(sent.SalesRep) &&
    textOf(stored.Buyers?.[0]?.['Name']) === textOf(sent.Buyers?.[0]?.['Name'])
  );
}
