import type { BookFormConfig } from './book-form-config';
import type { BookingDetails } from './booking-details';

/** What the user decides on with a step such as "Mark sold": the booking's status, its pending request and its price. */
export function bookingState(booking?: BookingDetails | null): unknown[] {
  return [booking?.Status, booking?.SubStatus, booking?.TransactionPrice];
}

/**
 * The payments to which proofs are uploaded. When one is removed, the service moves the values of the next ones up but
 * not their ids: a proof for an id on screen could then become that of another payment.
 */
export function paymentState(
  booking: BookingDetails | null | undefined,
  { BookingConfig }: BookFormConfig,
): unknown[] {
  const names = (BookingConfig?.BookingPaymentSetting ?? []).map(({ FieldName }) => FieldName);
  return (booking?.Payments ?? []).map((payment) => [
    payment.BookingPaymentId,
    ...names.map((name) => payment[name]),
  ]);
}
