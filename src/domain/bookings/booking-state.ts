import type { BookingDetails } from './booking-details';

/** What the user decides on with a step such as "Mark sold": the booking's status, its pending request and its price. */
export function bookingState(booking?: BookingDetails | null): unknown[] {
  return [booking?.Status, booking?.SubStatus, booking?.TransactionPrice];
}
