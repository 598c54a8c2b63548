import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { LeadAnalyticsEvent } from '#core/constants/analytics/analytics-events';
import { FilterCategory } from '#core/constants/lead-codes';
import { LoadingService } from '#core/feedback/loading.service';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import type { SelectedFilter } from '#core/models/selected-filter';
import { GlobalService } from '#core/state/global.service';
import type { FilterChip, FilterModel } from '#domain/leads/filter-model';
import { FilterService } from '#domain/leads/filter.service';
import { LeadAnalytics } from '#domain/leads/lead-analytics';
import { load } from '#shared/page/load';
import type { QuickFilterData } from '#shared/ui/quick-filter/quick-filter.component';
import { withPreFilter } from './pre-filter';

const NO_FILTER: SelectedFilter = { Tag: [], Stage: [], Status: [], Task: [] };

/** What narrows the page's leads: the chips, the filter modal's choices and the pre-filter of another screen. */
@Injectable()
export class LeadFilters {
  private readonly filterService = inject(FilterService);
  private readonly globals = inject(GlobalService);
  private readonly analytics = inject(LeadAnalytics);
  private readonly router = inject(Router);
  private readonly loading = inject(LoadingService);
  private readonly page = inject(DestroyRef);
  private readonly chosen = signal(NO_FILTER);
  private readonly given = signal<LeadListNavState | null>(null);
  private readonly hasStageChips = signal(true);
  private readonly namesAgents = signal(true);
  private readonly model = load((without: FilterCategory[]) => this.freshModel(without), {
    onLoaded: (model) => this.namesAgents.set(model.showAgentName()),
  });
  private building?: Promise<boolean>;

  /** What requests carry as `Filter`. */
  readonly filter = this.chosen.asReadonly();
  /** The last pre-filter of another screen; null when there was none, or when all choices were dropped since. */
  readonly preFilter = this.given.asReadonly();
  /** The choices with what is picked; none until their lists have loaded. */
  readonly filterData = this.model.value;
  /** Whether cards name a lead's agent. */
  readonly showAssignedTo = this.namesAgents.asReadonly();
  /** How many categories narrow the leads. */
  readonly filterApplied = computed(() => this.filterData()?.isFilterApplied() ?? 0);
  /** Chips are about to appear, so their row keeps its height. */
  readonly awaitsChips = computed(
    () => this.model.status() === 'loading' && !!this.globals.CrmSettings.QuickFilters?.length,
  );
  /** The chips under the header; none before there is a model that they could change. */
  readonly quickFilterData = computed((): QuickFilterData<FilterChip> => {
    const model = this.filterData();
    const filters = (model && this.globals.CrmSettings.QuickFilters) ?? [];
    return {
      filters: filters
        .filter(({ Type }) => Type !== 'Stage' || this.hasStageChips())
        .map((chip) => ({ ...chip, Name: chip.Name.toLowerCase() })),
      allSelected: model?.allSelected ?? [],
    };
  });

  /** Reports to analytics that leads are loaded with a filter, unless it contains no id. */
  reportFilter(): void {
    if (Object.values(this.filter()).some((ids?: readonly unknown[]) => ids?.length))
      this.analytics.createGA(LeadAnalyticsEvent.FILTER_APPLIED, this.router.url);
  }

  /** Builds the model of a page that was opened without a pre-filter. */
  async setFilterData(): Promise<void> {
    await this.build([]);
  }

  /** The choices for the filter modal. A tap that comes before their lists waits for them under the loader. */
  async whenLoaded(): Promise<FilterModel | undefined> {
    if (!this.filterData() && this.building)
      await this.loading.whileReading(this.building, this.page);
    return this.filterData();
  }

  /** Replaces all choices with a pre-filter, or with none. False when a later change has overtaken it. */
  getFilterFromNavigation(state: LeadListNavState | null): Promise<boolean> {
    this.given.set(state);
    return this.startAnew([], (model) => withPreFilter(model, state ?? {}));
  }

  /** Drops all choices. The board has a lane for each stage, and so no filter by stage. */
  clearAllFilters(view: 'list' | 'board'): Promise<boolean> {
    this.given.set(null);
    this.chosen.set(NO_FILTER);
    this.hasStageChips.set(view === 'list');
    const { STAGE, UNASSIGNED } = FilterCategory;
    return this.startAnew(view === 'list' ? [UNASSIGNED] : [UNASSIGNED, STAGE]);
  }

  /** Toggles a chip, and returns whether the request filter has changed: a chip of another type only changes its look. */
  selectQuickFilter(chip: FilterChip): boolean {
    const model = this.filterData();
    const { Type } = chip;
    if (!model) return false;
    if (Type === 'Tag' || Type === 'Stage' || Type === 'Status') {
      this.take(model.toggleChip(Type, chip));
      return true;
    }
    const others = model.allSelected.filter(({ Id }) => Id !== chip.Id);
    this.model.set(model.with({ allSelected: chip.selected ? [...others, chip] : others }));
    return false;
  }

  /** Filters by what is picked in a model. */
  take(model: FilterModel): void {
    this.model.set(model);
    this.chosen.set(model.selectedFilter);
  }

  private async startAnew(
    without: FilterCategory[],
    pick = (model: FilterModel) => model,
  ): Promise<boolean> {
    const model = (await this.build(without)) && this.filterData();
    if (model) this.take(pick(model));
    return !!model;
  }

  private build(without: FilterCategory[]): Promise<boolean> {
    return (this.building = this.model.run(without));
  }

  private freshModel(without: FilterCategory[]): Promise<FilterModel> {
    const { isLeadQualificationEnabled } = this.globals;
    const categories = Object.values(FilterCategory)
      .filter((category) => !without.includes(category))
      .filter((kind) => kind !== FilterCategory.LEAD_QUALIFICATION || isLeadQualificationEnabled);
    return this.filterService.getFilterData(categories);
  }
}
