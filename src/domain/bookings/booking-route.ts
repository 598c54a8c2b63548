import { ResponseCode } from '#core/constants/response-code';
import { RoutePaths } from '#core/constants/route-paths';
import { hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { BookingDetailObject } from './booking-details';

/** Where a unit or booking opens, or why it doesn't. */
export interface BookingRouteResult {
  /** The route of the form or of the view, and the booking's id; empty when there is nowhere to go. */
  routing: [] | [route: string, bookingId?: Id];
  errorMessage: string;
  /** The reply, when it was a refusal. */
  responsObj?: ServiceResponse;
  /** The unit's project; empty when the reply names no unit. */
  propertyId: Id;
  /** The reply, when there is a route. The form is opened with it. */
  found?: BookingDetailObject;
}

/** Evaluates the reply to a look-up. One by a booking's id leads to its form, one by a unit to the booking's view. */
export function bookingRoute(
  reply: BookingDetailObject | undefined,
  bookingId?: Id | null,
): BookingRouteResult {
  const none: BookingRouteResult = { routing: [], errorMessage: '', propertyId: '' };
  if (hasCode(reply, ResponseCode.FAIL, ResponseCode.UNIT_NOT_AVAILABLE_FOR_BOOKING))
    return { ...none, errorMessage: reply.Message ?? '', responsObj: reply };
  if (!reply?.UnitDetail)
    return { ...none, errorMessage: 'Booking and Unit information not found' };

  const unit = { ...none, propertyId: reply.UnitDetail.PropertyId ?? '' };
  const id = reply.BookingDetails?.Id;
  if (id) {
    const route = bookingId ? RoutePaths.BOOKING_DETAIL : RoutePaths.BOOKING_DETAIL_VIEW;
    return { ...unit, routing: [route, id], found: reply };
  }
  return bookingId
    ? { ...unit, errorMessage: 'Booking not found' }
    : { ...unit, routing: [RoutePaths.BOOKING_DETAIL], found: reply };
}
