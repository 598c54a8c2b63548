import { uniqueBy } from '#core/functions/lists';
import type { FilterItem, FilterValue } from '#core/models/filter';
import type { SelectionItem } from '#core/models/selection-item';
import type { Ticked } from '#shared/pickers/list-search/pick-list.service';
import { chosenText } from '#shared/util/request-filter';

/** The group of places without a region. */
const NO_REGION = '-';

/** The values of a filter as a pick list; those of places are under their regions. */
export function choicesOf(filter: FilterItem): { entries: SelectionItem[]; grouped: boolean } {
  const values = filter.Values ?? [];
  // If nothing is chosen, everything passes.
  const isOpen = !values.some((value) => value.Selected);
  const entries = values.map((value) => entryOf(value, isOpen || !!value.Selected));
  const regions =
    filter.Key === 'Location' ? uniqueBy(values.map(parentOf), ['parentId', 'parentName']) : [];
  if (regions.length < 2) return { entries, grouped: false };

  const groups = regions.flatMap((parent) => {
    const isInside = ({ parentId, parentName }: typeof parent) =>
      parentId === parent.parentId && parentName === parent.parentName;
    const places = values.flatMap((value, place) =>
      isInside(parentOf(value)) ? [{ ...entries[place]!, greyed: false, ...parent }] : [],
    );
    return [{ value: parent.parentId, text: parent.parentName }, ...places];
  });
  return { entries: groups, grouped: true };
}

/** Takes over what the user ticked. All and none mean the same: no restriction. */
export function withTicked(
  filter: FilterItem,
  { extent, entries }: Ticked<SelectionItem>,
): FilterItem {
  const selectedData = extent === 'some' ? entries : [];
  const ids = new Set(selectedData.map((entry) => String(entry.value)));
  const Values = filter.Values?.map((value) => ({ ...value, Selected: ids.has(String(value.Id)) }));
  const changed = { ...filter, selectedData, Values };
  return { ...changed, selectedText: chosenText(changed) };
}

function parentOf({ ParentId, ParentName }: FilterValue) {
  return { parentId: ParentId || NO_REGION, parentName: ParentName || NO_REGION };
}

function entryOf({ Id = '', Value = '', InActive }: FilterValue, checked: boolean): SelectionItem {
  return { value: Id, text: Value, greyed: InActive, checked };
}
