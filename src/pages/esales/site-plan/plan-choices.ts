import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { FilterSettings, StatusSetting } from '#core/models/locale-settings';
import type { SelectionItem } from '#core/models/selection-item';
import type { SitePlanEntry } from '#domain/units/plan-list';

/** The entries of the plan selector: the plans in their order, a heading before the first of each group. */
export function planOptions(plans: readonly SitePlanEntry[], shown?: Id): SelectionItem[] {
  return plans.flatMap(({ Id, Name, GroupName, Collapsible }, index) => {
    const entry = { value: Id, text: Name, checked: sameId(Id, shown), parentId: GroupName };
    const isFirst = plans.findIndex((plan) => plan.GroupName === GroupName) === index;
    if (!GroupName || !isFirst) return [entry];
    return [{ value: GroupName, text: GroupName, checked: false, collapsible: Collapsible }, entry];
  });
}

/** The statuses of the legend: those that the project's status filter offers, in its order. */
export function legendOf(
  settings: FilterSettings | null | undefined,
  statuses: readonly StatusSetting[],
): StatusSetting[] {
  const offered = settings?.ListFilters?.find(({ Key }) => Key === 'Status')?.Values;
  const values = offered?.length ? offered : settings?.Defaults?.StatusList?.Values;
  return (values ?? []).flatMap(({ Id }) => statuses.filter((status) => sameId(status.Id, Id)));
}
