import { FilterItemType, InOut } from '#core/constants/list-codes';
import { sameId } from '#core/functions/ids';
import { mergeFirstFields } from '#core/functions/lists';
import type { FilterChange, FilterItem, FilterValue, RequestFilter } from '#core/models/filter';
import type { SelectionItem } from '#core/models/selection-item';

/** The values that are chosen. */
export function chosenValues({ Values }: FilterItem): FilterValue[] {
  return (Values ?? []).filter((value) => value.Selected);
}

/** The names of the chosen values in one line; nothing when there is none. */
export function chosenText(filter: FilterItem): string | undefined {
  return (
    chosenValues(filter)
      .map((value) => value.Value)
      .join(', ') || undefined
  );
}

/** Sets each untouched value of a switch to its default. */
export function withDefaults(filter: FilterItem): FilterItem {
  const Values = filter.Values?.map((value) => ({
    ...value,
    Selected: value.Selected ?? value.Default,
  }));
  return { ...filter, Values };
}

/** Completes the filters for a request: picked entries follow the marks of the values, switches take their defaults. */
export function setSelectedData(filters: readonly FilterItem[]): FilterItem[] {
  return filters.map((filter) => {
    switch (filter.Type) {
      case FilterItemType.MULTI_SELECTION:
      case FilterItemType.SINGLE_SELECTION:
        return withPickedEntries(filter);
      case FilterItemType.TOGGLE:
        return withDefaults(filter);
      default:
        return filter;
    }
  });
}

/** What a bar emits to its screen about filters from the screen itself (`IN`) or from the user. */
export function filterChange(filters: readonly FilterItem[], from: InOut): FilterChange {
  const filterItems = setSelectedData(filters);
  const filterForApi = getFilterForApi(filterItems, from);
  return {
    filterItems,
    ignoreChanges: from === InOut.IN,
    filterForApi,
    ...(filterForApi.length && { filterForApiFormatted: mergeFirstFields(filterForApi) }),
  };
}

/** The filters in the format of requests: one record for each that restricts anything. */
export function getFilterForApi(filters: readonly FilterItem[], from: InOut): RequestFilter[] {
  return filters.flatMap((filter) => {
    const value = requestValue(filter, from);
    return value === undefined ? [] : [{ [filter.Key]: value }];
  });
}

/** The filters without any choice: ranges at their limits, dates empty, nothing selected. */
export function clearedFilters(filters: readonly FilterItem[]): FilterItem[] {
  return filters.map((filter) => {
    const change = (clear: (value: FilterValue) => Partial<FilterValue>): FilterItem => ({
      ...filter,
      Values: filter.Values?.map((value) => ({ ...value, ...clear(value) })),
    });
    switch (filter.Type) {
      case FilterItemType.RANGE:
        return change(({ Min, Max }) => ({ SelectedMin: Min, SelectedMax: Max }));
      case FilterItemType.DATE:
        return change(() => ({ From: '', To: '' }));
      default:
        return {
          ...change(() => ({ Selected: undefined })),
          selectedData: undefined,
          selectedText: undefined,
        };
    }
  });
}

/** All and none mean the same, no restriction, and leave no picked entries. */
function withPickedEntries(filter: FilterItem): FilterItem {
  const chosen = chosenValues(filter);
  const restricts = chosen.length > 0 && chosen.length < filter.Values!.length;
  const selectedData = restricts ? chosen.map(asEntry) : undefined;
  return { ...filter, selectedData, selectedText: filter.selectedText && chosenText(filter) };
}

function asEntry({ Id = '', Value = '' }: FilterValue): SelectionItem {
  return { value: Id, text: Value, checked: true };
}

function requestValue(filter: FilterItem, from: InOut): unknown {
  const first = filter.Values?.[0];
  switch (filter.Type) {
    case FilterItemType.RANGE:
      return first && chosenRange(first);
    case FilterItemType.DATE:
      return first?.From || first?.To ? { To: first.To, From: first.From } : undefined;
    case FilterItemType.TOGGLE:
      return first?.Selected ? true : undefined;
  }
  const ids =
    filter.Type === FilterItemType.MULTI_SELECTION && from === InOut.OUT
      ? filter.selectedData?.map((entry) => entry.value)
      : chosenValues(filter).map((value) => value.Id);
  return ids?.length ? ids : undefined;
}

/** A bound of 0 means that none was chosen. */
function chosenRange({ Min, Max, SelectedMin, SelectedMax }: FilterValue): unknown {
  const isChosen =
    (SelectedMin && !sameId(SelectedMin, Min)) || (SelectedMax && !sameId(SelectedMax, Max));
  return isChosen ? { Min: SelectedMin, Max: SelectedMax } : undefined;
}
