/** One payment of a schedule. Amounts are exact; each is rounded on its own when it is shown. */
export interface ScheduleRow {
  description: string;
  amount: number;
}

/** Payments under one title. */
export interface ScheduleStage {
  title: string;
  rows: ScheduleRow[];
}

/** The given percentage of an amount. */
export function percentOf(amount: number, percentage: number): number {
  return (amount * percentage) / 100;
}
