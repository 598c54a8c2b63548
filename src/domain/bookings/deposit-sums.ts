import type { Amount } from '#core/functions/amounts';
import type { Translate } from '#core/models/translate';
import { type Money, roundToCents, shownDifference } from '#domain/pricing/money';
import type { DepositConfig } from './book-form-config';

/** The deposit that a project expects for a price; not rounded. */
export function expectedDeposit(price: Amount, percentage: Amount): number {
  return (numberOf(price) * numberOf(percentage)) / 100;
}

/** The sum of the payments; one without an amount counts as 0. */
export function paidDeposit(amounts: readonly Amount[]): number {
  return amounts.reduce<number>((sum, amount) => sum + numberOf(amount), 0);
}

/** What is still to be paid, rounded to the decimals that are shown; below 0 when too much was paid. */
export function outstandingDeposit(expected: number, paid: number): number {
  return roundToCents(shownDifference(expected, paid));
}

/** An outstanding amount such as "S$6,050.00" or "-S$3,950.00"; "S$0" when nothing is left. */
export function outstandingText(outstanding: number, money: Money): string {
  return money.format(outstanding, 2) || `${money.symbol}0`;
}

/** The project's own word for a deposit, else the general one. */
export function depositTerm(
  config: DepositConfig | null | undefined,
  translate: Translate,
): string {
  return config?.DepositTerm || translate('lbl_Deposit');
}

function numberOf(amount: Amount): number {
  return Number(amount) || 0;
}
