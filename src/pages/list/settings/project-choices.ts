import { sameId } from '#core/functions/ids';
import type { FilterProject } from '#core/models/filter-lists';
import type { Id } from '#core/models/id';
import type { SelectionItem } from '#core/models/selection-item';

/** Name of the group of projects that have none. */
const NO_GROUP = '-';

/**
 * The projects as entries of a pick list; a tick means that their notices are pushed. With several groups, each has an
 * entry as its heading.
 */
export function groupPropertyList(
  projects: readonly FilterProject[],
  silent: readonly Id[],
): SelectionItem[] {
  // A record without a prototype takes any name as a key, and puts numeric keys first.
  const groups = Object.create(null) as Record<string, SelectionItem[]>;
  for (const { Id: value, Name: text, AdditionalInfo } of projects) {
    const parentId = AdditionalInfo || NO_GROUP;
    const checked = !silent.some((id) => sameId(id, value));
    (groups[parentId] ??= []).push({ value, text, parentId, checked });
  }
  const blocks = Object.entries(groups);
  if (blocks.length < 2) return blocks.flatMap(([, entries]) => entries);
  return blocks.flatMap(([name, entries]) => [
    { value: name, text: name, checked: entries.every(({ checked }) => checked) },
    ...entries,
  ]);
}
