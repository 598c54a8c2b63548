import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import type { RequestFilter, SortOption } from '../../../core/models/filter';
import { TranslationService } from '../../../core/translation/translation.service';
import { ListLoads } from '../../../domain/projects/lists/list-loads';
import { emptyList } from '../../../domain/projects/lists/empty-list';
import { projectOrder } from '../../../domain/projects/lists/sort-options';
import { ProjectService } from '../../../domain/projects/project.service';
import type { ProjectRecord } from '../../../domain/projects/records/project-record';
import { type MarketplaceLists, type RegionGroup, splitFeatured } from './featured-split';

/** So few projects need no slider; their cards are as wide as the page. */
const FULLVIEW_THRESHOLD = 4;
/** How many projects the slider shows. */
const MOST_FEATURED = 5;

interface LoadedMarketplace extends MarketplaceLists {
  /** The ids of the projects that pass the filter, as texts; absent without a filter. */
  readonly passing?: ReadonlySet<string>;
}

const nothing: LoadedMarketplace = { featured: [], groups: [] };

/** The marketplace as the page lists it: all projects, or those that pass a filter. It is fetched once. */
@Injectable()
export class ListedMarketplace {
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly empty = emptyList();
  private readonly loads = new ListLoads();
  private readonly loaded = signal<LoadedMarketplace | undefined>(undefined);

  /** Until the user chooses one, the projects stand as the service sends them. */
  readonly currentSortSelected = signal<SortOption | undefined>(undefined);

  /** The first list is still on its way. */
  readonly isLoading = computed(() => !this.loaded());
  readonly featureProjects = computed(() => this.loaded()?.featured.slice(0, MOST_FEATURED) ?? []);
  /** The regions that have anything to show. */
  readonly mkProjectGroups = computed(() => {
    const { groups, passing } = this.loaded() ?? nothing;
    const sort = this.currentSortSelected();
    return groups
      .map((group): RegionGroup => {
        const list = group.PropertyList.filter(({ Id }) => !passing || passing.has(String(Id)));
        return { ...group, PropertyList: sort ? list.sort(projectOrder(sort)) : list };
      })
      .filter(({ PropertyList }) => PropertyList.length);
  });
  /** The same projects in one list. */
  readonly flatArray = computed(() => projectsOf(this.mkProjectGroups()));
  /** What stands in the place of an empty marketplace. */
  readonly zeroStateData = computed(() => {
    const market = this.loaded();
    if (!market || this.flatArray().length) return undefined;
    return this.empty('owicon-townhouse', !!market.passing);
  });
  readonly fullViewProjectCard = computed(() => {
    const market = this.loaded();
    return !!market && projectsOf(market.groups).length <= FULLVIEW_THRESHOLD;
  });
  /** A single region needs neither filter nor search. */
  readonly showFilterSortSearch = computed(() => (this.loaded()?.groups.length ?? 2) > 1);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.projects.clearMarketplaceProjects());
  }

  /** Loads the projects that pass a filter; without one, all. What is shown stays when that fails. */
  load(filter?: RequestFilter): Promise<void> {
    return this.loads.run(
      this.read(filter),
      (market = this.loaded() ?? nothing) => {
        this.loaded.set(market);
        // The search page looks there.
        this.projects.setMarketplaceProjects(market.groups);
      },
      !this.isLoading(),
    );
  }

  /** The groups as far as so many projects reach, each with its total. */
  firstGroups(count: number): (RegionGroup & { total: number })[] {
    let left = count;
    return this.mkProjectGroups().flatMap((group) => {
      const PropertyList = group.PropertyList.slice(0, left);
      left -= PropertyList.length;
      return PropertyList.length
        ? [{ ...group, PropertyList, total: group.PropertyList.length }]
        : [];
    });
  }

  private async read(Filter?: RequestFilter): Promise<LoadedMarketplace | undefined> {
    const known = this.loaded();
    const [market, reply] = await Promise.all([
      known?.groups.length ? known : this.loadProjects(),
      Filter && this.loadProjectWithFilter(Filter),
    ]);
    if (!market || (Filter && !reply)) return undefined;
    return { ...market, passing: reply && new Set(reply.PropertyIdResults?.map(String)) };
  }

  private async loadProjects(): Promise<MarketplaceLists | undefined> {
    const reply = await this.loads.orTell(
      this.projects.getAllMarketplaceProjects(),
      this.translation.translate('lbl_ErrorLoadProjectList'),
    );
    return reply?.PropertyGroups ? splitFeatured(reply.PropertyGroups) : undefined;
  }

  private loadProjectWithFilter(Filter: RequestFilter) {
    return this.loads.orTell(
      this.projects.filterProjectList({ Filter, IsMarketplace: true }),
      'Error when filter project',
    );
  }
}

function projectsOf(groups: readonly RegionGroup[]): ProjectRecord[] {
  return groups.flatMap(({ PropertyList }) => PropertyList);
}
