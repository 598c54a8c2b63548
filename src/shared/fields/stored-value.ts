import { CustomFieldType } from '#core/constants/form-codes';
import {
  isFilled,
  isRequired,
  optionOf,
  optionsOf,
} from '#core/functions/custom-form/field-values';
import { readPhone } from '#core/functions/phone';
import type {
  FieldOption,
  FieldSetting,
  FieldUpdate,
  FormValues,
} from '#core/models/field-setting';

/** The value of a field while it is edited. */
export type FieldValue = FieldUpdate['modal'] | Date;

/** The value that a form starts a field with: the stored one, or the field's default where there is none. */
export function startValue(field: FieldSetting, values: FormValues): unknown {
  const stored = values[field.FieldName];
  if (field.Type === CustomFieldType.Date)
    return stored === 'Date' && field.DefaultValue === 'Date' ? '' : stored;
  return isStored(stored) ? stored : field.DefaultValue;
}

/** A field of a record that is stored already. What is empty there stays so, unless the record can't be saved without it. */
export function withoutDefault(field: FieldSetting): FieldSetting {
  return isRequired(field) ? field : { ...field, DefaultValue: '' };
}

/** What a stored value means to its field; undefined when there is nothing to show. */
export function meaningOf(
  field: FieldSetting,
  stored: unknown,
  codes: readonly string[],
): FieldValue {
  switch (field.Type) {
    case CustomFieldType.Selection_Single:
      return singleChoice(field, stored);
    case CustomFieldType.Selection_Multiple:
      return isStored(stored) ? optionsOf(field, stored) : undefined;
    case CustomFieldType.Text:
    case CustomFieldType.TextArea:
    case CustomFieldType.Email:
    case CustomFieldType.Number:
      return isStored(stored) ? (stored as string | number) : undefined;
    case CustomFieldType.Phonefield:
      return readPhone(String((stored as string | number | null) ?? ''), codes) ?? undefined;
    case CustomFieldType.Date:
      return (stored ?? '') as string | Date;
    default:
      return undefined;
  }
}

/** Whether there is a value at all; a 0 is one. */
export function isStored(value: unknown): boolean {
  return value === 0 || isFilled(value);
}

/** The choices in a single or multiple selection. */
export function chosenOptions(selection: unknown): FieldOption[] {
  return ([selection].flat() as (FieldOption | undefined)[]).filter(
    (option): option is FieldOption => option?.Value !== undefined,
  );
}

function singleChoice(field: FieldSetting, stored: unknown): FieldValue {
  const option = optionOf(field, stored);
  // A 0 that isn't a choice means that none was made.
  if (option || isFilled(stored)) return option ?? {};
  const options = field.SelectionValues ?? [];
  return isRequired(field) && options.length === 1 ? options[0] : undefined;
}
