import { sum } from '#core/functions/lists';
import { sameData } from '#core/functions/same-data';

/** One page of a list, as it was fetched. Add other data of the reply. */
export interface ListPage<T> {
  items: readonly T[];
  /** How many entries the service has on all pages. */
  total?: number;
  /** Needed only where the service sends no totals. */
  isLast?: boolean;
}

/** How many entries of a group have loaded, and how many the service has on all pages. */
export interface GroupCount {
  name: unknown;
  loaded: number;
  total: number;
}

/** How the pages of a list join. */
export interface Joining<T> {
  /** Merges a further page into the existing entries, for lists of groups. Without it the page is appended. */
  merge?: (existing: readonly T[], page: readonly T[]) => readonly T[];
  /** For lists of groups that have a total each. */
  count?: (group: T, position: number) => GroupCount;
}

/** Numbers of entries by the group's name. A list without groups counts as one. */
type Counts = ReadonlyMap<unknown, number>;

/** The pages of a list that have loaded so far, in one. */
export class LoadedPages<T, Page extends ListPage<T>> {
  constructor(
    private readonly joining: Joining<T>,
    readonly entries: readonly T[] = [],
    /** The service's largest totals, since a later page may count itself alone; none if it sends none. */
    private readonly totals: Counts = new Map(),
    /** The page that arrived last. */
    readonly page?: Page,
  ) {}

  /** How many entries the service has on all pages, where it says so. */
  get total(): number | undefined {
    return this.totals.size ? sum([...this.totals.values()]) : undefined;
  }

  /** Whether nothing follows the last page: it was empty, or each group is whole. */
  get isLast(): boolean {
    const { items = [], isLast = true } = this.page ?? {};
    if (!sum([...this.sizes(items).values()])) return true;
    if (!this.totals.size) return isLast;
    const sizes = this.sizes(this.entries);
    return [...this.totals].every(([group, total]) => (sizes.get(group) ?? 0) >= total);
  }

  with(next: Page): LoadedPages<T, Page> {
    const { merge, count } = this.joining;
    const page = this.repeatsLast(next) ? { ...next, items: [] } : next;
    const entries = merge?.(this.entries, page.items) ?? [...this.entries, ...page.items];
    const groups = count ? page.items.map(count) : [{ name: undefined, total: page.total }];
    const totals = new Map(this.totals);
    for (const { name, total } of groups)
      if (total != null) totals.set(name, Math.max(total, totals.get(name) ?? 0));
    return new LoadedPages(this.joining, entries, totals, page);
  }

  /** The same pages with other entries, as after a change to one of them. */
  change(edit: (entries: readonly T[]) => readonly T[]): LoadedPages<T, Page> {
    return new LoadedPages(this.joining, edit(this.entries), this.totals, this.page);
  }

  /** Whether the pages have ended without all entries: some have moved to a page that was loaded already. */
  get lacksEntries(): boolean {
    const sizes = this.sizes(this.entries);
    return (
      this.isLast && [...this.totals].some(([group, total]) => total !== (sizes.get(group) ?? 0))
    );
  }

  /**
   * After the last page some services repeat it for ever, in place of an empty one. Where a text such as "3 minutes ago"
   * has changed by then, it still has no entry that the last one lacks.
   */
  private repeatsLast({ items }: Page): boolean {
    const last = this.page?.items;
    return !!last && [items, this.joining.merge?.(last, items)].some((one) => sameData(one, last));
  }

  private sizes(entries: readonly T[]): Counts {
    const { count } = this.joining;
    if (!count) return new Map([[undefined, entries.length]]);
    return new Map(entries.map(count).map(({ name, loaded }) => [name, loaded]));
  }
}
