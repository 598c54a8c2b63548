/** Whether two values of a reply are equal, without turning either into a text. */
export function sameData(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (!isNested(a) || !isNested(b)) return false;
  const keys = Object.keys(a);
  return keys.length === Object.keys(b).length && keys.every((key) => sameData(a[key], b[key]));
}

/** Whether a value is a record or a list. */
export function isNested(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null;
}
