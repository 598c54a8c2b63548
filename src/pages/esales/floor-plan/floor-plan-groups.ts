import { FilterItemType } from '#core/constants/list-codes';
import { sameId } from '#core/functions/ids';
import type { FilterItem } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { FloorPlanRecord } from '#domain/projects/floor-plan/floor-plan-record';
import type { FloorPlanReply } from './floor-plan.service';

/** Consecutive plans of one unit type. */
export interface FloorPlanGroup {
  group: string;
  /** How many plans it has, drawn or not. */
  count: number;
  /** Those that are drawn. */
  floorplans: FloorPlanRecord[];
}

/** The plans of a reply, with the fields that their cards need from the reply and the project. */
export function plansOf(reply: FloorPlanReply | undefined, hideUnits: boolean): FloorPlanRecord[] {
  return (reply?.FloorPlans ?? []).map((plan) => ({
    ...plan,
    ViewStatus: reply?.ViewStatus,
    HideUnitList: hideUnits || !plan.AvailableUnits,
  }));
}

/** The plans in runs of the same type, with the first `drawn` plans. A plan without a type is a run of its own. */
export function groupPlans(plans: readonly FloorPlanRecord[], drawn: number): FloorPlanGroup[] {
  const groups: FloorPlanGroup[] = [];
  for (const [position, plan] of plans.entries()) {
    let run = groups.at(-1);
    if (!run?.group || run.group !== plan.UnitType) {
      run = { group: plan.UnitType ?? '', count: 0, floorplans: [] };
      groups.push(run);
    }
    run.count += 1;
    if (position < drawn) run.floorplans.push(plan);
  }
  return groups;
}

/** The filters with the given values chosen, as ids by filter key. */
export function preselected(
  filters: readonly FilterItem[],
  wanted: Partial<Record<string, readonly Id[]>> = {},
): FilterItem[] {
  return filters.map((filter) => {
    const ids = wanted[filter.Key];
    if (!ids || filter.Type === FilterItemType.RANGE) return filter;
    const Values = filter.Values?.map((value) =>
      ids.some((id) => sameId(id, value.Id)) ? { ...value, Selected: true } : value,
    );
    return { ...filter, Values };
  });
}
