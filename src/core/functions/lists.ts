import type { RecordField } from '#core/models/record-field';

/** A copy that shares no record, list or date with the value. Functions, files and elements stay the same ones. */
export function deepCopy<T>(value: T): T {
  if (Array.isArray(value)) return value.map(deepCopy) as T;
  if (value instanceof Date) return new Date(value) as T;
  if (Object.prototype.toString.call(value) !== '[object Object]') return value;
  const copy = Object.create(Object.getPrototypeOf(value) as object | null) as Record<
    string,
    unknown
  >;
  for (const [key, entry] of Object.entries(value as object)) copy[key] = deepCopy<unknown>(entry);
  return copy as T;
}

/** The first record of each combination of the named fields; whole-number keys come first, in order. */
export function uniqueBy<T extends object>(
  records: readonly T[],
  fields: readonly (keyof T & string)[],
): T[] {
  const firsts = Object.create(null) as Record<string, T>;
  for (const record of records) firsts[fields.map((field) => record[field]).join('|')] ??= record;
  return Object.values(firsts);
}

/** The numbers 0 to n - 1. */
export function indexList(n: number): number[] {
  return Array.from({ length: n }, (_, index) => index);
}

/** The sum of some numbers; 0 for none. */
export function sum(numbers: readonly number[]): number {
  return numbers.reduce((total, number) => total + number, 0);
}

/** The items of a list as one text; empty without a list. */
export function joined(list: readonly unknown[] | null = [], separator = ', '): string {
  return list?.join(separator) ?? '';
}

/** One record of the first field of each record; of fields with the same name the last one stays. */
export function mergeFirstFields<V>(records: readonly Record<string, V>[]): Record<string, V> {
  return Object.fromEntries(records.flatMap((record) => Object.entries(record).slice(0, 1)));
}

/** Whether a record has no fields. */
export function isEmptyRecord(record: object | null | undefined): boolean {
  return Object.keys(record ?? {}).length === 0;
}

/** The value of a configured field of a unit or booking. */
export function fieldValue(
  record: { Fields?: readonly RecordField[] | null },
  name: string,
): unknown {
  return record.Fields?.find((field) => field.FieldName === name)?.Value;
}
