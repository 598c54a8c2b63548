import type { UnitHoldStatus } from '../../../../domain/units/records/unit-record';

/** The time that is left: "1h 5m" above an hour, else "4m 9s". */
export function getHoldCountDownDisplayTime(seconds: number): string {
  const minutes = Math.floor(seconds / 60);
  return seconds > 3600
    ? `${Math.floor(minutes / 60)}h ${minutes % 60}m`
    : `${minutes}m ${seconds % 60}s`;
}

/** Whether the user's own holds have reached their limit, or are one short of it. */
export function holdLimit(hold: UnitHoldStatus): 'reached' | 'one left' | undefined {
  if (hold.AgentName || hold.MaxHoldPerUser == null) return undefined;
  const left = hold.MaxHoldPerUser - (hold.TotalUnitsOnHold ?? 0);
  if (left <= 0) return 'reached';
  return left === 1 ? 'one left' : undefined;
}
