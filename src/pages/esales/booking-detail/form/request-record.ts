import { BookingAction, BookingRequestStatus } from '#core/constants/booking-codes';
import type { FormValues } from '#core/models/field-setting';
import type { FieldSection } from '#domain/booking-ui/input/field-section';
import type { BookingInfo, PriceCheck } from '#domain/bookings/booking-info';
import type { BookingForm } from './booking-form';

const statusOfAction: Partial<Record<BookingAction, BookingRequestStatus>> = {
  [BookingAction.REQRESERVE]: BookingRequestStatus.PRE_RESERVED,
  [BookingAction.RESERVE]: BookingRequestStatus.RESERVED,
  [BookingAction.REQSOLD]: BookingRequestStatus.REQUEST_SOLD,
  [BookingAction.SOLD]: BookingRequestStatus.SOLD,
  [BookingAction.REQSPASIGN]: BookingRequestStatus.SPA_SIGN,
  [BookingAction.SPASIGN]: BookingRequestStatus.SPA_SIGN,
  [BookingAction.REQSPASTAMP]: BookingRequestStatus.SPA_STAMP,
  [BookingAction.SPASTAMP]: BookingRequestStatus.SPA_STAMP,
};

/** The status that a button asks for; "UPDATE" keeps the stored one. None for a button that the form can't send. */
export function requestedStatus(form: BookingForm, action: BookingAction): number | undefined {
  if (action !== BookingAction.UPDATE) return statusOfAction[action];
  const stored = parseInt(String(form.bookingData()?.Status), 10);
  return isNaN(stored) ? undefined : stored;
}

/** The booking as a button sends it. */
export function prepareParameter(form: BookingForm, action: BookingAction): BookingInfo {
  const status = requestedStatus(form, action);
  return {
    ActionCode: action,
    ...(form.isNew
      ? { StatusRequest: status, ReferenceId: form.referenceId ?? undefined }
      : { Status: status, BookingId: form.bookingData()?.Id }),
    ...enteredValues(form),
  };
}

/** The price that the user has seen, for the check before a new booking. */
export function prepareParamToValidateBooking(form: BookingForm): PriceCheck {
  return { ...unitOf(form), ...form.price.priceCheckValues() };
}

/** A text that is the same as long as nothing in an edited booking has changed. */
export function snapshotOf(form: BookingForm): string {
  return JSON.stringify(enteredValues(form));
}

/** Of two values with the same name, the later one counts. */
function enteredValues(form: BookingForm) {
  return {
    ...unitOf(form),
    ...form.price.requestValues(),
    ...form.deposits.requestValues(),
    ...form.dates.requestValues(),
    ...form.sellers.requestValues(),
    ...valuesOf(form.sections.ofSummary),
    ...form.buyers.requestValues(),
    ...valuesOf(form.sections.ofBuyers),
    ...form.ballot.requestValues(),
  };
}

function unitOf({ source }: BookingForm): Pick<BookingInfo, 'PropertyId' | 'Unitid'> {
  return { PropertyId: source.project.Id, Unitid: source.unitId };
}

function valuesOf(sections: readonly FieldSection[]): FormValues {
  return sections.reduce<FormValues>(
    (all, section) => ({ ...all, ...section.requestValues() }),
    {},
  );
}
