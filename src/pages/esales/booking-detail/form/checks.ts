import type { BookingAction } from '#core/constants/booking-codes';
import { CustomFieldType } from '#core/constants/form-codes';
import { isFilled, isRequired, isWholePhone } from '#core/functions/custom-form/field-values';
import { isUnreadable } from '#core/functions/dates';
import { phoneText } from '#core/functions/phone';
import { isEmail, isPhone } from '#core/functions/validation';
import type { FieldSetting } from '#core/models/field-setting';
import type { FieldPart } from '#domain/booking-ui/input/field-section';
import type { BookingForm } from './booking-form';
import { buyerElementId } from './buyers';
import type { ConfiguredSection } from './configured-sections';
import type { FormFault } from './form-fault';

const DETAILS_MISSING = 'txt_EnterRequiredDetails';

/** Runs every rule and marks every failing field. Returns the faults in the order in which they are reported. */
export function checkForm(form: BookingForm, action: BookingAction): FormFault[] {
  return [...validateSummaryForm(form, action), ...validateBuyers(form)];
}

function validateSummaryForm(form: BookingForm, action: BookingAction): FormFault[] {
  return [
    ...form.price.check(),
    ...checkDates(form),
    ...checkSalesReps(form),
    ...form.deposits.check(action),
    ...form.sections.ofSummary.flatMap((section) => validateCustomForm(form, section)),
    ...checkBallot(form),
  ];
}

function validateBuyers(form: BookingForm): FormFault[] {
  const ofBuyers = form.buyers
    .list()
    .flatMap((buyer, index) =>
      buyer
        .shownParts()
        .flatMap((part) => fault(form, checkBuyerPart(part), buyerElementId(index))),
    );
  return [
    ...ofBuyers,
    ...form.sections.ofBuyers.flatMap((section) => validateCustomForm(form, section)),
  ];
}

/** The booking date is reported first, although the reserve date is above it. */
function checkDates(form: BookingForm): FormFault[] {
  const missing = form.dates.markMissing();
  const booked = missing.find(({ name }) => name === 'BookingDate');
  return [
    ...(booked ? fault(form, 'mesg_InvalidBookingDate', booked.elementId) : []),
    ...missing.flatMap((date) =>
      date === booked ? [] : fault(form, 'mesg_ValidDate', date.elementId),
    ),
  ];
}

function checkSalesReps(form: BookingForm): FormFault[] {
  form.sellers.isMarked.set(true);
  return fault(form, form.sellers.faultKey(), 'bookingSaleRep');
}

function checkBallot(form: BookingForm): FormFault[] {
  const isMissing = form.showsBallot && !form.ballot.chosen.BallotDetailId;
  return isMissing ? fault(form, 'msg_BallotRequireInBookingForm', 'divBoookingBallotSection') : [];
}

function validateCustomForm(form: BookingForm, section: ConfiguredSection): FormFault[] {
  const { translate } = form.source;
  return section.shownParts().flatMap((part) => {
    const { valid, message } = part.record.check(
      part.fields(),
      translate(DETAILS_MISSING),
      translate,
    );
    return valid ? [] : [{ message, elementId: section.ids[part === section.optional ? 1 : 0] }];
  });
}

/** Marks a buyer's failing fields, and returns the key of the message about the first. */
function checkBuyerPart({ fields, record }: FieldPart): string | undefined {
  const keyOf = (field: FieldSetting) => buyerFieldFault(field, record.get(field.FieldName));
  const failing = fields().filter(keyOf);
  record.clearMarks();
  record.mark(...failing.map(({ FieldName }) => FieldName));
  return failing[0] && keyOf(failing[0]);
}

/** Unlike in the other sections, a compulsory choice may be left empty: its empty record counts as a value. */
function buyerFieldFault(field: FieldSetting, value: unknown): string | undefined {
  if (!isFilled(value)) return isRequired(field) ? DETAILS_MISSING : undefined;
  if (isUnreadable(value)) return 'mesg_ValidDate';
  if (field.Type === CustomFieldType.Email && !isEmail(value as string)) return 'txt_ErrValidEmail';
  if (field.Type !== CustomFieldType.Phonefield) return undefined;
  const isValid = isWholePhone(value) ? isPhone(phoneText(value)) : !isRequired(field);
  return isValid ? undefined : 'txt_ErrValidPhone';
}

/** The fault with this message key; none without a key. */
function fault({ source }: BookingForm, key: string | undefined, elementId: string): FormFault[] {
  return key ? [{ message: source.translate(key), elementId }] : [];
}
