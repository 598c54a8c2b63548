import { CustomFieldType } from '#core/constants/form-codes';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { PhoneValue } from '#core/models/phone-value';
import { readDayAndTime } from '../dates';
import { isEmptyRecord } from '../lists';
import { phoneText, readPhone } from '../phone';
import { isPhone } from '../validation';
import { hasStored, optionOf, optionsOf, withStoredChoices } from './field-values';

/** A text with one phone number: no words, and no more digits than a number has. */
const oneNumber = /^[\s+().-]*(\d[\s+().-]*){1,15}$/;

/**
 * A stored value in the form that its field edits: choices and phones as records, which are empty when nothing matches.
 */
export function bindingOf(field: FieldSetting, value: unknown, codes: readonly string[]): unknown {
  switch (field.Type) {
    case CustomFieldType.Selection_Single:
      return optionOf(field, value) ?? {};
    case CustomFieldType.Selection_Multiple:
      return optionsOf(field, value);
    case CustomFieldType.Phonefield:
      return validPhone(value, codes) ?? {};
    default:
      return value;
  }
}

/**
 * Fills the bindings that a form's fields write into from stored values. What a field can't show stays all the same, such
 * as a choice that is no longer on offer. Returns whether there was any value.
 */
export function fillBindings(
  fields: readonly FieldSetting[] | null | undefined,
  values: FormValues,
  bindings: FormValues,
  codes: readonly string[],
): boolean {
  let filled = false;
  for (const field of fields ?? []) {
    const value = values[field.FieldName];
    if (!hasStored(field, value)) continue;
    const binding = storedBinding(field, value, codes);
    if (isEmptyBinding(binding)) continue;
    bindings[field.FieldName] = binding;
    filled = true;
  }
  return filled;
}

/** Empties the bindings of these fields; bindings that were never filled stay without fields. */
export function emptyBindings(
  fields: readonly FieldSetting[] | null | undefined,
  bindings: FormValues,
): void {
  if (isEmptyRecord(bindings)) return;
  for (const field of fields ?? []) bindings[field.FieldName] = emptyBinding(field);
}

/** The value of a field while nothing is entered. */
export function emptyBinding({ Type }: FieldSetting): unknown {
  switch (Type) {
    case CustomFieldType.Text:
    case CustomFieldType.TextArea:
    case CustomFieldType.Email:
    case CustomFieldType.Number:
    case CustomFieldType.Date:
      return '';
    case CustomFieldType.Yes_No:
      return false;
    default:
      return {};
  }
}

function storedBinding(field: FieldSetting, value: unknown, codes: readonly string[]): unknown {
  const binding = bindingOf(withStoredChoices(field, value), value, codes);
  switch (field.Type) {
    case CustomFieldType.Phonefield:
      return { ...(binding as Partial<PhoneValue>), stored: value };
    case CustomFieldType.Date:
      return readDayAndTime(value as string)?.toISOString() ?? value;
    default:
      return binding;
  }
}

function isEmptyBinding(binding: unknown): boolean {
  return typeof binding === 'object' && isEmptyRecord(binding);
}

function validPhone(value: unknown, codes: readonly string[]): PhoneValue | null {
  const text = String((value as Id | null | undefined) ?? '');
  const phone = readPhone(text, codes);
  if (!phone || !isPhone(phoneText(phone))) return null;
  // Two numbers, or one with an extension, only make sense as they are written. "6591234567" may have its code already.
  const isClear = oneNumber.test(text) && !phone.number.startsWith(phone.value);
  return isClear ? phone : { ...phone, stored: text };
}
