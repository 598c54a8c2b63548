import {
  bareNumber,
  centDigits,
  formatAmount,
  readAmount,
  roundTo,
  withPrefix,
} from '#core/functions/amounts';
import type { CultureSetting } from '#core/models/culture-setting';

/** What a project says about its money. */
export interface ProjectCurrency {
  CultureInfo?: string | null;
  CountryCurrencyCode?: string | null;
  CurrencySymbol?: string | null;
}

/** How one project's amounts are written, and read from what the user types. */
export class Money {
  constructor(
    private readonly setting: CultureSetting,
    /** Precedes every amount. */
    readonly symbol: string,
  ) {}

  /** A project's money. The organisation's settings apply where the project has none. */
  static of(project: ProjectCurrency, organisation: CultureSetting): Money {
    const culture = project.CultureInfo || organisation.culture;
    const currency = project.CountryCurrencyCode || organisation.currency;
    return new Money({ culture, currency }, project.CurrencySymbol || currency);
  }

  /** An amount such as "S$1,234", "S$1,234.50" or "-S$46.00"; empty for 0. */
  format(amount: number, leastDigits = 0): string {
    const hasCents = !Number.isInteger(roundToCents(amount));
    const digits = hasCents ? Math.max(leastDigits, centDigits(this.setting)) : leastDigits;
    const figure = formatAmount(withoutNoise(amount), this.setting, digits);
    const text = withPrefix(this.symbol, figure);
    return roundToCents(amount) < 0 ? `-${text}` : text;
  }

  /** The same, rounded to whole units. */
  formatWhole(amount: number): string {
    return this.format(Math.round(amount));
  }

  /** An amount for a field that is being edited: digits and the culture's decimal mark. */
  bare(amount: number): string {
    return bareNumber(roundToCents(amount), this.setting.culture);
  }

  /** The amount in a typed text; 0 when there is none. A symbol that contains a point, such as "L.", is removed first. */
  read(text: string): number {
    const figure = this.symbol.includes('.') ? text.replace(this.symbol, '') : text;
    return readAmount(figure, this.setting.culture);
  }
}

/** A typed percentage; 0 when there is none. It has no groups of digits, so a comma precedes its decimals. */
export function readPercentage(text: string): number {
  return readAmount(text.replace(',', '.'), 'en');
}

/** All digits of a typed text as one whole number; 0 when it has none. */
export function readWholeNumber(text: string): number {
  return Number(text.replace(/\D/g, ''));
}

/** An amount as it is shown: in whole cents, halves away from 0. */
export function roundToCents(amount: number): number {
  const cents = Math.round(roundTo(Math.abs(amount) * 100, 4));
  return cents && (Math.sign(amount) * cents) / 100;
}

/** `a - b`, not rounded; 0 when it is too small to show, or when both amounts show the same. */
export function shownDifference(a: number, b: number): number {
  return roundToCents(a - b) === 0 || roundToCents(a) === roundToCents(b) ? 0 : a - b;
}

/** Removes the error of binary arithmetic, which would round 30,864.195 down when it comes out as 30,864.19499999. */
function withoutNoise(amount: number): number {
  return roundTo(Number(amount), 6);
}
