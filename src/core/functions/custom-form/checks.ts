import { CustomFieldType } from '#core/constants/form-codes';
import type { DocumentSlot } from '#core/models/document-slot';
import type { FieldSetting, FormCheckResult, FormValues } from '#core/models/field-setting';
import type { Translate } from '#core/models/translate';
import { isUnreadable } from '../dates';
import { isEmptyRecord } from '../lists';
import { phoneText } from '../phone';
import { isEmail, isPhone } from '../validation';
import { isFilled, isPassedOver, isRequired, isSelection, isWholePhone } from './field-values';

/** The state of each field of a form, by field name; a check marks those that fail. */
export type FieldStates = Record<string, { invalid?: boolean } | undefined>;

/** The fields that a form can draw, each with a caption. */
export function drawableFields(fields: readonly FieldSetting[]): FieldSetting[] {
  return fields
    .filter(
      ({ Type, SelectionValues }) =>
        Type !== CustomFieldType.Selection_Single || SelectionValues?.length,
    )
    .map((field) => (field.Label ? field : { ...field, Label: field.FieldName }));
}

/** Whether any field of a form has a value. */
export function hasAnyValue(fields: readonly FieldSetting[], values: FormValues): boolean {
  return fields.some((field) => hasValue(field, values[field.FieldName]));
}

/**
 * Checks all fields of a form while they are edited and marks those that fail; marks of an earlier check stay.
 * The message is the one given, or what is wrong with the last e-mail address, phone number or date.
 */
export function checkBindings(
  fields: readonly FieldSetting[],
  bindings: FormValues,
  states: FieldStates,
  message: string,
  translate: Translate,
): Pick<FormCheckResult, 'valid' | 'message'> {
  const result = { valid: true, message };
  for (const field of fields) {
    const binding = bindings[field.FieldName];
    const fault = faultOfEntry(field, isWholePhone(binding) ? phoneText(binding) : binding);
    if (!fault && !(isRequired(field) && isEmptyField(field, binding))) continue;
    result.valid = false;
    if (fault) result.message = translate(fault);
    states[field.FieldName] = { ...states[field.FieldName], invalid: true };
  }
  return result;
}

/** Checks a form's values up to the first field that fails. */
export function checkValues(
  values: FormValues,
  fields: readonly FieldSetting[],
  translate: Translate,
): FormCheckResult {
  const result = {
    valid: false,
    message: translate('txt_EnterRequiredDetails'),
    index: -1,
    fieldUID: '',
  };
  for (const [index, field] of fields.entries()) {
    Object.assign(result, { index, fieldUID: field.Id ?? '' });
    if (isPassedOver(field)) continue;
    const value = values[field.FieldName];
    if (isRequired(field) && !isFilled(value)) return result;
    const fault = faultOfEntry(field, value);
    if (fault) return { ...result, message: translate(fault) };
  }
  return { ...result, valid: true };
}

/** Checks a form's documents up to the first that is missing. */
export function checkDocuments(slots: readonly DocumentSlot[]): FormCheckResult {
  const missing = slots.findIndex((slot) => slot.Required && !slot.DefaultDocId);
  const index = missing < 0 ? slots.length - 1 : missing;
  return {
    valid: missing < 0,
    message: missing < 0 ? '' : `Please upload ${slots[missing]!.Title}`,
    index,
    fieldUID: slots[index]?.Id ?? '',
  };
}

/** The key of the text that says what is wrong with an e-mail address, phone number or date. */
function faultOfEntry({ Type }: FieldSetting, text: unknown): string | undefined {
  if (isUnreadable(text)) return 'mesg_ValidDate';
  if (typeof text !== 'string' || !text) return undefined;
  if (Type === CustomFieldType.Email && !isEmail(text)) return 'txt_ErrValidEmail';
  if (Type === CustomFieldType.Phonefield && !isPhone(text)) return 'txt_ErrValidPhone';
  return undefined;
}

function isEmptyField(field: FieldSetting, binding: unknown): boolean {
  if (!isFilled(binding)) return true;
  if (field.Type === CustomFieldType.Phonefield) return !isWholePhone(binding);
  return isSelection(field) && isEmptyRecord(binding as object);
}

function hasValue(field: FieldSetting, value: unknown): boolean {
  if (field.Type === CustomFieldType.Phonefield && typeof value === 'object')
    return isWholePhone(value);
  if (value instanceof Date) return true;
  return typeof value === 'object' || typeof value === 'string'
    ? !isEmptyRecord(Object(value) as object)
    : Number(value ?? 0) > 0;
}
