import { formatAmount, readAmount, roundTo, withPrefix } from '../../core/functions/amounts';
import type { CultureSetting } from '../../core/models/culture-setting';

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
    /** Stands before every amount. */
    readonly symbol: string,
  ) {}

  /** A project's money. What the project doesn't say is as in the organisation. */
  static of(project: ProjectCurrency, organisation: CultureSetting): Money {
    const culture = project.CultureInfo || organisation.culture;
    const currency = project.CountryCurrencyCode || organisation.currency;
    return new Money({ culture, currency }, project.CurrencySymbol || currency);
  }

  /** An amount such as "S$1,234.5" or "-S$46.00"; empty for 0. */
  format(amount: number, leastDigits = 0): string {
    const text = withPrefix(this.symbol, formatAmount(amount, this.setting, leastDigits));
    return roundTo(amount) < 0 ? `-${text}` : text;
  }

  /** The same, rounded to whole units. */
  formatWhole(amount: number): string {
    return this.format(Math.round(amount));
  }

  /** An amount for a field that is being edited: digits and the culture's decimal mark. */
  bare(amount: number): string {
    return String(roundTo(amount)).replace('.', this.decimalMark);
  }

  /** The amount in a typed text; 0 when it holds none. The symbol goes first, since it may hold a point itself. */
  read(text: string): number {
    return readAmount(text.replace(this.symbol, ''), this.setting.culture);
  }

  /** A typed percentage; 0 when there is none. Its decimal mark is the point, or the culture's own. */
  readPercentage(text: string): number {
    return readAmount(text.replace(this.decimalMark, '.'), 'en');
  }

  private get decimalMark(): string {
    return readAmount('0,5', this.setting.culture) === 0.5 ? ',' : '.';
  }
}

/** All digits of a typed text as one whole number; 0 when it has none. */
export function readWholeNumber(text: string): number {
  return Number(text.replace(/\D/g, ''));
}
