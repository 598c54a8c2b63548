import { computed, Injectable, signal } from '@angular/core';
import { InOut } from '#core/constants/list-codes';
import { sameId } from '#core/functions/ids';
import type { FilterChange, FilterItem, SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { DEFAULT_UNIT_SORT } from '#domain/units/unit-groups';
import type { UnitListState } from '#domain/units/unit-links';
import { clearedFilters, filterChange } from '#shared/util/request-filter';

/** The filters with which other pages may open the list. */
const PRESELECTABLE = ['Floorplan', 'UnitType', 'Status', 'Building'];
const FILTER_KEYS = [...PRESELECTABLE, 'UnitTag', 'Price', 'Area', 'Bedrooms', 'Bathrooms'];

/** How the list is filtered and sorted. */
@Injectable()
export class ListChoices {
  private readonly filters = signal(filterChange([], InOut.IN));
  private readonly options = signal<readonly SortOption[]>([]);
  private readonly sort = signal<{ Field: Id; Order: Id }>(DEFAULT_UNIT_SORT);

  readonly filterData = computed(() => this.filters().filterItems);
  readonly filterForApi = computed(() => this.filters().filterForApiFormatted);
  /** How many filters are in force. */
  readonly filterApplied = computed(() => this.filters().filterForApi.length);
  readonly sortData = this.options.asReadonly();
  readonly selectedSort = this.sort.asReadonly();

  /** Takes over a project's sort options. */
  offerSort(project: ProjectRecord): void {
    const options = project.SettingJsonObj?.[0]?.UnitSortOptions ?? [];
    const { Field } = options.find(({ IsDefault }) => IsDefault) ?? DEFAULT_UNIT_SORT;
    this.options.set(options);
    this.sort.set({ ...DEFAULT_UNIT_SORT, Field });
  }

  /** Takes over a project's filters, with some values selected. */
  offerFilters(project: ProjectRecord, preselection: UnitListState['filter']): void {
    this.filters.set(filterChange(unitFilters(project, preselection), InOut.IN));
  }

  filterBy(change: FilterChange): void {
    this.filters.set(change);
  }

  /** The option's own order is never sent. */
  sortBy({ Field }: SortOption): void {
    this.sort.set({ Field, Order: 1 });
  }

  /** Clears the filters. The order in force becomes the default among the sort options. */
  clearAllFilters(): void {
    const { Field } = this.sort();
    this.filters.set(filterChange(clearedFilters(this.filterData()), InOut.IN));
    this.options.update((options) =>
      options.map((option) => ({ ...option, IsDefault: sameId(option.Field, Field) })),
    );
  }
}

/** The list's filters in the project's order, with the wanted values selected and the price in the project's money. */
function unitFilters(project: ProjectRecord, wanted: UnitListState['filter']): FilterItem[] {
  const { CultureInfo, CountryCurrencyCode: CurrencyCode, CurrencySymbol } = project;
  const filters = project.UnitFilterSettings?.ListFilters ?? [];
  return filters
    .filter(({ Key }) => FILTER_KEYS.includes(Key))
    .map(({ Key, Values, ...filter }) => ({
      ...filter,
      Key,
      Values: (Values ?? []).map((value) => {
        if (Key === 'Price') return { ...value, CultureInfo, CurrencyCode, CurrencySymbol };
        const isWanted = PRESELECTABLE.includes(Key) && sameId(value.Id, wanted?.[Key]);
        return isWanted ? { ...value, Selected: true } : value;
      }),
    }));
}
