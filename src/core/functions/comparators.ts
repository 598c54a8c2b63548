import { SortDirection, SortValueType } from '#core/constants/list-codes';
import { type DateValue, timeOf } from './dates';

/** Says which of two records comes first. */
export type Comparator<T> = (a: T, b: T) => number;

/** By which field a list is sorted, and how. */
export interface SortRule {
  fieldName: string;
  fieldType: SortValueType;
  /** Ascending when absent. */
  sortOrder?: SortDirection;
}

/** Compares records as a sort rule asks. */
export function byRule<T extends object>(rule: SortRule): Comparator<T> {
  const compare = comparisons[rule.fieldType] ?? (() => 0);
  const descending = rule.sortOrder === SortDirection.DESCENDING;
  return (a, b) => compare(read(a, rule.fieldName), read(b, rule.fieldName), descending);
}

/** Like `byRule`; records with the same value are sorted by a second field. */
export function byRuleThenText<T extends object>(rule: SortRule, second: string): Comparator<T> {
  return either(byRule(rule), byText(second));
}

/** By the text of one field, then of another. */
export function byTexts<T extends object>(first: string, second: string): Comparator<T> {
  return either(byText(first), byText(second));
}

/** By the text of one field backwards, then of another forwards. */
export function byTextBackwardsThenText<T extends object>(
  first: string,
  second: string,
): Comparator<T> {
  const forwards = byText<T>(first);
  return either((a, b) => forwards(b, a), byText(second));
}

const comparisons: Record<SortValueType, (a: unknown, b: unknown, descending: boolean) => number> =
  {
    [SortValueType.NUMBER]: (a, b, descending) =>
      difference(Number(a ?? 0), Number(b ?? 0), descending),
    [SortValueType.DATE]: (a, b, descending) => difference(momentOf(a), momentOf(b), descending),
    [SortValueType.STRING]: compareTexts,
  };

/** Compares in the order of character codes, regardless of case; empty texts come last either way. */
function compareTexts(a: unknown, b: unknown, descending: boolean): number {
  if (a === b) return 0;
  if (!a) return 1;
  if (!b) return -1;
  const [lowerA, lowerB] = [textOf(a).toLowerCase(), textOf(b).toLowerCase()];
  return lowerA < lowerB !== descending ? -1 : 1;
}

function either<T>(first: Comparator<T>, second: Comparator<T>): Comparator<T> {
  return (a, b) => first(a, b) || second(a, b);
}

function byText<T extends object>(field: string): Comparator<T> {
  return (a, b) => textOf(read(a, field)).localeCompare(textOf(read(b, field)));
}

function difference(a: number, b: number, descending: boolean): number {
  return descending ? b - a : a - b;
}

function momentOf(value: unknown): number {
  return value ? timeOf(value as DateValue) : 0;
}

function textOf(value: unknown): string {
  return String((value as string | undefined) ?? '');
}

function read(record: object, field: string): unknown {
  return (record as Record<string, unknown>)[field];
}
