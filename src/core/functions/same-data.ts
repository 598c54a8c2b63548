import type { Id } from '#core/models/id';

/** Whether two values of a reply are equal, without turning either into a text. */
export function sameData(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (!isNested(a) || !isNested(b)) return false;
  const keys = Object.keys(a);
  return keys.length === Object.keys(b).length && keys.every((key) => sameData(a[key], b[key]));
}

/**
 * Whether two values say the same, even if the service has written one in its own way: numbers as texts and rounded to
 * cents, a yes as 1, texts with other capitals and blanks, and what is empty as null or not at all.
 */
export function sameMeaning(a: unknown, b: unknown): boolean {
  if (isNested(a) && isNested(b))
    return Object.keys({ ...a, ...b }).every((key) => sameMeaning(a[key], b[key]));
  const [one, other] = [a, b].map((value) =>
    String((value as Id | null | undefined) ?? '')
      .trim()
      .replace(/\s+/g, ' ')
      .toLowerCase(),
  );
  if (one === other) return true;
  const areTexts = typeof a === 'string' && typeof b === 'string';
  // Half a cent may have been rounded up or down.
  return !areTexts && !!one && !!other && Math.abs(Number(a) - Number(b)) < 0.006;
}

/** Whether a value is a record or a list. */
export function isNested(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null;
}
