import type { CultureSetting } from '#core/models/culture-setting';

/** An amount in a record; the service sends some as text. */
export type Amount = number | string | null | undefined;

/** The default format of amounts, until the organisation's settings are known. */
export const DefaultCulture: Readonly<CultureSetting> = { culture: 'en-SG', currency: 'SGD' };

// Creating a format takes a hundred times longer than using it, and a plan shows thousands of prices.
const formats = new Map<string, Intl.NumberFormat>();

/** An amount as its culture writes money, such as "S$1,234.5"; empty for 0 and for no amount. */
export function formatAmount(
  value: Amount,
  { culture, currency }: CultureSetting,
  leastDigits = 0,
): string {
  const amount = Number(value);
  if (!amount) return '';
  return moneyFormat(culture, currency, leastDigits)
    .formatToParts(amount)
    .map((part) => (currency === 'SGD' && part.value === '$' ? 'S$' : part.value))
    .join('');
}

/** The number of decimals of a currency: 2 for dollars, none for yen. */
export function centDigits({ culture, currency }: CultureSetting): number {
  return moneyFormat(culture, currency, 0).resolvedOptions().maximumFractionDigits ?? 0;
}

/** The digits and marks of an amount text after a prefix: "RM" gives "RM1,234.5", also for "B/.1,234.5". */
export function withPrefix(prefix: string, amountText: string): string {
  return amountText && prefix + amountText.replace(/^\D+|\D+$|[^0-9.,]/g, '');
}

/** The mark before an amount's decimals. */
function decimalMark(culture: string): string {
  const parts = moneyFormat(culture, DefaultCulture.currency, 1).formatToParts(1);
  return parts.find(({ type }) => type === 'decimal')?.value ?? '.';
}

/** A number for a box in which it is edited: digits and the culture's decimal mark. `readNumber` reads it. */
export function bareNumber(value: number | string, culture: string): string {
  return String(value).replace('.', decimalMark(culture));
}

/** The number in a box that may be empty; undefined when the text has no digit. */
export function readNumber(text: string, culture: string): number | undefined {
  return /\d/.test(text) ? readAmount(text, culture) : undefined;
}

/** The number that an amount text shows; 0 when it shows none. */
export function readAmount(text: string, culture: string): number {
  const figure = figureOf(text);
  return parseFloat(figure.replaceAll(groupMark(figure, culture), '').replace(',', '.')) || 0;
}

/**
 * The digits and marks of an amount text. A point after letters belongs to the currency, as in "Rs. 500,000" and
 * "U.S. $500". After a single letter it does so only before a space or three digits, as in "L. 50" and "L.500": in "o.50"
 * and "12o.500" the letter was typed by mistake.
 */
export function figureOf(text: string): string {
  return text.replace(/[\p{L}\p{M}/.][\p{L}\p{M}/]\.|\b\p{L}\.(?=\s|[\d.,]{3})|[^0-9.,-]/gu, '');
}

/**
 * The mark that groups the digits of a typed figure; empty when none does. The culture decides only about figures that can
 * be read in two ways, such as "1,500": a phone's keyboard may offer only the decimal mark of its region.
 */
function groupMark(figure: string, culture: string): string {
  if (/^-?(\d*[.,]\d\d?|0[.,]\d+)$/.test(figure)) return ''; // such as "1500,5" and "0,125"
  const [, mark] = /([.,])\d{3}[.,]\d/.exec(figure) ?? []; // such as "25.000,50" and "1.500.000"
  return mark ?? (decimalMark(culture) === ',' ? '.' : ',');
}

/** Rounds to the given number of decimals, halves away from 0. */
export function roundTo(value: number, decimals = 2): number {
  return Number(value.toFixed(decimals));
}

function moneyFormat(culture: string, currency: string, leastDigits: number): Intl.NumberFormat {
  const key = `${culture} ${currency} ${leastDigits}`;
  let format = formats.get(key);
  if (!format) {
    format = makeFormat(culture, currency, leastDigits);
    formats.set(key, format);
  }
  return format;
}

/** Organisations type their codes in by hand: an invalid one, such as "S$" or "en_SG", gives a plain number. */
function makeFormat(culture: string, currency: string, leastDigits: number): Intl.NumberFormat {
  // `readAmount` and `withPrefix` know no others.
  const digits = { numberingSystem: 'latn', minimumFractionDigits: leastDigits };
  const money = { ...digits, style: 'currency', currency } as const;
  const plain = { ...digits, maximumFractionDigits: Math.max(leastDigits, 2) };
  for (const options of [money, plain])
    try {
      return new Intl.NumberFormat(culture, options);
    } catch {
      // The next one asks for less.
    }
  return new Intl.NumberFormat(DefaultCulture.culture, plain);
}
