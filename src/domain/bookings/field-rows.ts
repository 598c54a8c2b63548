import { CustomFieldType } from '#core/constants/form-codes';
import { displayText } from '#core/functions/custom-form/display';
import { hasStored, isOptional, isRequired } from '#core/functions/custom-form/field-values';
import { type DateValue, formatDateAs } from '#core/functions/dates';
import { sameId } from '#core/functions/ids';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { Translate } from '#core/models/translate';
import type { BookingSection } from './book-form-config';

/** A label with its value, both ready to show. */
export interface FieldRow {
  label: string;
  value: string;
}

/** Rows under a heading. */
export interface RowGroup {
  title: string;
  rows: FieldRow[];
}

/** How values are written. */
export interface RowFormat {
  datePattern: string;
  translate: Translate;
}

type Fields = readonly FieldSetting[] | null | undefined;

/** The fields among a project's summary fields that belong to the deposit: reference, bank and date. */
const DEPOSIT_FIELD_NAMES: readonly string[] = ['T6', 'T7', 'PaymentSectionD1'];

/** A row for every field, also for those without a value. */
export function fieldRows(fields: Fields, values: object, format: RowFormat): FieldRow[] {
  return (fields ?? []).map((field) => ({
    label: field.Label,
    value: displayText(values as FormValues, field, format.datePattern, format.translate) ?? '',
  }));
}

/** A row for each field that has a value. */
export function filledRows(fields: Fields, values: object, format: RowFormat): FieldRow[] {
  const filled = fields?.filter((field) => hasValue(values, field));
  return fieldRows(filled, values, format);
}

/** A buyer's rows: all required fields, then the optional ones that have a value or ask yes or no. */
export function buyerRows(fields: Fields, buyer: object, format: RowFormat): FieldRow[] {
  const usable = usableBuyerFields(fields);
  const optional = usable.filter(
    (field) =>
      isOptional(field) && (hasValue(buyer, field) || field.Type === CustomFieldType.Yes_No),
  );
  return fieldRows([...usable.filter(isRequired), ...optional], buyer, format);
}

/** Copies of the buyer fields, each with a label; single selections without choices are left out. */
export function usableBuyerFields(fields: Fields): FieldSetting[] {
  return (fields ?? [])
    .filter(
      (field) => field.Type !== CustomFieldType.Selection_Single || field.SelectionValues?.length,
    )
    .map((field) => ({ ...field, Label: field.Label || field.FieldName }));
}

/** The summary fields without those of the deposit. */
export function withoutDepositFields(fields: Fields): FieldSetting[] {
  return (fields ?? []).filter(({ FieldName }) => !DEPOSIT_FIELD_NAMES.includes(FieldName));
}

/** The configured section with this index. */
export function sectionAt(
  sections: readonly BookingSection[] | null | undefined,
  index: number,
): BookingSection | undefined {
  return sections?.find(({ Index }) => sameId(Index, index));
}

/** A date in a pattern; empty without one, and for a value that is no date. */
export function displayDate(date: DateValue | null | undefined, pattern: string): string {
  try {
    return date ? formatDateAs(date, pattern) : '';
  } catch {
    return '';
  }
}

function hasValue(values: object, field: FieldSetting): boolean {
  return hasStored(field, (values as FormValues)[field.FieldName]);
}
