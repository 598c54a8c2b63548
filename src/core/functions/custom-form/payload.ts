import { CustomFieldType } from '#core/constants/form-codes';
import type { DocumentSlot } from '#core/models/document-slot';
import type {
  FieldOption,
  FieldSetting,
  FieldUpdate,
  FormValues,
} from '#core/models/field-setting';
import type { PhoneValue } from '#core/models/phone-value';
import { dateOrAsIs, type DateValue, storedDay } from '../dates';
import { phoneText } from '../phone';
import { isFilled, isWholePhone } from './field-values';

/** The part of a form that a request contains: only fields with a value. */
export function requestValues(
  fields: readonly FieldSetting[],
  bindings: FormValues | null | undefined,
  document?: DocumentSlot | null,
): FormValues {
  const values: FormValues = {};
  for (const field of fields) {
    const binding = bindings?.[field.FieldName];
    const value = isFilled(binding) ? requestValue(field, binding, document) : undefined;
    if (value !== undefined) values[field.FieldName] = value;
  }
  return values;
}

/** Writes what a field has emitted into the form's values, in the format of records and requests. */
export function writeUpdate(values: FormValues, type: CustomFieldType, update: FieldUpdate): void {
  const { modal, changedDate } = update;
  switch (type) {
    case CustomFieldType.Text:
    case CustomFieldType.TextArea:
    case CustomFieldType.Email:
    case CustomFieldType.Number:
      values[update.type] = modal;
      break;
    case CustomFieldType.Selection_Single:
      values[update.type] = String((modal as Partial<FieldOption> | undefined)?.Value ?? '');
      break;
    case CustomFieldType.Selection_Multiple:
      values[update.type] = joinedValues((modal ?? []) as FieldOption[]);
      break;
    case CustomFieldType.Phonefield:
      values[update.type] = isWholePhone(modal) ? phoneText(modal) : '';
      break;
    case CustomFieldType.Date:
      // The field's start value is in `modal`. Null clears a stored date: what isn't sent stays as it was.
      values[update.type] = changedDate ? storedDay(changedDate) : (modal ?? null);
      break;
  }
}

function requestValue(
  field: FieldSetting,
  binding: unknown,
  document?: DocumentSlot | null,
): unknown {
  switch (field.Type) {
    case CustomFieldType.Selection_Single:
      return (binding as Partial<FieldOption>).Value;
    case CustomFieldType.Phonefield:
      return (
        (binding as PhoneValue).stored ?? (isWholePhone(binding) ? phoneText(binding) : undefined)
      );
    case CustomFieldType.Date:
      return dateOrAsIs(binding as DateValue, 'yyyy-M-d');
    case CustomFieldType.FileUpload:
      return storedDocument(document);
    case CustomFieldType.Selection_Multiple:
      // An emptied field has an empty record.
      return Array.isArray(binding) ? joinedValues(binding as FieldOption[]) : undefined;
    case CustomFieldType.SelectOnlyField:
      return undefined;
    default:
      return binding;
  }
}

/** Several choices in the service's format, such as "1,3". */
function joinedValues(options: readonly FieldOption[]): string {
  return options.map(({ Value }) => Value).join(',');
}

function storedDocument(slot?: DocumentSlot | null): FormValues | null {
  if (!slot?.DefaultDocId || !slot.DocType) return null;
  return {
    DocumentId: `${slot.DefaultDocId}.${slot.DocType}`,
    DocumentUploadTime: slot.Date,
    IsTempFile: slot.IsTempFile,
  };
}
