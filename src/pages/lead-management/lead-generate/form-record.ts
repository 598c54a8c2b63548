import { CustomFieldType } from '#core/constants/form-codes';
import { isRequired, isSelection } from '#core/functions/custom-form/field-values';
import { isEmail, isPhone } from '#core/functions/validation';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';

/** The field at which the check stopped, with the key of the text that says why. */
export interface FormFault {
  field: FieldSetting;
  message: string;
}

/** The first required field that lacks a proper value. Optional ones are sent as they were typed. */
export function firstFault(
  fields: readonly FieldSetting[],
  values: FormValues,
): FormFault | undefined {
  for (const field of fields) {
    if (!isRequired(field)) continue;
    const message = faultOf(field, values[field.FieldName]);
    if (message) return { field, message };
  }
  return undefined;
}

/** The values of a stored lead as its form sends them. */
export function storedValues(lead: FormValues, fields: readonly FieldSetting[]): FormValues {
  return Object.fromEntries(
    fields.map((field) => {
      const value = (lead[field.FieldName] ?? '') as Id;
      // A choice of 0 means that none was made.
      return [field.FieldName, isSelection(field) ? String(value || '') : value];
    }),
  );
}

function faultOf({ Type }: FieldSetting, value: unknown): string | undefined {
  if (Type === CustomFieldType.Email)
    return isEmail(value as string) ? undefined : 'txt_ErrValidEmail';
  if (Type === CustomFieldType.Phonefield)
    return isPhone(value as string) ? undefined : 'txt_ErrValidPhone';
  return value == null || value === '' ? 'txt_EnterRequiredDetails' : undefined;
}
