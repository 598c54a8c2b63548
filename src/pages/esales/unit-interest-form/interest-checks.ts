import type { DocumentSlot } from '#core/models/document-slot';
import type { FieldPart } from '#domain/booking-ui/input/field-section';
import { checkBuyer } from './buyer-checks';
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
