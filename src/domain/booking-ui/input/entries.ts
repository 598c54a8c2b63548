import { CustomFieldType } from '#core/constants/form-codes';
import { bareNumber, readNumber } from '#core/functions/amounts';
import { emptyBinding } from '#core/functions/custom-form/bindings';
import { isFilled, isWholePhone } from '#core/functions/custom-form/field-values';
import { isUnreadable } from '#core/functions/dates';
import { phoneText } from '#core/functions/phone';
import { isEmail, isPhone } from '#core/functions/validation';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import { isStored, meaningOf } from '#shared/fields/stored-value';

/** Whether an entry is missing, or an empty text, record or list. */
export function isBlank(entry: unknown): boolean {
  if (entry == null || entry === '') return true;
  return typeof entry === 'object' && !(entry instanceof Date) && !Object.keys(entry).length;
}

/** What an empty entry starts with: the form's start value, else the field's default; none without either. */
export function startEntry(
  field: FieldSetting,
  startValues: FormValues | undefined,
  callingCodes: readonly string[],
): unknown {
  if (field.Type === CustomFieldType.Date) return undefined;
  const given = startValues?.[field.FieldName];
  const entry = meaningOf(field, isStored(given) ? given : field.DefaultValue, callingCodes);
  return isBlank(entry) ? undefined : entry;
}

/** The value of a field while nothing is entered. */
export function emptyEntry(field: FieldSetting): unknown {
  return field.Type === CustomFieldType.SelectOnlyField ? '' : emptyBinding(field);
}

/** Whether a field that the form's check has marked still looks failing with this entry. */
export function looksFailing({ Type }: FieldSetting, entry: unknown): boolean {
  switch (Type) {
    case CustomFieldType.Email:
      return typeof entry !== 'string' || !isEmail(entry);
    case CustomFieldType.Phonefield:
      return !isWholePhone(entry) || !isPhone(phoneText(entry));
    case CustomFieldType.Number:
      return !Number(entry);
    default:
      return !isFilled(entry) || isBlank(entry) || isUnreadable(entry);
  }
}

/** The key of the text that says why a field looks failing with this entry. */
export function faultKey({ Type }: FieldSetting, entry: unknown): string {
  if (Type === CustomFieldType.Email && entry) return 'txt_ErrValidEmail';
  if (Type === CustomFieldType.Phonefield && isWholePhone(entry)) return 'txt_ErrValidPhone';
  return 'txt_EnterRequiredDetails';
}

/** The text of a box for an entry. */
export function boxText(entry: unknown): string {
  return typeof entry === 'string' || typeof entry === 'number' ? String(entry) : '';
}

/** The same for a number, which keeps the form in which it is being typed, such as "1.0". */
export function numberText(entry: unknown, typed: string, culture: string): string {
  return readNumber(typed, culture) === entry ? typed : bareNumber(boxText(entry), culture);
}
