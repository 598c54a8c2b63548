import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { answered } from '#core/functions/reply-codes';
import type { RequestFilter, SortOption } from '#core/models/filter';
import { TranslationService } from '#core/translation/translation.service';
import { emptyList } from '#domain/projects/lists/empty-list';
import type { MarketplaceLists, RegionGroup } from '#domain/projects/lists/featured-split';
import { projectOrder } from '#domain/projects/lists/sort-options';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { load } from '#shared/page/load';

/** Up to this many projects need no slider; their cards are as wide as the page. */
const FULLVIEW_THRESHOLD = 4;
/** How many projects the slider shows. */
const MOST_FEATURED = 5;

interface LoadedMarketplace extends MarketplaceLists {
  /** The ids of the projects that pass the filter, as texts; absent without a filter. */
  readonly passing?: ReadonlySet<string>;
  /** The message about a failed request. */
  readonly failure?: string;
}

const nothing: LoadedMarketplace = { featured: [], groups: [] };

/** The marketplace as the page lists it: all projects, or those that pass a filter. It is fetched once. */
@Injectable()
export class ListedMarketplace {
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly empty = emptyList();
  private readonly alerts = inject(NotificationService);
  private readonly market = load((filter?: RequestFilter) => this.read(filter), {
    loader: (): boolean => !this.isLoading(),
    onLoaded: ({ failure }) => failure && this.alerts.showError(failure),
  });
  private readonly loaded = this.market.value;

  /** Until the user chooses one, the projects keep the service's order. */
  readonly currentSortSelected = signal<SortOption | undefined>(undefined);

  /** The first list is still loading. */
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
  /** The projects, or those that pass the filter, couldn't be loaded: none are listed. */
  readonly failed = computed(() => !!this.loaded()?.failure);
  /** The zero state of an empty marketplace. */
  readonly zeroStateData = computed(() => {
    const market = this.loaded();
    if (!market || this.failed() || this.flatArray().length) return undefined;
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

  /** Loads the projects that pass a filter; without one, all. */
  async load(filter?: RequestFilter): Promise<void> {
    await this.market.run(filter);
  }

  /** The groups cut to the first `count` projects in all, each with its total. */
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

  private async read(Filter?: RequestFilter): Promise<LoadedMarketplace> {
    const shown = this.loaded() ?? nothing;
    const [lists, filtered] = await Promise.allSettled([
      shown.groups.length ? shown : this.projects.loadMarketplace(),
      Filter && this.projects.filterProjectList({ Filter, IsMarketplace: true }).then(answered),
    ]);
    if (lists.status === 'rejected')
      return { ...nothing, failure: this.translation.translate('lbl_ErrorLoadProjectList') };
    const { featured, groups } = lists.value;
    if (filtered.status === 'rejected')
      return { featured, groups, passing: new Set(), failure: 'Error when filter project' };
    const passing = filtered.value && new Set(filtered.value.PropertyIdResults?.map(String));
    return { featured, groups, passing };
  }
}

function projectsOf(groups: readonly RegionGroup[]): ProjectRecord[] {
  return groups.flatMap(({ PropertyList }) => PropertyList);
}
