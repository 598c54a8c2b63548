import type { Id } from '#core/models/id';

/** Whether two ids mean the same thing: the number 3 and the text "3" do. Nothing equals nothing. */
export function sameId(a: Id | null | undefined, b: Id | null | undefined): boolean {
  return a != null && b != null && String(a) === String(b);
}

/** A new random id such as "3f2b8c1e-9d4a-4c7b-8f21-5a6e0b9d7c34". */
export function newGuid(): string {
  // Not randomUUID: older web views and plain http pages have none.
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}

/** The id at the start of a text that may go on after it. */
export function leadingGuid(text: string): string {
  return text.slice(0, 36);
}

/** Any whole number from 10000 to 99999. */
export function randomFiveDigits(): number {
  return 10_000 + Math.floor(Math.random() * 90_000);
}
