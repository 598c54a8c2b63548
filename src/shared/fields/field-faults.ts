import { CustomFieldType, TextFieldKind } from '#core/constants/form-codes';
import { isFilled, isRequired, isWholePhone } from '#core/functions/custom-form/field-values';
import { isEmptyRecord } from '#core/functions/lists';
import { phoneText } from '#core/functions/phone';
import { isEmail, isPhone } from '#core/functions/validation';
import type { FieldSetting } from '#core/models/field-setting';
import type { FieldValue } from './stored-value';

const MISSING = 'txt_EnterRequiredDetails';

/** A field's caption, with a star when a value must be given. */
export function captionOf(field: FieldSetting, label = field.Label): string {
  return isRequired(field) ? `${label}*` : label;
}

/** The key of the text that says why a form's check refused a field; undefined when it didn't. */
export function faultOf(field: FieldSetting, value: FieldValue): string | undefined {
  // A wrong password is refused too.
  if (field.Type === TextFieldKind.Password) return value ? '' : MISSING;
  if (!isRequired(field) || neverRefused.has(field.Type)) return undefined;
  if (isEmpty(field, value)) return MISSING;
  if (field.Type === CustomFieldType.Email && !isEmail(value as string)) return 'txt_ErrValidEmail';
  if (field.Type === CustomFieldType.Phonefield && !isValidPhone(value)) return 'txt_ErrValidPhone';
  return undefined;
}

const neverRefused = new Set<FieldSetting['Type']>([
  TextFieldKind.Input,
  TextFieldKind.Select,
  TextFieldKind.DisableSelect,
  TextFieldKind.SelectSalesRep,
]);

function isEmpty({ Type }: FieldSetting, value: FieldValue): boolean {
  if (!isFilled(value) || (Type === CustomFieldType.Number && value === '0')) return true;
  return typeof value === 'object' && !(value instanceof Date) && isEmptyRecord(value);
}

function isValidPhone(value: FieldValue): boolean {
  return isWholePhone(value) && isPhone(phoneText(value));
}
