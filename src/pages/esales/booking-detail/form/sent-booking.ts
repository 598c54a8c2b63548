import { sameId } from '#core/functions/ids';
import { sameMeaning } from '#core/functions/same-data';
import type { BookingDetails } from '#domain/bookings/booking-details';
import type { BookingInfo } from '#domain/bookings/booking-info';

/** Whether a stored booking is one that was sent: it has the same id, or the same representative and first buyer. */
export function isSentBooking(stored: BookingDetails, sent: BookingInfo): boolean {
  if (sent.BookingId) return sameId(stored.Id, sent.BookingId);
  return (
    sameMeaning(stored.SalesRepId, sent.SalesRep) &&
    sameMeaning(stored.Buyers?.[0]?.['Name'], sent.Buyers?.[0]?.['Name'])
  );
}
