import { BookingAction, BookingRequestStatus } from '#core/constants/booking-codes';
import type { FormValues } from '#core/models/field-setting';
import type { FieldSection } from '#domain/booking-ui/input/field-section';
import type { BookingDetailObject } from '#domain/bookings/booking-details';
import type { BookingInfo, PriceCheck, SentBuyer } from '#domain/bookings/booking-info';
import { BookingForm } from './booking-form';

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

/** A booking's values in parts that only make sense as a whole. Each other field is a part by itself, by its name. */
export interface BookingParts extends FormValues {
  price: ReturnType<BookingForm['price']['requestValues']>;
  deposits: ReturnType<BookingForm['deposits']['requestValues']>;
  sellers: ReturnType<BookingForm['sellers']['requestValues']>;
  Buyers?: SentBuyer[];
}

/** The booking as a button sends it: with the values of the form, or with the given ones. */
export function prepareParameter(
  form: BookingForm,
  action: BookingAction,
  { price, deposits, sellers, ...fields } = enteredParts(form),
): BookingInfo {
  const status = requestedStatus(form, action);
  const IsOnlineSendEmailRequest = form.deposits.single?.onlineDepositMode() === 'sendemail';
  const info: BookingInfo = {
    ActionCode: action,
    ...(form.isNew
      ? {
          StatusRequest: status,
          ReferenceId: form.referenceId ?? undefined,
          ...form.price.chosenPrice(),
        }
      : { Status: status, BookingId: form.bookingData()?.Id }),
    ...unitOf(form),
    ...price,
    ...deposits,
    ...(deposits.IsDepositOnline && { IsOnlineSendEmailRequest }),
    ...sellers,
    ...fields,
  };
  // Copies, since the given parts are compared with what is stored later.
  const Buyers = info.Buyers?.map((buyer, place) => ({ ...buyer, Index: place + 1 }));
  const Deposits = info.Deposits?.map((deposit, place) => ({ ...deposit, OrderNo: place + 1 }));
  return { ...info, ...(Buyers && { Buyers }), ...(Deposits && { Deposits }) };
}

/** The price that the user has seen, for the check before a new booking. */
export function prepareParamToValidateBooking(form: BookingForm): PriceCheck {
  const { Price, Discount } = form.price.requestValues();
  return { ...unitOf(form), Price, Discount, ...form.price.chosenPrice() };
}

/** The values as they would arrive now, to be compared later. Of a proof only the id: the rest changes by itself. */
export function snapshotOf(form: BookingForm): BookingParts {
  const text = JSON.stringify(enteredParts(form), (name, value: unknown) =>
    ['IsTempFile', 'DocumentUploadTime'].includes(name) ? undefined : value,
  );
  return JSON.parse(text) as BookingParts;
}

/** The form of a stored booking as it opens, before anything is typed. */
export function untouchedForm({ source }: BookingForm, details: BookingDetailObject): BookingForm {
  const form = new BookingForm({ ...source, mode: 'edit', details });
  form.setupEditForm(details);
  return form;
}

/** Of two fields with the same name, the later one counts. */
function enteredParts(form: BookingForm): BookingParts {
  return {
    price: form.price.requestValues(),
    deposits: form.deposits.requestValues(),
    sellers: form.sellers.requestValues(),
    ...form.dates.requestValues(),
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
