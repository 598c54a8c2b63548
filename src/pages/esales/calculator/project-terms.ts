import { sameMeaning } from '#core/functions/same-data';
import type { PriceField } from '#domain/pricing/price-field';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { reservationValue } from '#domain/projects/records/record-texts';

/** A price at which the unit can be sold. */
export interface TransactionPriceOption {
  text: string;
  value: number;
}

/** What a project says about one of its units' prices. */
interface UnitPriceSetting {
  Label?: string;
  CanBeTrans?: boolean;
  FieldName?: string;
}

/** The unit's prices that its project allows for a sale, in the project's order. They are matched by their labels. */
export function offeredPrices(
  { UnitPriceJson }: ProjectRecord,
  prices: readonly PriceField[],
): TransactionPriceOption[] {
  const settings = parsed<UnitPriceSetting[]>(UnitPriceJson);
  return (Array.isArray(settings) ? settings : [])
    .filter((one) => one.Label && one.FieldName && sameMeaning(one.CanBeTrans, true))
    .flatMap(({ Label }) => {
      const price = prices.find(({ Lable }) => Lable === Label);
      const value = Number(price?.Value);
      return price && value ? [{ text: `${price.FormatetdValue} (${Label})`, value }] : [];
    });
}

/** The fee that the project's reservation form starts with; 0 when it names none. */
export function bookingFeeOf(project: ProjectRecord): number {
  const deposit = reservationValue(project, 'DepositSettings');
  return Number(parsed<{ DefaultDepositAmount?: unknown }>(deposit)?.DefaultDepositAmount) || 0;
}

/** An absent or malformed setting is ignored. */
function parsed<T>(json: string | undefined): T | undefined {
  try {
    return json ? (JSON.parse(json) as T) : undefined;
  } catch {
    return undefined;
  }
}
