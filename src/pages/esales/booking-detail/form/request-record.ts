import { BookingAction, BookingRequestStatus } from '#core/constants/booking-codes';
import type { FormValues } from '#core/models/field-setting';
import type { FieldSection } from '#domain/booking-ui/input/field-section';
import type { BookingDetailObject, BookingDetails } from '#domain/bookings/booking-details';
import type { BookingInfo, PriceCheck } from '#domain/bookings/booking-info';
import { BookingForm } from './booking-form';
import { MOST_BUYERS } from './buyers';
import { latestChange, mergeChanges } from './merged-changes';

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

/** What the user has entered. The figures of the price belong together; the other values are independent. */
export interface EnteredValues {
  price: ReturnType<BookingForm['price']['requestValues']>;
  deposits: ReturnType<BookingForm['deposits']['requestValues']>;
  others: FormValues;
}

/** The booking as a button sends it. */
export function prepareParameter(
  form: BookingForm,
  action: BookingAction,
  { price, deposits, others } = enteredValues(form),
): BookingInfo {
  const status = requestedStatus(form, action);
  const info: BookingInfo = {
    ActionCode: action,
    ...(form.isNew
      ? { StatusRequest: status, ReferenceId: form.referenceId ?? undefined }
      : { Status: status, BookingId: form.bookingData()?.Id }),
    ...unitOf(form),
    ...price,
    ...deposits,
    ...others,
  };
  info.Buyers?.forEach((buyer, place) => (buyer.Index = place + 1));
  info.Deposits?.forEach((deposit, place) => (deposit.OrderNo = place + 1));
  return info;
}

/** What the booking would have too many of, with what others have added, and how many it may have; else undefined. */
export function excessOf(
  { Buyers = [], Deposits = [] }: BookingInfo,
  { source, deposits }: BookingForm,
  stored: BookingDetails,
): { name: string; limit: number } | undefined {
  if (Buyers.length > MOST_BUYERS)
    return { name: source.translate('lbl_Buyer'), limit: MOST_BUYERS };
  const limit = deposits.partial?.most ?? 0;
  // The stored booking may have more already; that is no reason against other changes.
  const isTooMuch = Deposits.length > Math.max(limit, stored.Payments?.length ?? 0);
  return isTooMuch ? { name: deposits.term, limit } : undefined;
}

/** The price that the user has seen, for the check before a new booking. */
export function prepareParamToValidateBooking(form: BookingForm): PriceCheck {
  return { ...unitOf(form), ...form.price.priceCheckValues() };
}

/** The values as they would arrive now, to be compared later. */
export function snapshotOf(form: BookingForm): EnteredValues {
  return JSON.parse(JSON.stringify(enteredValues(form))) as EnteredValues;
}

/** The values of a stored booking as an untouched form would send them. */
function storedValues({ source }: BookingForm, details: BookingDetailObject): EnteredValues {
  const form = new BookingForm({ ...source, details });
  form.setupEditForm(details);
  return snapshotOf(form);
}

/** What the user has entered since the form showed `shown`, with what others have saved between two look-ups. */
export function mergedValues(
  form: BookingForm,
  shown: EnteredValues,
  before: BookingDetailObject,
  now: BookingDetailObject,
): EnteredValues {
  const entered = snapshotOf(form);
  const stored = { before: storedValues(form, before), now: storedValues(form, now) };
  const merge = (name: keyof EnteredValues, join: typeof mergeChanges) =>
    join(
      { entered: entered[name], shown: shown[name] },
      { before: stored.before[name], now: stored.now[name] },
    );
  return {
    price: merge('price', latestChange) as EnteredValues['price'],
    deposits: merge('deposits', mergeChanges) as EnteredValues['deposits'],
    others: merge('others', mergeChanges) as EnteredValues['others'],
  };
}

/** Of two values with the same name, the later one counts. */
function enteredValues(form: BookingForm): EnteredValues {
  return {
    price: form.price.requestValues(),
    deposits: form.deposits.requestValues(),
    others: {
      ...form.dates.requestValues(),
      ...form.sellers.requestValues(),
      ...valuesOf(form.sections.ofSummary),
      ...form.buyers.requestValues(),
      ...valuesOf(form.sections.ofBuyers),
      ...form.ballot.requestValues(),
    },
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
