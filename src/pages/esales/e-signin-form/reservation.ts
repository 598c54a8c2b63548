import { BookingAction, BookingRequestStatus } from '#core/constants/booking-codes';
import { formatDateAs } from '#core/functions/dates';
import type { Id } from '#core/models/id';
import type { BookingInfo } from '#domain/bookings/booking-info';
import type { UnitRecord } from '#domain/units/records/unit-record';
import type { ESignInInfo } from './e-signin.service';

/** The number behind a unit's field, or else its text. */
export function getFieldValue({ Fields }: UnitRecord, name: string): number | string | undefined {
  const field = Fields?.find(({ FieldName }) => FieldName === name);
  return field?.Value2 || field?.Value || undefined;
}

/** The booking by which a visitor reserves a unit as its only buyer. */
export function reservationOf(
  unit: UnitRecord,
  projectId: Id,
  visitor: ESignInInfo,
  now = new Date(),
): BookingInfo {
  const price = getFieldValue(unit, 'formatPrice') || getFieldValue(unit, 'formatListPrice');
  return {
    ActionCode: BookingAction.RESERVE,
    PropertyId: projectId,
    Unitid: unit.Id,
    // A price that the unit has only as a text is sent unchanged, for the service to check.
    Price: price as number,
    Discount: 0,
    StatusRequest: BookingRequestStatus.RESERVED,
    BookingDate: formatDateAs(now, "yyyy-M-d'T'HH:mm:ss"),
    IsDepositOnline: 0,
    Buyers: [{ ...visitor, Index: 1, LastName: visitor['LastName'] || visitor['Name'] }],
  };
}
