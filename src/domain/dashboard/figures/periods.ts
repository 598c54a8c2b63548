import { DashboardPeriod } from '#core/constants/dashboard-codes';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { PeriodOption } from '../dashboard-query';

/** Whether there is a period before this one to compare with: not for the lifetime. */
export function hasTrend(period: PeriodOption | undefined): boolean {
  return !sameId(period?.Value, DashboardPeriod.LIFETIME);
}

/** How many labels the revenue chart's time axis has room for. */
export function xAxisLabelLimit(period: Id | undefined): number {
  const hasLongLabels = [DashboardPeriod.LIFETIME, DashboardPeriod.THIS_MONTH];
  return hasLongLabels.some((value) => sameId(value, period)) ? 5 : 10;
}
