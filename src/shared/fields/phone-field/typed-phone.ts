import { readPhone } from '#core/functions/phone';
import type { PhoneValue } from '#core/models/phone-value';

/** A phone as it was typed or pasted, in digits alone; a number with a "+" has its own calling code. */
export function typedPhone(phone: PhoneValue, codes: readonly string[]): PhoneValue {
  const typed = phone.number.trim();
  if (typed.startsWith('+')) return readPhone(typed, codes) ?? phone;
  // Letters stay, so that the user sees what the form refuses.
  return { ...phone, number: typed.replace(/[\s().-]/g, '') };
}
