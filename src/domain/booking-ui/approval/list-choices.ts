import { computed, inject, signal } from '@angular/core';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { InOut } from '#core/constants/list-codes';
import type { FilterChange, FilterItem, SortOption } from '#core/models/filter';
import { TranslationService } from '#core/translation/translation.service';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';
import { clearedFilters, filterChange } from '#shared/util/request-filter';
import type { ListQuery } from './booking-transaction';

/** How the user has sorted and filtered a list of approvals or transactions. Create it in an injection context. */
export class ListChoices {
  private readonly translation = inject(TranslationService);
  private readonly options = signal<readonly SortOption[]>([]);
  private readonly filters = signal(filterChange([], InOut.IN));
  private sort?: SortOption;

  /** For the sort and filter bar. */
  readonly sortData = this.options.asReadonly();
  readonly filterData = computed(() => this.filters().filterItems);
  readonly filterApplied = computed(() => this.filters().filterForApi.length);

  /** The choices as requests carry them. */
  get query(): ListQuery {
    return { Sort: this.sort, Filter: this.filters().filterForApiFormatted };
  }

  /** Starts with the organisation's default order, and with what its filters have ticked. */
  offer(options: readonly SortOption[] = [], filters: FilterItem[]): void {
    this.options.set(options);
    this.sort = options.find(({ IsDefault }) => IsDefault) ?? options[0];
    this.filters.set(filterChange(filters, InOut.IN));
  }

  sortBy(option: SortOption): void {
    this.sort = option;
  }

  filterBy(change: FilterChange): void {
    this.filters.set(change);
  }

  clearFilters(): void {
    this.filters.set(filterChange(clearedFilters(this.filterData()), InOut.IN));
  }

  /** What an empty list says. While something narrows it, it offers to clear that. */
  zeroState(titleIcon: string, body: string | undefined, hasChips = false): ZeroStateData {
    if (!this.filterApplied() && !hasChips) return { titleIcon, body };
    const actionText = this.translation.translate('lbl_ClearAllFilters');
    const actionType = ZeroStateActionType.BUTTON;
    return { titleIcon, body, actionType, actionText, actionIcon: 'noicon' };
  }
}
