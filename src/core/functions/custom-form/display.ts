import { CustomFieldType } from '#core/constants/form-codes';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { Translate } from '#core/models/translate';
import { dateOrAsIs, type DateValue } from '../dates';
import { sameMeaning } from '../same-data';
import { optionOf } from './field-values';

/** The text of a field in a read-only form; null when the stored choice is gone. */
export function displayText(
  values: FormValues,
  field: FieldSetting,
  datePattern: string,
  translate: Translate,
): string | null {
  const value = values[field.FieldName];
  switch (field.Type) {
    case CustomFieldType.Selection_Single:
      return optionOf(field, value)?.Label ?? null;
    case CustomFieldType.Selection_Multiple:
      return labelsOf(field, value).join(', ') || plainText(value);
    case CustomFieldType.Yes_No:
      return translate(sameMeaning(value, true) ? 'lbl_Yes' : 'lbl_No');
    case CustomFieldType.Date:
      return dateText(value, datePattern);
    default:
      return plainText(value);
  }
}

/** The text of a stored value in detail views; empty for kinds that these don't show. */
export function storedText(field: FieldSetting, value: unknown, datePattern: string): string {
  switch (field.Type) {
    case CustomFieldType.Selection_Single:
      return optionOf(field, value)?.Label ?? '';
    case CustomFieldType.Selection_Multiple:
      return labelsOf(field, value).join(',');
    case CustomFieldType.Date:
      return dateText(value, datePattern);
    case CustomFieldType.Yes_No:
    case CustomFieldType.FileUpload:
    case CustomFieldType.SelectOnlyField:
      return '';
    default:
      return plainText(value);
  }
}

/** The labels of several choices, in the order in which they are stored. */
function labelsOf(field: FieldSetting, value: unknown): string[] {
  return plainText(value)
    .split(',')
    .flatMap((piece) => optionOf(field, piece.trim())?.Label ?? []);
}

function dateText(value: unknown, pattern: string): string {
  return value ? dateOrAsIs(value as DateValue, pattern) : '';
}

function plainText(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}
