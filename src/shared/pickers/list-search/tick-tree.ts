import type { Id } from '#core/models/id';
import type { SelectionItem } from '#core/models/selection-item';

/** How many entries of a pick list are ticked. */
export type Extent = 'none' | 'some' | 'all';

/** Whether an entry heads a group. */
export function isGroup(entry: SelectionItem): boolean {
  return !entry.parentId;
}

/** The entries that can be chosen: in a grouped list all but the headings. */
export function choices<T extends SelectionItem>(entries: readonly T[], grouped = false): T[] {
  return entries.filter((entry) => !grouped || !isGroup(entry));
}

/** The entries under each group. */
export function byGroup<T extends SelectionItem>(entries: readonly T[]): GroupedEntries<T> {
  const groups = new Map<string, T[]>();
  for (const entry of choices(entries, true)) {
    const group = groups.get(String(entry.parentId));
    if (group) group.push(entry);
    else groups.set(String(entry.parentId), [entry]);
  }
  return { of: (group) => groups.get(String(group)) ?? [] };
}

export interface GroupedEntries<T> {
  of(group: Id): readonly T[];
}

/**
 * The ticks of a pick list. A group has none of its own: it shows the state of its entries. A change returns a new
 * tree.
 */
export class TickTree<T extends SelectionItem = SelectionItem> {
  private constructor(
    private readonly leaves: readonly T[],
    private readonly groups: GroupedEntries<T> | undefined,
    private readonly keys: ReadonlySet<string>,
  ) {}

  /** The initial ticks of the entries. */
  static of<T extends SelectionItem>(entries: readonly T[], grouped = false): TickTree<T> {
    const leaves = choices(entries, grouped);
    const ticked = leaves.filter((entry) => entry.checked).map(keyOf);
    return new TickTree(leaves, grouped ? byGroup(entries) : undefined, new Set(ticked));
  }

  /** The state of the whole list. */
  get extent(): Extent {
    return this.extentOf(this.leaves);
  }

  /** The ticked entries; groups are never among them. */
  get ticked(): T[] {
    return this.leaves.filter((entry) => this.keys.has(keyOf(entry)));
  }

  get unticked(): T[] {
    return this.leaves.filter((entry) => !this.keys.has(keyOf(entry)));
  }

  /** The state of an entry, or of all entries of a group together. */
  at(entry: T): Extent {
    return this.extentOf(this.under(entry));
  }

  /** Toggles an entry; a group toggles all its entries. */
  toggle(entry: T): TickTree<T> {
    return this.set(this.under(entry), this.at(entry) !== 'all');
  }

  setAll(ticked: boolean): TickTree<T> {
    return this.set(this.leaves, ticked);
  }

  private set(entries: readonly T[], ticked: boolean): TickTree<T> {
    const keys = new Set(this.keys);
    for (const entry of entries) {
      if (ticked) keys.add(keyOf(entry));
      else keys.delete(keyOf(entry));
    }
    return new TickTree(this.leaves, this.groups, keys);
  }

  private under(entry: T): readonly T[] {
    return this.groups && isGroup(entry) ? this.groups.of(entry.value) : [entry];
  }

  private extentOf(entries: readonly T[]): Extent {
    const count = entries.filter((entry) => this.keys.has(keyOf(entry))).length;
    if (!count) return 'none';
    return count === entries.length ? 'all' : 'some';
  }
}

/** Two groups may contain the same entry, each with a tick of its own. */
function keyOf(entry: SelectionItem): string {
  return `${entry.parentId ?? ''}/${entry.value}`;
}
