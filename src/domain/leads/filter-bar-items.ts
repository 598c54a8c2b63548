import { FilterItemType } from '#core/constants/list-codes';
import { sameId } from '#core/functions/ids';
import type { FilterItem, RequestFilter } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { NamedEntry } from '#core/models/locale-settings';
import type { SelectedFilter } from '#core/models/selected-filter';

/** The keys of the projects and of the agents in a dashboard's filter bar. */
export type FilterBarKey = 'Projects' | 'SalesReps';

/** A filter of the bar that offers these entries. */
export function barItem(
  Key: FilterBarKey,
  Title: string,
  entries: readonly NamedEntry[],
): FilterItem {
  const Values = entries.map(({ Id, Name }) => ({ Id, Value: Name, Default: false }));
  return { Key, Title, Type: FilterItemType.MULTI_SELECTION, Values };
}

/** The bar's filters with these values of one of them chosen. */
export function withChosenValues(
  key: FilterBarKey,
  ids: readonly Id[] | null | undefined,
  items: readonly FilterItem[],
): FilterItem[] {
  const isChosen = (id: Id | undefined) => ids?.some((chosen) => sameId(chosen, id));
  return items.map((item) => {
    if (item.Key !== key) return item;
    const Values = item.Values?.map((value) =>
      isChosen(value.Id) ? { ...value, Selected: true } : value,
    );
    return { ...item, Values };
  });
}

/** The bar's choices, in the format of requests. */
export function barChoicesAsFilter(formatted: RequestFilter | undefined): SelectedFilter {
  const chosen = formatted as Partial<Record<FilterBarKey, Id[]>> | undefined;
  return chosen ? { Property: chosen.Projects, Agent: chosen.SalesReps } : {};
}
