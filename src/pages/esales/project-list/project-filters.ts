import { computed, inject, Injectable, signal } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { FilterChange, FilterItem, FilterValue, RequestFilter } from '#core/models/filter';
import type { QuickChoice } from '#core/models/locale-settings';
import { GlobalService } from '#core/state/global.service';
import { startFilters } from '#domain/projects/lists/list-filters';
import { ProjectService } from '#domain/projects/project.service';
import { EsalesFilterService } from '#shared/services/esales-filter.service';

/** How the own projects can be narrowed: the filters, and the chips that choose one of their values. */
@Injectable()
export class ProjectFilters {
  private readonly projects = inject(ProjectService);
  private readonly globals = inject(GlobalService);
  private readonly filters = inject(EsalesFilterService);
  private readonly chips = signal<readonly QuickChoice[]>([]);

  /** The filter in force, as requests carry it. */
  readonly applied = signal<RequestFilter | undefined>(undefined);
  /** Each new list goes to the filter bar, which emits the resulting filter. */
  readonly filterData = signal<FilterItem[]>([]);
  /** A chip is on while its value is chosen and the filters restrict the list. */
  readonly quickFilterData = computed(() =>
    this.chips().map((chip) => ({
      ...chip,
      Selected: !!this.applied() && !!valueOf(chip, this.filterData())?.Selected,
    })),
  );

  /** Starts with the organisation's filters. */
  async loadFilters(): Promise<void> {
    const settings = await this.projects.getFilters();
    const filters = startFilters(settings?.ListFilters);
    this.chips.set((filters.length && settings?.PropertyQuickFilter) || []);
    this.filterData.set(filters.map((filter) => this.withCurrency(filter)));
  }

  /** Takes over what the filter bar reports. */
  take({ filterItems, filterForApiFormatted }: FilterChange): void {
    this.filterData.set(filterItems);
    this.applied.set(filterForApiFormatted);
  }

  /** Selects or deselects the value of a chip. */
  onQuickFilterChange(chip: QuickChoice): void {
    const follow = (value: FilterValue) =>
      sameId(value.Id, chip.Id) ? { ...value, Selected: chip.Selected } : value;
    this.filterData.update((filters) =>
      filters.map((filter) =>
        filter.Key === chip.Type ? { ...filter, Values: filter.Values?.map(follow) } : filter,
      ),
    );
  }

  clearFilter(): void {
    this.filterData.update((filters) => this.filters.getClearedFilterData(filters));
  }

  /** Prices are in the organisation's currency. */
  private withCurrency(filter: FilterItem): FilterItem {
    if (filter.Key !== 'Price') return filter;
    const { CultureInfo, CurrencyCode } = this.globals.orgSettings;
    const [first, ...others] = filter.Values ?? [];
    return { ...filter, Values: [{ ...first, CultureInfo, CurrencyCode }, ...others] };
  }
}

function valueOf(chip: QuickChoice, filters: readonly FilterItem[]): FilterValue | undefined {
  const filter = filters.find(({ Key }) => Key === chip.Type);
  return filter?.Values?.find(({ Id }) => sameId(Id, chip.Id));
}
