import { inject, Injectable, signal } from '@angular/core';
import type { Id } from '#core/models/id';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import { ChangedCards } from '#domain/leads/changed-cards';
import type { Lead } from '#domain/leads/lead';
import { PipelineBoard } from './board/pipeline-board';
import { LeadFilters } from './lead-filters';
import { LeadSort } from './lead-sort';
import { ListedLeads } from './listed-leads';

/** The two ways in which the page shows its leads. */
export type LeadView = 'list' | 'board';

/** Which view is shown, and what each event reloads of it. */
@Injectable()
export class LeadViews {
  private readonly filters = inject(LeadFilters);
  private readonly order = inject(LeadSort);
  private readonly list = inject(ListedLeads);
  private readonly board = inject(PipelineBoard);
  private readonly shown = signal<LeadView>('list');
  private readonly changed = new ChangedCards(
    (lead) => this.list.takeChangedLead(lead),
    (id) => this.list.dropLead(id),
  );

  readonly view = this.shown.asReadonly();

  /** Loads what a new page shows: all leads at once, pre-filtered ones when the filter's lists have loaded. */
  start(preFilter: LeadListNavState | null): void {
    if (preFilter) return void this.applyPreFilter(preFilter);
    void this.filters.setFilterData();
    this.getLeadList();
  }

  /** Changes to the other view, which starts without filters and in its default order. */
  show(view: LeadView): void {
    this.board.showQuickFilter.set(true);
    if (view === this.view()) return;
    this.shown.set(view);
    this.board.showHeader.set(true);
    this.list.pages.reset();
    this.order.loadSortOptions(view);
    if (view === 'list') return void this.clearAllFilters();
    void this.filters.clearAllFilters('board');
    void this.board.loadSwimmers();
  }

  /** Loads the leads of the present filter and order. On the board the lane in view stays. */
  getLeadList(): void {
    if (this.view() === 'list') return void this.list.pages.reload();
    this.filters.reportFilter();
    void this.board.loadSwimmers({ keepLane: true });
  }

  /** Loads the same leads again. They stay when that fails. */
  refresh(): void {
    if (this.view() === 'list') return void this.list.pages.refresh();
    this.filters.reportFilter();
    void this.board.refresh();
  }

  /** Replaces all choices with those of another screen, or with none. */
  async applyPreFilter(state: LeadListNavState | null): Promise<void> {
    if (await this.filters.getFilterFromNavigation(state)) this.getLeadList();
  }

  /** Shows the list without any filter. */
  async clearAllFilters(): Promise<void> {
    if (await this.filters.clearAllFilters('list')) this.getLeadList();
  }

  /** Reloads changed leads: the list only these, in their places; the board all, since they may belong to other lanes. */
  reloadLeads(leadIds: readonly Id[]): void {
    if (this.view() === 'board' || !leadIds.length) this.refresh();
    else this.changed.reload(leadIds, this.list.leads());
  }

  /** Replaces the older record of a lead. */
  showLead(lead: Lead): void {
    if (this.view() === 'list') this.list.updateItemInTheLeadList(lead);
    else this.board.updateItemInThePipeline(lead);
  }
}
