import { computed, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { CommunicationService } from '#core/events/communication.service';
import { TranslationService } from '#core/translation/translation.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { liveUnits } from '#domain/units/live-units';
import type { UnitGroup } from '#domain/units/records/unit-requests';
import { appendPage, keepUnchangedUnits, listedUnits } from '#domain/units/unit-groups';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import type { Pager } from '#shared/page/more-cards.component';
import { type ListPage, PagedList } from '#shared/page/paged-list';
import { ListChoices } from './list-choices';

const PAGE_SIZE = 40;

interface UnitPage extends ListPage<UnitGroup> {
  /** It was requested with a filter. */
  isFiltered: boolean;
  /** How many units match on all pages. */
  matches: number;
}

/** The units that the list has loaded so far, kept up to date. */
@Injectable()
export class ListedUnits implements Pager {
  private readonly units = inject(UnitService);
  private readonly choices = inject(ListChoices);
  private readonly translation = inject(TranslationService);
  private project?: ProjectRecord;
  /** None until the first page has loaded with the present choices. */
  private pagesLoaded = 0;
  private showsLoader = false;

  private readonly list = new PagedList<UnitGroup, UnitPage>((index) => this.fetchPage(index), {
    merge: appendPage,
    loader: () => this.showsLoader,
    onLoaded: (_, index) => (this.pagesLoaded = index),
    onError: () => this.tellFailure(),
  });
  /** All pages so far in one request, so that the list keeps its length. */
  private readonly allPages = load(() => this.fetch(this.pagesLoaded * PAGE_SIZE, 1), {
    onLoaded: ({ groups }) => this.list.update((existing) => keepUnchangedUnits(existing, groups)),
    onError: () => this.tellFailure(),
  });
  private readonly live = liveUnits(() =>
    this.pagesLoaded ? this.allPages.run() : this.list.refresh(),
  );

  /** The groups that have units. */
  readonly shown = computed(() => this.list.shown().filter(({ Units }) => Units?.length));
  readonly isLoading = this.list.isLoading;
  readonly isLoadingMore = this.list.isLoadingMore;
  readonly failed = this.list.failed;
  /** The service has answered, and has no unit. */
  readonly isEmpty = computed(() => !!this.list.lastPage() && !this.shown().length);
  /** The displayed units were requested with a filter. */
  readonly isFiltered = computed(() => !!this.list.lastPage()?.isFiltered);

  constructor() {
    inject(CommunicationService)
      .onInterestChanged()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.live.refresh());
  }

  /** Takes up the page's project, and listens for the changes of its units. */
  follow(project: ProjectRecord): void {
    if (this.project) return;
    this.project = project;
    this.live.follow(project.Id);
  }

  /** Loads the units of the present choices. */
  reload(options: { loader: boolean }): Promise<void> {
    return this.start(() => this.list.reload(), options);
  }

  /** Loads the same units again, from the first page. They stay when that fails. */
  refresh(): Promise<void> {
    return this.start(() => this.list.refresh(), { loader: true });
  }

  /** Asks for the next page, or for the one that failed. */
  async showMore(): Promise<void> {
    const request = this.list.showMore();
    // Only the user may request a failed page again, so its outcome isn't passed on.
    if (request) await this.live.during(request.then(() => undefined));
  }

  private async start(load: () => Promise<boolean>, { loader }: { loader: boolean }) {
    if (!this.project) return;
    this.showsLoader = loader;
    this.pagesLoaded = 0;
    await this.live.during(load());
    this.showsLoader = false;
  }

  private async fetchPage(index: number): Promise<UnitPage> {
    // A pending live reply would undo this page.
    this.allPages.reset();
    const isFiltered = this.choices.filterApplied() > 0;
    const { groups, total } = await this.fetch(PAGE_SIZE, index);
    // The total of a later page may count that page alone.
    const matches = Math.max(total, index > 1 ? (this.list.lastPage()?.matches ?? 0) : 0);
    return { items: groups, isLast: index * PAGE_SIZE >= matches, isFiltered, matches };
  }

  private async fetch(PageSize: number, PageIndex: number) {
    const { Id, isMarketplace } = this.project!;
    const reply = await this.units.getUnitList({
      Filter: { ...this.choices.filterForApi(), PageSize, PageIndex, UnitName: '' },
      ProjectId: Id,
      Sort: this.choices.selectedSort(),
      IsMarketplace: isMarketplace,
    });
    return listedUnits(reply);
  }

  private tellFailure(): void {
    this.live.tellOnce(this.translation.translate('lbl_ErrorLoadUnits'));
  }
}
