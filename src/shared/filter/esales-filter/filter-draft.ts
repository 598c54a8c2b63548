import { FilterItemType } from '#core/constants/list-codes';
import { isUnreadable } from '#core/functions/dates';
import { deepCopy } from '#core/functions/lists';
import type { FilterItem, FilterValue } from '#core/models/filter';
import { asDate, isWithin } from '#shared/pickers/date-time/typed-date';
import { chosenText, withDefaults } from '#shared/util/request-filter';
import { chosenBounds } from '../range/chosen-bounds';

/** A copy of a bar's filters, with all that the editor shows. */
export function draftOf(filters: readonly FilterItem[] = []): FilterItem[] {
  return deepCopy(filters).map((filter, place) => ({
    ...withStartValues(filter),
    selectedText: chosenText(filter),
    divider: isRow(filter) && isRow(filters[place + 1]) ? 'custom' : 'default',
  }));
}

/** Toggles one value of a filter. */
export function withFlipped(filter: FilterItem, flipped: FilterValue): FilterItem {
  const Values = filter.Values?.map((value) =>
    value === flipped ? { ...value, Selected: !value.Selected } : value,
  );
  return { ...filter, Values };
}

/** Toggles one value of a switch, and unselects the others. */
export function withOnly(filter: FilterItem, flipped: FilterValue): FilterItem {
  const Values = filter.Values?.map((value) => ({
    ...value,
    Selected: value === flipped && !value.Selected,
  }));
  return { ...filter, Values };
}

/** Changes the first value of a filter, which ranges and dates use. */
export function withFirst(filter: FilterItem, change: Partial<FilterValue>): FilterItem {
  const [first, ...others] = filter.Values ?? [];
  return { ...filter, Values: [{ ...first, ...change }, ...others] };
}

/** The key of the text that says why the date filters can't be applied; undefined when they can. */
export function dateFault(filters: readonly FilterItem[]): string | undefined {
  const ranges = filters.flatMap(({ Type, Values }) =>
    Type === FilterItemType.DATE ? (Values?.[0] ?? []) : [],
  );
  if (ranges.some(({ From, To }) => isUnreadable(From) || isUnreadable(To)))
    return 'mesg_ValidDate';
  return ranges.some(endsBeforeStart) ? 'lbl_DateFilterValidation' : undefined;
}

function endsBeforeStart({ From, To }: FilterValue): boolean {
  const [from, to] = [asDate(From), asDate(To)];
  return !!from && !!to && !isWithin(to, from, to);
}

function withStartValues(filter: FilterItem): FilterItem {
  if (filter.Type === FilterItemType.TOGGLE) return withDefaults(filter);
  if (filter.Type !== FilterItemType.RANGE) return filter;
  const { lower, upper } = chosenBounds(filter.Values?.[0]);
  return withFirst(filter, { SelectedMin: lower, SelectedMax: upper });
}

/** Rows one under the other read as one list. */
function isRow(filter?: FilterItem): boolean {
  return filter?.Type === FilterItemType.MULTI_SELECTION;
}
