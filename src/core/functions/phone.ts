import type { CountryCode, PhoneValue } from '#core/models/phone-value';

/** The world's calling codes: none of them begins another. */
const callingCode = /^(?:1|7|2[07]|3[0-469]|4[013-9]|5[1-8]|6[0-6]|8[1246]|9[0-58]|\d{3})/;

/** Countries whose numbers keep their first 0 after the calling code, such as Italy. */
const keepsZero = new Set(['39', '225', '226', '227', '229', '241', '242', '378']);

/**
 * The calling code and number in a text, however it is spaced; null when it has no digits. A text without a code of its
 * own gets the first of `codes`, those that the organisation uses.
 */
export function readPhone(
  text: string | null | undefined,
  codes: readonly string[] = [],
): PhoneValue | null {
  // "00" stands for "+", unless too few digits follow for a calling code and a number.
  const raw = (text ?? '').trim().replace(/^00(?=\s*[1-9](\D*\d){9})/, '+');
  const digits = digitsOf(raw);
  if (!digits) return null;
  const code = codeOf(raw, digits, codes);
  if (code) return { value: code, number: digits.slice(code.length) };
  const value = codes[0] ?? '';
  return { value, number: keepsZero.has(value) ? digits : digits.replace(/^0+/, '') };
}

/** A phone number in the format of records: "+65 91234567". */
export function phoneText({ value, number }: PhoneValue): string {
  return `+${value} ${number}`;
}

/** A phone as it is called: "+60 0123456789" without the 0, which is only dialled inside the country. */
export function dialled({ value, number }: PhoneValue): PhoneValue {
  return { value, number: keepsZero.has(value) ? number : number.replace(/^0(?=[1-9])/, '') };
}

function codeOf(raw: string, digits: string, codes: readonly string[]): string | undefined {
  const [, first = '', gap = ''] = /^\D*(\d+)(\D+\d)?/.exec(raw) ?? [];
  if (gap && codes.includes(first)) return first;
  const code = callingCode.exec(digits)?.[0];
  if (raw.startsWith('+')) return code;
  // Without a plus, only a code that is separate, as in records: "44 7700900123".
  return first === code && /^[1-9]\d* \d+$/.test(raw) ? code : undefined;
}

function digitsOf(text: string): string {
  return text.replace(/\D/g, '');
}

/** The calling codes of an organisation's settings, its own first; none when they can't be read. */
export function readCountryCodes(json: string | null | undefined): CountryCode[] {
  try {
    const codes = JSON.parse(json || '[]') as CountryCode[];
    return codes.map((code) => ({ ...code, value: String(code.value) }));
  } catch {
    return [];
  }
}
