import { readPhone } from '#core/functions/phone';
import type { PhoneValue } from '#core/models/phone-value';

/**
 * A phone as it was typed or pasted, in digits alone; a number with "+" or "00" has its own calling code. A first 0
 * stays: a person is found again by the same digits.
 */
export function typedPhone(phone: PhoneValue, codes: readonly string[]): PhoneValue {
  const typed = phone.number.trim();
  if (/^(\+|00\s*[1-9])/.test(typed)) return readPhone(typed, [phone.value, ...codes]) ?? phone;
  // Letters stay, so that the user sees what the form refuses.
  return { ...phone, number: typed.replace(/[\s().-]/g, '') };
}
