import { computed, inject, Injectable, signal } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { answered } from '#core/functions/reply-codes';
import type { RequestFilter } from '#core/models/filter';
import { TranslationService } from '#core/translation/translation.service';
import { emptyList } from '#domain/projects/lists/empty-list';
import { projectOrder, projectSortOptions } from '#domain/projects/lists/sort-options';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { load } from '#shared/page/load';

/** Up to this many projects need neither filters nor a slider; their cards are as wide as the page. */
const FULLVIEW_THRESHOLD = 4;
/** How many projects the slider shows. */
const MOST_FEATURED = 5;

const usualOrder = projectSortOptions[0]!;

interface LoadedList {
  readonly all: readonly ProjectRecord[];
  /** The ids of those that pass the filter, as texts; absent without a filter. */
  readonly passing?: ReadonlySet<string>;
  /** The message about a failed request. */
  readonly failure?: string;
}

/** The organisation's own projects as the list shows them: all, or those that pass a filter, in the chosen order. */
@Injectable()
export class ListedProjects {
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly empty = emptyList();
  private readonly alerts = inject(NotificationService);
  private readonly list = load(
    (filter?: RequestFilter) =>
      filter ? this.loadProjectWithFilter(filter) : this.loadListingProjects(),
    {
      loader: (): boolean => !this.isLoading(),
      onLoaded: ({ failure }) => failure && this.alerts.showError(failure),
    },
  );
  private readonly loaded = this.list.value;

  readonly currentSortSelected = signal(usualOrder);

  /** The first list is still loading. */
  readonly isLoading = computed(() => !this.loaded());
  /** Once loaded, they follow the sync. */
  private readonly projectMasterList = computed(() => {
    const { all = [] } = this.loaded() ?? {};
    return all.length ? (this.projects.keptProjects ?? all) : all;
  });
  readonly allProjectList = computed(() => {
    const passing = this.loaded()?.passing;
    return this.projectMasterList()
      .filter(({ Id }) => !passing || passing.has(String(Id)))
      .sort(projectOrder(this.currentSortSelected()));
  });
  /** They keep the organisation's order, however the list is sorted. */
  readonly featureProjects = computed(() =>
    this.projectMasterList()
      .filter((project) => project.SettingJsonObj?.[0]?.HomescreenIsFeatured)
      .slice(0, MOST_FEATURED),
  );
  /** The projects, or those that pass the filter, couldn't be loaded: none are listed. */
  readonly failed = computed(() => !!this.loaded()?.failure);
  /** The zero state of an empty list. */
  readonly zeroStateData = computed(() => {
    const list = this.loaded();
    if (!list || this.failed() || this.allProjectList().length) return undefined;
    return this.empty('owicon-condo', !!list.passing);
  });
  readonly fullViewProjectCard = computed(
    () => !this.isLoading() && this.projectMasterList().length <= FULLVIEW_THRESHOLD,
  );

  /** Loads the projects that pass a filter; without one, all. */
  async load(filter?: RequestFilter): Promise<void> {
    await this.list.run(filter);
  }

  /** Forgets the projects, which may be another user's. */
  clear(): void {
    this.list.reset();
    this.currentSortSelected.set(usualOrder);
  }

  private loadListingProjects(): Promise<LoadedList> {
    return this.projects.getInternalListingrojects().then(
      (all) => ({ all: all ?? [] }),
      () => ({ all: [], failure: this.translation.translate('lbl_ErrorLoadProjectList') }),
    );
  }

  private async loadProjectWithFilter(Filter: RequestFilter): Promise<LoadedList> {
    const known: LoadedList = { all: this.projectMasterList() };
    const [{ all, failure }, reply] = await Promise.all([
      known.all.length ? known : this.loadListingProjects(),
      this.projects
        .filterProjectList({ Filter })
        .then(answered)
        .catch(() => undefined),
    ]);
    const passing = new Set(reply?.PropertyIdResults?.map(String));
    return { all, passing, failure: failure ?? (reply ? undefined : 'Error when filter project') };
  }
}
