import { sameId } from '#core/functions/ids';
import type { UnitField } from './records/unit-record';

type Fields = readonly UnitField[] | null | undefined;

/** A field with its whole text. */
export interface WrittenField extends UnitField {
  ValueStr: string;
}

/** The value of the first field of that name; null when there is none. */
export function getFieldValueByName(fields: Fields, name: string): string | null {
  return fields?.find((field) => field.FieldName === name)?.Value ?? null;
}

/** The first field of that order that has no fixed place; an empty record when there is none. */
export function getFieldValueByOrderNo(fields: Fields, order: number): Partial<WrittenField> {
  const field = fields?.find(({ StaticField, Order }) => !StaticField && sameId(Order, order));
  if (!field) return {};
  return { ...field, ValueStr: `${field.Prefix ?? ''}${field.Value ?? ''} ${field.Suffix ?? ''}` };
}
