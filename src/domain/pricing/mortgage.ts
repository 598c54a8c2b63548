import { roundTo } from '#core/functions/amounts';

/** The share of an income that all monthly debts together may take. */
const TOTAL_DEBT_RATIO = 0.6;
/** The share that the instalment alone may take. */
const MORTGAGE_RATIO = 0.3;

/** The loan on a price, to the cent. */
export function loanAmountOf(price: number, percentage: number): number {
  return roundTo((price * percentage) / 100);
}

/** How many percent of a price a loan is, to two decimals; 0 without a price. */
export function loanPercentageOf(price: number, loan: number): number {
  return price ? roundTo((loan / price) * 100) : 0;
}

/** The monthly instalment of an annuity loan, not rounded; 0 without a term or a rate. */
export function monthlyPaymentOf(loan: number, percentAYear: number, years: number): number {
  const [rate, months] = [percentAYear / 1200, 12 * years];
  return rate && months ? (loan * rate) / (1 - (1 + rate) ** -months) : 0;
}

/** The lowest monthly household income that carries an instalment beside other debts, in whole units. */
export function minimumIncomeOf(
  payment: number,
  otherDebts: number,
  { HideMSR }: { HideMSR?: boolean },
): number {
  if (!(payment > 0)) return 0;
  const forAllDebts = (payment + otherDebts) / TOTAL_DEBT_RATIO;
  return Math.round(HideMSR ? forAllDebts : Math.max(forAllDebts, payment / MORTGAGE_RATIO));
}
