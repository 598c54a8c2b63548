import type { SumLine } from '#domain/booking-ui/sum-lines/sum-lines.component';
import { outstandingText } from '#domain/bookings/deposit-sums';
import type { BookingDeposits } from '../../form/deposits/booking-deposits';

/** The line of the expected deposit; none where the project expects no share of the price. */
export function expectedLines({ percentage, expected, source }: BookingDeposits): SumLine[] {
  if (!percentage) return [];
  const label = `${percentage}% ${source.translate('lbl_DepositPercentageOfUnit')}:`;
  return [{ label, value: source.money.format(expected(), 2) }];
}

/** The lines from the expected deposit to the outstanding amount; undefined while nothing is expected or entered. */
export function depositBreakdown(
  deposits: BookingDeposits,
): { lines: SumLine[]; total: SumLine } | undefined {
  const { money, translate } = deposits.source;
  const paid = paidLines(deposits);
  if (!deposits.percentage || !paid.length) return undefined;
  return {
    lines: [...expectedLines(deposits), ...paid],
    total: {
      label: `${translate('lbl_Outstanding')} ${deposits.term} (${money.symbol}):`,
      value: outstandingText(deposits.outstanding(), money),
    },
  };
}

function paidLines({ partial, paid, term, source: { money } }: BookingDeposits): SumLine[] {
  if (!partial) return paid() > 0 ? [{ label: `${term}:`, value: money.format(paid(), 2) }] : [];
  return partial.amounts().map((amount, index) => ({
    label: `${term} ${index + 1}:`,
    value: money.format(-amount, 2) || '-',
  }));
}
