import type { BookingHistoryItem } from '#domain/bookings/booking-details';

/** How far a step of a booking has come. */
export type StepStatus = 'complete' | 'active' | 'pending' | 'rejected';

/** A step as the timeline takes it. */
export interface HistoryStep extends BookingHistoryItem {
  Status: StepStatus;
}

/** The status of each `Point` that isn't complete. */
export type StatusByPoint = Readonly<Partial<Record<number, StepStatus>>>;

/** What buyers see: a rejected step counts as complete. */
export const BUYER_STATUSES: StatusByPoint = { 2: 'active', 3: 'pending' };
/** What the sales team sees. */
export const SALES_STATUSES: StatusByPoint = { ...BUYER_STATUSES, 4: 'rejected' };

/** Copies of a booking's history items, each with its status. */
export function historySteps(
  items: readonly BookingHistoryItem[] | null | undefined,
  statuses: StatusByPoint,
): HistoryStep[] {
  return (items ?? []).map((item) => ({ ...item, Status: statuses[item.Point] ?? 'complete' }));
}
