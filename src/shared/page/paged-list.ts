import { computed, signal } from '@angular/core';
import { sameId } from '#core/functions/ids';
import { indexList } from '#core/functions/lists';
import type { Id } from '#core/models/id';
import { load } from './load';
import { type Joining, type ListPage, LoadedPages } from './loaded-pages';

export type { ListPage } from './loaded-pages';

export interface PagedListOptions<T, Page = ListPage<T>> extends Joining<T> {
  /** The index by which the service knows the first page; 1 when absent. */
  firstIndex?: number;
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
 *
 * When entries come or go on the server, others move from page to page, and some would never be loaded. The service's
 * totals show that at the end of the list. All pages are then loaded once more, and replace the old ones.
 */
export class PagedList<T, Page extends ListPage<T> = ListPage<T>> {
  private readonly loaded = signal<LoadedPages<T, Page> | undefined>(undefined);
  /** The index of the page that is needed next; none before the first request and after the last page. */
  private readonly nextIndex = signal<number | undefined>(undefined);
  /** The entries were loaded before the last `reload`. */
  private isOutdated = false;
  private readonly pages = load((index: number) => this.fetch(index), {
    loader: (index) => index === this.firstIndex && this.showsLoader(),
    onLoaded: (pages, index) => this.take(pages, index),
    onError: (error, index) => this.fail(error, index),
  });

  /** The entries of all pages so far. They stay while the first page is loaded again. */
  readonly shown = computed(() => this.loaded()?.entries ?? []);
  /** The page that arrived last. */
  readonly lastPage = computed(() => this.loaded()?.page);
  /** How many entries the service has on all pages, where it says so. */
  readonly total = computed(() => this.loaded()?.total);
  readonly isLoading = this.pages.isLoading;
  readonly failed = this.pages.failed;
  /** A page after the first is loading. */
  readonly isLoadingMore = computed(() => this.isLoading() && this.nextIndex() !== this.firstIndex);
  /** The service has answered, and has nothing. */
  readonly isEmpty = computed(() => !!this.loaded() && !this.shown().length);

  constructor(
    private readonly fetchPage: (index: number) => Promise<Page & ListPage<T>>,
    private readonly options: PagedListOptions<T, Page> = {},
  ) {}

  /**
   * Starts at the first page, as after a new filter or order. If that fails the old entries go, since they don't answer
   * it. Resolves with whether the page was used.
   */
  reload(): Promise<boolean> {
    this.isOutdated = true;
    return this.refresh();
  }

  /** Starts again at the first page of the same list. If that fails the entries stay. */
  refresh(): Promise<boolean> {
    this.nextIndex.set(this.firstIndex);
    return this.pages.run(this.firstIndex);
  }

  /** Asks for the next page, or for the one that failed. Undefined when there is none, or one is loading. */
  showMore(): Promise<boolean> | undefined {
    const index = this.nextIndex();
    return index === undefined || this.isLoading() ? undefined : this.pages.run(index);
  }

  /** Replaces the entries, as after a change to one of them. Paging goes on where it was. */
  update(change: (items: readonly T[]) => readonly T[]): void {
    this.loaded.update((loaded) => loaded?.change(change));
  }

  /** Empties the list. A pending page is dropped. */
  reset(): void {
    this.pages.reset();
    this.loaded.set(undefined);
    this.nextIndex.set(undefined);
  }

  private get firstIndex(): number {
    return this.options.firstIndex ?? 1;
  }

  private showsLoader(): boolean {
    const { loader } = this.options;
    return typeof loader === 'function' ? loader() : !!loader;
  }

  /** The page with this index; all up to it, if it is the last and entries are missing. */
  private async fetch(index: number): Promise<readonly Page[]> {
    const page = await this.fetchPage(index);
    if (index === this.firstIndex || !this.loaded()?.with(page).lacksEntries) return [page];
    const indexes = indexList(index - this.firstIndex + 1).map((n) => this.firstIndex + n);
    return Promise.all(indexes.map((one) => this.fetchPage(one)));
  }

  private take(pages: readonly Page[], index: number): unknown {
    const startsOver = index === this.firstIndex || pages.length > 1;
    const before = (!startsOver && this.loaded()) || new LoadedPages<T, Page>(this.options);
    const all = pages.reduce((loaded, page) => loaded.with(page), before);
    this.loaded.set(all);
    this.isOutdated = false;
    this.nextIndex.set(all.isLast ? undefined : index + 1);
    return this.options.onLoaded?.(pages.at(-1)!, index);
  }

  private fail(error: unknown, index: number): unknown {
    if (this.isOutdated) this.loaded.set(undefined);
    return this.options.onError?.(error, index);
  }
}
