import { computed, inject, Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import { sameId } from '#core/functions/ids';
import { answered } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { Lead } from '#domain/leads/lead';
import { LeadService } from '#domain/leads/lead.service';
import type { Pager } from '#shared/page/more-cards.component';
import { type ListPage, PagedList } from '#shared/page/paged-list';
import { hasLeft } from './filter-match';
import { LeadFilters } from './lead-filters';
import { endOf, groupsOf, type LoadedGroup, withLead, withoutLead, withPage } from './lead-groups';
import { leadListRequest } from './lead-list-request';

/** The leads of the list view, in the service's groups, which all grow with each page. */
@Injectable()
export class ListedLeads {
  private readonly leadService = inject(LeadService);
  private readonly filters = inject(LeadFilters);
  private readonly request = leadListRequest();
  private readonly started = new Subject<void>();

  readonly pages: PagedList<LoadedGroup> = new PagedList(
    (index) => this.getLeadsforListView(index),
    {
      merge: withPage,
      // By position, as they are merged: two groups may have the same title.
      count: ({ Leads, Count }, name) => ({ name, loaded: Leads.length, total: Count }),
      loader: () => this.isLoaded(), // before that, skeletons show
      onLoaded: (_, index) => index === 1 && this.started.next(),
    },
  );
  /** Tells when a new first page has replaced the list. */
  readonly replaced = this.started.asObservable();
  /** The service has answered. */
  readonly isLoaded = computed(() => !!this.pages.lastPage());
  /** It has answered, and has no leads. */
  readonly isEmpty = computed(
    () => this.isLoaded() && this.pages.shown().every(({ Count }) => !Count),
  );
  /** The leads of all groups. */
  readonly leads = computed(() => this.pages.shown().flatMap(({ Leads }) => Leads));
  /** The groups that have leads. */
  readonly allLeads = computed(() => this.pages.shown().filter(({ Leads }) => Leads.length));
  /** The input of `<app-more-cards>`, which checks whether the end is still in view each time `shown` changes. */
  readonly pager: Pager = {
    shown: computed(() => endOf(this.allLeads())),
    showMore: () => this.pages.showMore(),
    isLoadingMore: this.pages.isLoadingMore,
    failed: this.pages.failed,
  };

  /** Replaces a lead in place, even if its new stage belongs to another group. */
  updateItemInTheLeadList(lead: Lead): void {
    this.pages.update((groups) => withLead(groups, lead));
  }

  /** Does the same with a lead that was read again, unless it no longer passes the filter: then it is removed. */
  takeChangedLead(lead: Lead): void {
    const old = this.leads().find(({ Id }) => sameId(Id, lead.Id));
    const isGone = old && hasLeft(this.filters.filter(), old, lead);
    if (isGone) this.dropLead(lead.Id);
    else this.updateItemInTheLeadList(lead);
  }

  dropLead(id: Id): void {
    this.pages.update((groups) => withoutLead(groups, id));
  }

  private async getLeadsforListView(index: number): Promise<ListPage<LoadedGroup>> {
    this.filters.reportFilter();
    const reply = await this.leadService.getLead(await this.request(index));
    return { items: groupsOf(answered(reply).LeadsLists) };
  }
}
