import { CustomFieldType } from '#core/constants/form-codes';
import { isFilled, isRequired, isWholePhone } from '#core/functions/custom-form/field-values';
import { isUnreadable } from '#core/functions/dates';
import type { FieldSetting } from '#core/models/field-setting';
import { isBlank, looksFailing } from '#domain/booking-ui/input/entries';
import type { FieldPart } from '#domain/booking-ui/input/field-section';

/** Whether all of a buyer's required values are present and valid. */
export function isWhole({ fields, record }: FieldPart): boolean {
  return !fields().some((field) => buyerFault(field, record.get(field.FieldName)));
}

/** Marks the buyer's failing fields, and returns the key of the message about the first. */
export function checkBuyer({ fields, record }: FieldPart): string | undefined {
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
