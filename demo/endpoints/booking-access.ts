import type { Call, Reply } from '../contract/endpoint';
import { type Kind, nullable, optional, text } from '../contract/kinds';
import type { Booking } from '../records/booking';
import { refuse } from './account-rules';

/** An empty value may be sent as null, as "" or not at all. */
export const maybe = <T>(kind: Kind<T>) => optional(nullable(kind));
export const maybeText = maybe(text);

/** The booking with this id, or the refusal for one that is unknown or cancelled. */
export function withLiveBooking(
  id: string | null | undefined,
  { world, session }: Call,
  answer: (booking: Booking) => Reply,
): Reply {
  const booking = world.bookings.find(id ?? '', session);
  if (!booking) return refuse('This booking is not there any more.');
  if (booking.cancelled) return refuse(`The booking of ${booking.unit.name} is cancelled.`);
  return answer(booking);
}

/** The answer of an endpoint about the booking that its `BookingId` names. It is for staff only. */
export const aboutBooking =
  <Body extends { BookingId?: string | null }>(
    answer: (booking: Booking, body: Body, call: Call) => Reply,
  ) =>
  (body: Body, call: Call): Reply =>
    call.session.prospect
      ? refuse('Please ask our sales team.')
      : withLiveBooking(body.BookingId, call, (booking) => answer(booking, body, call));
