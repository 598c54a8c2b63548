import { computed, DestroyRef, inject, signal } from '@angular/core';
import type { FilterCategory } from '#core/constants/lead-codes';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { Modals } from '#core/modals/modals';
import type { SelectedFilter } from '#core/models/selected-filter';
import { FilterModel } from '#domain/leads/filter-model';
import { FilterService } from '#domain/leads/filter.service';
import { FilterLeadsComponent } from '#domain/leads/filter/filter-leads.component';
import { isCovered } from '#shared/page/while-shown';

/** The lead filter of a dashboard page, which lives only as long as the page. Create it in an injection context. */
export class LeadFilter {
  private readonly filters = inject(FilterService);
  private readonly modals = inject(Modals);
  private readonly alerts = inject(NotificationService);
  private readonly loading = inject(LoadingService);
  private readonly page = inject(DestroyRef);
  private readonly covered = isCovered();
  private readonly model = signal(new FilterModel());
  private reading?: Promise<FilterModel>;

  /** The choices, with what the user picked. */
  readonly filterData = this.model.asReadonly();
  /** What each request's `Filter` starts from. */
  readonly selected = computed(() => this.model().getSelectedFilter());
  /** The count on the filter button. */
  readonly filterApplied = computed(() => this.model().isFilterApplied());
  /** The projects couldn't be read, or not yet. */
  readonly lacksProjects = computed(() => !this.model().projects);
  /** Whether task cards name their agent. */
  readonly showAgentName = computed(() => this.model().showAgentName());

  constructor(private readonly categories: readonly FilterCategory[]) {}

  /**
   * Starts over with these picked, and reads the choices. Requests needn't wait for them. It never fails: a list that
   * can't be read offers nothing.
   */
  async read({ Property = [], Agent = [] }: SelectedFilter = {}): Promise<void> {
    this.model.update((model) => model.withSelected({ Property, Agent }));
    this.reading = this.filters.getFilterData(this.categories);
    const model = await this.reading;
    this.model.set(model.withSelected({ Property, Agent }));
  }

  /** Reads the choices again if the projects couldn't be read. */
  async readMissing(): Promise<void> {
    await this.reading;
    if (this.lacksProjects()) await this.read(this.selected());
  }

  /** `readMissing` under the loader, for a button. */
  async retry(): Promise<void> {
    await this.loading.whileReading(this.readMissing(), this.page);
  }

  /**
   * Opens the filter modal, once its choices are read, unless the page has been left by then. Resolves with whether a
   * filter was applied.
   */
  async choose(): Promise<boolean> {
    if (!this.reading) return false;
    await this.retry();
    if (this.covered()) return false;
    if (this.lacksProjects()) {
      await this.alerts.showRequestError();
      return false;
    }
    const result = await this.modals.ask(FilterLeadsComponent, { data: this.model() });
    const applied = this.filters.checkIfNOTEmpty(result);
    if (applied) this.model.set(applied);
    return !!applied;
  }
}
