import { PriceFieldNumber } from '#core/constants/price-codes';
import { roundTo } from '#core/functions/amounts';
import { sameId } from '#core/functions/ids';
import type { Translate } from '#core/models/translate';
import type { PriceField } from './price-field';
import { percentOf, type ScheduleRow, type ScheduleStage } from './schedule';

/** How the balance is paid. */
const Balance = { CASH: 1, ONE_SUM: 2, WITH_LUMP_SUM: 3 } as const;
const BALANCE_TITLES: Readonly<Record<number, string>> = {
  [Balance.CASH]: 'lbl_PSID_PAYMENT3_CASH',
  [Balance.ONE_SUM]: 'lbl_PSID_PAYMENT3_KPA',
  [Balance.WITH_LUMP_SUM]: 'lbl_PSID_PAYMENT3_INSTALLMENT',
};

/** The payment from which the booking fee is deducted; 0 means the balance too. */
const FeeOff = { BALANCE: 1, PRICE: 2, FIRST_INSTALMENTS: 3, ALL_INSTALMENTS: 4 } as const;

/** How one of a unit's prices is paid in Indonesia. */
export interface PaymentPlanSetting {
  /** The `PriceFieldNumber` of that price. */
  PsIDPriceNum: number;
  /** How the balance is paid: 1 in instalments, 2 as one sum, 3 in instalments and a lump sum. */
  PsIDType: number;
  /**
   * The payment from which the booking fee is deducted: 0 and 1 the balance, 2 the price, 3 the first and 4 all down
   * payments.
   */
  PsIDDpType?: number;
  PsIDDpPercentage?: number;
  PsIDDpDueAfterBookingDays?: number;
  PsIDDpNumberInstallments?: number;
  PsIDCashNumInstallments?: number;
  PsIDCashDueAfterBookingDays?: number;
  PsLastLumpSumPercentage?: number;
}

/** What is bought, and when. */
export interface Purchase {
  netPrice: number;
  bookingFee: number;
  bookingDate: Date;
}

/** The plan for a list price. Of several prices with this amount the last counts; of none, the unit's first price. */
export function planForPrice(
  plans: readonly PaymentPlanSetting[] | null | undefined,
  prices: readonly PriceField[],
  listPrice: number,
): PaymentPlanSetting | undefined {
  const field = prices.filter(({ Value }) => Number(Value) === listPrice).at(-1);
  const numbers: Readonly<Record<string, number>> = PriceFieldNumber;
  const number = field ? numbers[field.Id] : PriceFieldNumber.formatPrice;
  return plans?.find(({ PsIDPriceNum }) => sameId(PsIDPriceNum, number));
}

/** The dated payments of a plan: booking fee, down payment, balance, lump sum, and their total. */
export function indonesianPlan(
  plan: PaymentPlanSetting,
  purchase: Purchase,
  translate: Translate,
  formatDay: (day: Date) => string,
): ScheduleStage[] {
  const { bookingFee, bookingDate } = purchase;
  const { downPayments, balance, lumpSum, total } = amountsOf(plan, purchase);
  const stage = (key: string, rows: ScheduleRow[]) => ({ title: translate(key), rows });
  const oneSum = (key: string, amount: number, rowKey = `${key}_DESC`) =>
    stage(key, [{ description: translate(rowKey), amount }]);
  const monthly = (key: string, amounts: readonly number[], daysToFirst = 0) => {
    const first = later(bookingDate, 0, daysToFirst);
    const rows = amounts.map((amount, month) => ({
      description: `${translate(`${key}_DESC`)}${month + 1} (${formatDay(later(first, month, 0))})`,
      amount,
    }));
    return stage(key, rows);
  };

  const description = `${translate('lbl_PSID_PAYMENT1_DESC')} (${formatDay(bookingDate)})`;
  const stages = [stage('lbl_PSID_PAYMENT1', [{ description, amount: bookingFee }])];
  if (downPayments.length)
    stages.push(monthly('lbl_PSID_PAYMENT2', downPayments, plan.PsIDDpDueAfterBookingDays));
  const title = BALANCE_TITLES[plan.PsIDType];
  const instalments = split(balance, plan.PsIDCashNumInstallments ?? 0);
  if (title && plan.PsIDType === Balance.ONE_SUM) stages.push(oneSum(title, balance));
  else if (title) stages.push(monthly(title, instalments, plan.PsIDCashDueAfterBookingDays));
  if (plan.PsIDType === Balance.WITH_LUMP_SUM)
    stages.push(oneSum('lbl_PSID_PAYMENT3_LUMPSUM', lumpSum));
  return [...stages, oneSum('lbl_PSID_TOTAL', total, 'lbl_TOTAL')];
}

function amountsOf(plan: PaymentPlanSetting, { netPrice, bookingFee: fee }: Purchase) {
  const feeOff = plan.PsIDDpType || FeeOff.BALANCE;
  const price = feeOff === FeeOff.PRICE ? netPrice - fee : netPrice;
  const down = percentOf(price, plan.PsIDDpPercentage ?? 0);
  const isOffDown = feeOff === FeeOff.FIRST_INSTALMENTS || feeOff === FeeOff.ALL_INSTALMENTS;
  const offDown = isOffDown ? Math.min(fee, down) : 0;
  // The part of the fee that the down payment doesn't cover is deducted from the balance.
  const offBalance = isOffDown || feeOff === FeeOff.BALANCE ? fee - offDown : 0;

  const hasLumpSum = plan.PsIDType === Balance.WITH_LUMP_SUM;
  const lumpSum = hasLumpSum ? percentOf(price, plan.PsLastLumpSumPercentage ?? 0) : 0;
  const balance = plan.PsIDType in BALANCE_TITLES ? price - down - offBalance - lumpSum : 0;
  const count = plan.PsIDDpNumberInstallments || 1;
  const shares =
    feeOff === FeeOff.FIRST_INSTALMENTS
      ? lessFromStart(split(down, count), offDown)
      : split(down - offDown, count);
  const downPayments = shares.filter((amount) => roundTo(amount) > 0);
  return { downPayments, balance, lumpSum, total: fee + down - offDown + balance + lumpSum };
}

function split(amount: number, count: number): number[] {
  return Array.from({ length: count }, () => amount / count);
}

/** Equal instalments after a sum has paid off the first of them. */
function lessFromStart(instalments: readonly number[], paid: number): number[] {
  return instalments.map((amount, index) => Math.min(amount, (index + 1) * amount - paid));
}

/** A day that its month doesn't have runs over into the next: a month after 31 January is 3 March. */
function later(day: Date, months: number, days: number): Date {
  return new Date(day.getFullYear(), day.getMonth() + months, day.getDate() + days);
}
