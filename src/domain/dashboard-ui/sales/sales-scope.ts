import { computed, inject, signal } from '@angular/core';
import { InOut } from '#core/constants/list-codes';
import type { FilterChange, FilterItem } from '#core/models/filter';
import type { DashboardFilter, PeriodOption } from '#domain/dashboard/dashboard-query';
import { FilterService } from '#domain/leads/filter.service';
import { filterChange } from '#shared/util/request-filter';
import { PeriodChoice } from '../detail/period-choice';

/** The period and the filter bar's choices of a sales page. Create it in an injection context. */
export class SalesScope {
  private readonly filters = inject(FilterService);
  private readonly choices = signal(filterChange([], InOut.IN));
  private isRead = false;

  readonly period: PeriodChoice;
  /** The filter result in force. */
  readonly filterDataOut = this.choices.asReadonly();
  /** What each request's `Filter` starts from. */
  readonly filter = computed((): DashboardFilter => ({
    ...this.filters.getConvertedFilters(this.choices().filterForApiFormatted),
    Period: this.period.selectedPeriod()?.Value,
  }));

  /**
   * @param period the one to start with; else the first of the stored ones
   * @param filterData the bar's filters, with the values to start with selected
   * @param loadFigures runs once both are known, and at each change of them
   */
  constructor(
    period: PeriodOption | undefined,
    filterData: Promise<FilterItem[]>,
    private readonly loadFigures: () => unknown,
  ) {
    this.period = new PeriodChoice(period, { firstByDefault: true });
    void this.start(filterData);
  }

  onPeriodChanged(period: PeriodOption): void {
    this.period.selectedPeriod.set(period);
    this.reload();
  }

  onFilterChanged(change: FilterChange | undefined): void {
    // The bar also emits the filters that the page has passed in.
    if (!change || change.ignoreChanges) return;
    this.choices.set(change);
    this.reload();
  }

  /** Runs loaders, unless the first load is still to come: that includes what has changed by then. */
  reload(loaders = this.loadFigures): void {
    if (this.isRead) loaders();
  }

  private async start(filterData: Promise<FilterItem[]>): Promise<void> {
    const [items] = await Promise.all([filterData, this.period.ready]);
    this.choices.set(filterChange(items, InOut.IN));
    this.isRead = true;
    this.reload();
  }
}
