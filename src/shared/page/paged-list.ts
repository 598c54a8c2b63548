import { computed, signal } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import { load } from './load';

/** One page of a list, as it was fetched. Add other data of the reply, such as a total. */
export interface ListPage<T> {
  items: readonly T[];
  isLast: boolean;
}

export interface PagedListOptions<T, Page> {
  /** The index by which the service knows the first page; 1 when absent. */
  firstIndex?: number;
  /** Merges a further page into the existing entries, for lists of groups. Without it the page is appended. */
  merge?: (existing: readonly T[], page: readonly T[]) => readonly T[];
  /** Whether the blocking loader shows while the first page loads. */
  loader?: boolean | (() => boolean);
  onLoaded?: (page: Page, index: number) => unknown;
  onError?: (error: unknown, index: number) => unknown;
}

/** A `merge` that leaves out repeats: an entry that was added in the meantime pushes another onto the next page. */
export function appendNew<T extends { Id?: Id }>(existing: readonly T[], page: readonly T[]): T[] {
  return appendNewBy<T>(({ Id }) => Id)(existing, page);
}

/** `appendNew` for entries whose id has another name. */
export function appendNewBy<T>(idOf: (entry: T) => Id | null | undefined) {
  return (existing: readonly T[], page: readonly T[]): T[] => [
    ...existing,
    ...page.filter((entry) => !existing.some((one) => sameId(idOf(one), idOf(entry)))),
  ];
}

/**
 * A list that the service sends page by page. A failed page is requested again; pages requested before the last
 * `reload` are dropped. Put an `<app-more-cards>` after its last card, and create it in an injection context.
 */
export class PagedList<T, Page extends ListPage<T> = ListPage<T>> {
  private readonly entries = signal<readonly T[]>([]);
  /** The index of the page that is needed next; none before the first request and after the last page. */
  private readonly nextIndex = signal<number | undefined>(undefined);
  /** Entries have disappeared from the service's pages, and those after them have moved up. */
  private hasMovedUp = false;
  private readonly page = load((index: number) => this.fetch(index), {
    loader: (index) => index === this.firstIndex && this.showsLoader(),
    onLoaded: (page, index) => this.take(page, index),
    onError: (error, index) => this.options.onError?.(error, index),
  });

  /** The entries of all pages so far. They stay during a reload, and when it fails. */
  readonly shown = this.entries.asReadonly();
  /** The page that arrived last. */
  readonly lastPage = this.page.value;
  readonly isLoading = this.page.isLoading;
  readonly failed = this.page.failed;
  /** A page after the first is loading. */
  readonly isLoadingMore = computed(() => this.isLoading() && this.nextIndex() !== this.firstIndex);
  /** The service has answered, and has nothing. */
  readonly isEmpty = computed(() => this.page.hasValue() && !this.entries().length);

  constructor(
    private readonly fetchPage: (index: number) => Promise<Page & ListPage<T>>,
    private readonly options: PagedListOptions<T, Page> = {},
  ) {}

  /** Starts again at the first page. Resolves with whether it was used. */
  reload(): Promise<boolean> {
    this.nextIndex.set(this.firstIndex);
    return this.page.run(this.firstIndex);
  }

  /** Asks for the next page, or for the one that failed. Undefined when there is none, or one is loading. */
  showMore(): Promise<boolean> | undefined {
    const index = this.nextIndex();
    return index === undefined || this.isLoading() ? undefined : this.page.run(index);
  }

  /** Replaces the entries, as after a change to one of them. Paging goes on where it was. */
  update(change: (items: readonly T[]) => readonly T[]): void {
    this.entries.update(change);
  }

  /**
   * Call it when loaded entries may have disappeared from the service's pages: the next page is then loaded together
   * with the one before it, onto which its first entries have moved. The list's `merge` must leave out repeats.
   */
  overlapNextPage(): void {
    this.hasMovedUp = true;
  }

  /** Empties the list. A pending page is dropped. */
  reset(): void {
    this.page.reset();
    this.entries.set([]);
    this.nextIndex.set(undefined);
  }

  private get firstIndex(): number {
    return this.options.firstIndex ?? 1;
  }

  private async fetch(index: number): Promise<Page & ListPage<T>> {
    if (!this.hasMovedUp || index === this.firstIndex) return this.fetchPage(index);
    const [before, page] = await Promise.all([this.fetchPage(index - 1), this.fetchPage(index)]);
    return { ...page, items: this.merge(before.items, page.items) };
  }

  private showsLoader(): boolean {
    const { loader } = this.options;
    return typeof loader === 'function' ? loader() : !!loader;
  }

  private take(page: Page, index: number): unknown {
    this.entries.update((existing) =>
      this.merge(index === this.firstIndex ? [] : existing, page.items),
    );
    this.nextIndex.set(page.isLast ? undefined : index + 1);
    this.hasMovedUp = false;
    return this.options.onLoaded?.(page, index);
  }

  private merge(existing: readonly T[], page: readonly T[]): readonly T[] {
    return this.options.merge?.(existing, page) ?? [...existing, ...page];
  }
}
