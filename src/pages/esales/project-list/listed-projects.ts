import { computed, inject, Injectable, signal } from '@angular/core';
import type { RequestFilter } from '../../../core/models/filter';
import { TranslationService } from '../../../core/translation/translation.service';
import { ListLoads } from '../../../domain/projects/lists/list-loads';
import { emptyList } from '../../../domain/projects/lists/empty-list';
import { projectOrder, projectSortOptions } from '../../../domain/projects/lists/sort-options';
import { ProjectService } from '../../../domain/projects/project.service';
import type { ProjectRecord } from '../../../domain/projects/records/project-record';

/** So few projects need neither filters nor a slider; their cards are as wide as the page. */
const FULLVIEW_THRESHOLD = 4;
/** How many projects the slider shows. */
const MOST_FEATURED = 5;

const usualOrder = projectSortOptions[0]!;

interface LoadedList {
  readonly all: readonly ProjectRecord[];
  /** The ids of those that pass the filter, as texts; absent without a filter. */
  readonly passing?: ReadonlySet<string>;
}

/** The organisation's own projects as the list shows them: all, or those that pass a filter, in the chosen order. */
@Injectable()
export class ListedProjects {
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly empty = emptyList();
  private readonly loads = new ListLoads();
  private readonly loaded = signal<LoadedList | undefined>(undefined);

  readonly currentSortSelected = signal(usualOrder);

  /** The first list is still on its way. */
  readonly isLoading = computed(() => !this.loaded());
  private readonly projectMasterList = computed(() => this.loaded()?.all ?? []);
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
  /** What stands in the place of an empty list. */
  readonly zeroStateData = computed(() => {
    const list = this.loaded();
    if (!list || this.allProjectList().length) return undefined;
    return this.empty('owicon-condo', !!list.passing);
  });
  readonly fullViewProjectCard = computed(
    () => !this.isLoading() && this.projectMasterList().length <= FULLVIEW_THRESHOLD,
  );

  /** Loads the projects that pass a filter; without one, all. */
  load(filter?: RequestFilter): Promise<void> {
    const load = filter ? this.loadProjectWithFilter(filter) : this.loadListingProjects();
    return this.loads.run(load, (list) => this.loaded.set(list), !this.isLoading());
  }

  /** Forgets the projects, which may be another user's. */
  clear(): void {
    this.loads.cancel();
    this.loaded.set(undefined);
    this.currentSortSelected.set(usualOrder);
  }

  private async loadListingProjects(): Promise<LoadedList> {
    const all = await this.loads.orTell(
      this.projects.getInternalListingrojects(),
      this.translation.translate('lbl_ErrorLoadProjectList'),
    );
    return { all: all ?? [] };
  }

  private async loadProjectWithFilter(Filter: RequestFilter): Promise<LoadedList> {
    const known = this.projectMasterList();
    const [{ all }, reply] = await Promise.all([
      known.length ? { all: known } : this.loadListingProjects(),
      this.loads.orTell(this.projects.filterProjectList({ Filter }), 'Error when filter project'),
    ]);
    return { all, passing: new Set(reply?.PropertyIdResults?.map(String)) };
  }
}
