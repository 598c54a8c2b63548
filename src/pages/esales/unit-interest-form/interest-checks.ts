import { CustomFieldType } from '#core/constants/form-codes';
import { isFilled, isRequired, isWholePhone } from '#core/functions/custom-form/field-values';
import { isUnreadable } from '#core/functions/dates';
import type { DocumentSlot } from '#core/models/document-slot';
import type { FieldSetting } from '#core/models/field-setting';
import { isBlank, looksFailing } from '#domain/booking-ui/input/entries';
import type { FieldPart } from '#domain/booking-ui/input/field-section';
import type { InterestDraft } from './interest-draft';

/** Why an interest can't be saved, with the id of the card that shows it. */
export interface InterestFault {
  /** Translated. */
  message: string;
  elementId: string;
}

/** Runs every check and marks every failing field. Returns the one fault to report. */
export function firstFault(
  draft: InterestDraft,
  cheque: DocumentSlot | undefined,
): InterestFault | undefined {
  const { fields, translate } = draft.source;
  const fault = (key: string | undefined, elementId: string) =>
    key ? { message: translate(key), elementId } : [];
  const checkFields = ({ fields, record }: FieldPart, elementId: string) => {
    const { valid, message } = record.check(
      fields(),
      translate('txt_EnterRequiredDetails'),
      translate,
    );
    return valid ? [] : { message, elementId };
  };
  const chequeNumber = { fields: () => [fields.chequeNumber ?? []].flat(), record: draft.extras };
  const lacksCheque = cheque?.Required && !cheque.DefaultDocId;
  // The user couldn't correct a field that the form doesn't show.
  const buyerParts = draft.showsBuyer ? draft.buyer.shownParts() : [];
  draft.isSalesRepMarked.set(!draft.salesRep());

  return [
    ...draft.general.parts.map((part) => checkFields(part, 'interest-general')),
    checkFields(chequeNumber, 'interest-cheque'),
    fault(lacksCheque ? 'mesg_DocumentNeedUpload' : undefined, 'interest-cheque'),
    fault(draft.salesRep() ? undefined : 'mesg_InvalidSaleRep', 'interest-sales-rep'),
    ...buyerParts.map((part) => fault(checkBuyer(part), 'interest-buyer')),
  ].flat()[0];
}

/** Whether all of a buyer's required values are present and valid. */
export function isWhole({ fields, record }: FieldPart): boolean {
  return !fields().some((field) => buyerFault(field, record.get(field.FieldName)));
}

/** Marks the buyer's failing fields, and returns the key of the message about the first. */
function checkBuyer({ fields, record }: FieldPart): string | undefined {
  const keyOf = (field: FieldSetting) => buyerFault(field, record.get(field.FieldName));
  const failing = fields().filter(keyOf);
  record.clearMarks();
  record.mark(...failing.map(({ FieldName }) => FieldName));
  return failing.map(keyOf)[0];
}

function buyerFault(field: FieldSetting, entry: unknown): string | undefined {
  if (!isFilled(entry) || isBlank(entry))
    return isRequired(field) ? 'txt_EnterRequiredBuyerDetails' : undefined;
  if (isUnreadable(entry)) return 'mesg_ValidDate';
  if (!looksFailing(field, entry)) return undefined;
  if (field.Type === CustomFieldType.Email) return 'txt_ErrValidEmail';
  const isPhone = field.Type === CustomFieldType.Phonefield;
  return isPhone && (isRequired(field) || isWholePhone(entry)) ? 'txt_ErrValidPhone' : undefined;
}
