import { inject, Injectable, signal } from '@angular/core';
import { GenericErrorMessage, ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { ABOVE_FAB, ToastService } from '#core/feedback/toast.service';
import { hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import type { LeadChange } from '#domain/leads/actions/lead-changes';
import type { Lead } from '#domain/leads/lead';
import { LeadService } from '#domain/leads/lead.service';
import { load } from '#shared/page/load';
import { PipelineBoard } from './board/pipeline-board';
import { LeadFilters } from './lead-filters';
import { LeadSort } from './lead-sort';
import { ListedLeads } from './listed-leads';

/** The two ways in which the page shows its leads. */
export type LeadView = 'list' | 'board';

/** Which view is shown, and what each event reloads of it. */
@Injectable()
export class LeadViews {
  private readonly leadService = inject(LeadService);
  private readonly events = inject(CommunicationService);
  private readonly toasts = inject(ToastService);
  private readonly filters = inject(LeadFilters);
  private readonly order = inject(LeadSort);
  private readonly list = inject(ListedLeads);
  private readonly board = inject(PipelineBoard);
  private readonly shown = signal<LeadView>('list');
  private readonly detail = load((BuyerId: Id) => this.leadService.getLeadDetail({ BuyerId }), {
    loader: true,
    onLoaded: (reply) =>
      hasCode(reply.Error, ResponseCode.AUTH_FAIL, ResponseCode.FAIL)
        ? this.toasts.presentToast(reply.Error.Message || GenericErrorMessage, ABOVE_FAB)
        : this.showLead(reply),
  });

  readonly view = this.shown.asReadonly();

  /** Loads what a new page shows: all leads at once, pre-filtered ones when the filter's lists have come. */
  start(preFilter?: LeadListNavState): void {
    this.events.leadListUpdated = null; // the first page has it all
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

  /** Reloads the list from its first page, or the board with its lane in view. */
  getLeadList(): void {
    if (this.view() === 'list') return void this.list.pages.reload();
    this.filters.reportFilter();
    void this.board.loadSwimmers({ keepLane: true });
  }

  /** Replaces all choices with those of another screen. */
  async applyPreFilter(state: LeadListNavState): Promise<void> {
    if (await this.filters.getFilterFromNavigation(state)) this.getLeadList();
  }

  /** Shows the list without any filter. */
  async clearAllFilters(): Promise<void> {
    if (await this.filters.clearAllFilters('list')) this.getLeadList();
  }

  /** Catches up with what other pages have changed. Returns whether there was anything. */
  takeLeadListUpdate(): boolean {
    const leadId = this.events.leadListUpdated;
    if (leadId === null) return false;
    this.events.leadListUpdated = null;
    if (leadId === '' || this.view() === 'board') this.getLeadList();
    else this.refreshUpdatedLead(leadId);
    return true;
  }

  /** Catches up with an action that the service has carried out. */
  afterChange(change: LeadChange, leads: readonly Lead[]): void {
    const [lead, ...others] = leads;
    if (this.view() === 'list' && change !== 'delete' && lead && !others.length)
      this.refreshUpdatedLead(lead.Id);
    else this.getLeadList();
  }

  /** Reloads one lead, which keeps its place. */
  refreshUpdatedLead(leadId: Id): void {
    void this.detail.run(leadId);
  }

  /** Puts a lead in the place of its older record. */
  showLead(lead: Lead): void {
    if (this.view() === 'list') this.list.updateItemInTheLeadList(lead);
    else this.board.updateItemInThePipeline(lead);
  }
}
