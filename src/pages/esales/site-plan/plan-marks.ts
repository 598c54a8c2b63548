import type { Id } from '#core/models/id';
import type { StatusSetting } from '#core/models/locale-settings';
import type { PlanUnit, SitePlanMapItem, SitePlanRecord, UnitUpdate } from './site-plan-record';

type StatusOf = (code: Id | undefined) => StatusSetting | undefined;

/** Of a status that the organisation doesn't list. */
const UNLISTED = { Color: '#CCCCCC', Alpha: undefined };

/** Whether any item of a plan is a unit. */
export function hasUnits(plan: SitePlanRecord | undefined): boolean {
  return !!plan?.MapJson?.some(({ Id }) => Id);
}

/** The plan with the data and colours of these units, and without all others. */
export function withUnits(
  plan: SitePlanRecord,
  units: readonly PlanUnit[],
  statusOf: StatusOf,
): SitePlanRecord {
  const unitOf = byId(units);
  return mapItems(plan, (item) => {
    if (!item.Id) return item;
    const unit = unitOf(item.Id);
    if (!unit) return { ...item, Inactive: true };
    const { Inactive, Name, UnitType, Fields, StatusId } = unit;
    const marks = { Inactive, Name, UnitType, Fields, UnitStatusId: StatusId };
    return { ...item, ...marks, ...coloursOf(StatusId, statusOf) };
  });
}

/** The plan with the units' present colours and interests; the same record when none has changed. */
export function withUpdates(
  plan: SitePlanRecord,
  updates: readonly UnitUpdate[],
  statusOf: StatusOf,
): SitePlanRecord {
  const updateOf = byId(updates);
  return mapItems(plan, (item) => {
    const update = item.Id ? updateOf(item.Id) : undefined;
    if (!update) return item;
    const { InterestCount, UnitStatusId } = update;
    if (InterestCount === item.InterestCount && UnitStatusId === item.UnitStatusId) return item;
    return { ...item, InterestCount, UnitStatusId, ...coloursOf(UnitStatusId, statusOf) };
  });
}

/** The plan with all items that a filter removed. */
export function withAllItems(plan: SitePlanRecord): SitePlanRecord {
  return mapItems(plan, (item) => (item.Inactive ? { ...item, Inactive: false } : item));
}

/** A unit without a status keeps its colours. */
function coloursOf(
  code: Id | null | undefined,
  statusOf: StatusOf,
): Pick<SitePlanMapItem, 'Color' | 'Alpha'> {
  if (code == null) return {};
  const { Color, Alpha } = statusOf(code) ?? UNLISTED;
  return { Color, Alpha };
}

function mapItems(
  plan: SitePlanRecord,
  change: (item: SitePlanMapItem) => SitePlanMapItem,
): SitePlanRecord {
  const before = plan.MapJson ?? [];
  const MapJson = before.map(change);
  return MapJson.some((item, index) => item !== before[index]) ? { ...plan, MapJson } : plan;
}

function byId<T extends { Id: Id }>(entries: readonly T[]): (id: Id) => T | undefined {
  const index = new Map(entries.map((entry) => [String(entry.Id), entry]));
  return (id) => index.get(String(id));
}
