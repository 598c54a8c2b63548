import type { SelectionItem } from '#core/models/selection-item';
import { byGroup, isGroup } from './tick-tree';

/** The entries whose text contains the search text, ignoring case. */
export function findEntries<T extends SelectionItem>(entries: readonly T[], search: string): T[] {
  const wanted = plain(search);
  return entries.filter((entry) => plain(entry.text).includes(wanted));
}

/** The groups with a match, each followed by its matches. The name of its group counts as part of an entry's text. */
export function findInGroups<T extends SelectionItem>(entries: readonly T[], search: string): T[] {
  const wanted = plain(search);
  const matches = byGroup(
    entries.filter((entry) => plain(`${entry.text} ${entry.parentName ?? ''}`).includes(wanted)),
  );
  return entries.filter(isGroup).flatMap((group) => {
    const found = matches.of(group.value);
    return found.length ? [group, ...found] : [];
  });
}

/** Phone keyboards add a blank after each word. */
function plain(text: string): string {
  return text.trim().toLowerCase();
}
