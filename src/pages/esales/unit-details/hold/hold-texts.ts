import type { UnitHoldStatus } from '#domain/units/records/unit-record';

/** Whether the user's own holds have reached their limit, or are one short of it. */
export function holdLimit(hold: UnitHoldStatus): 'reached' | 'one left' | undefined {
  if (hold.AgentName || hold.MaxHoldPerUser == null) return undefined;
  const left = hold.MaxHoldPerUser - (hold.TotalUnitsOnHold ?? 0);
  if (left <= 0) return 'reached';
  return left === 1 ? 'one left' : undefined;
}
