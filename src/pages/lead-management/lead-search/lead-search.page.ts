import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { LeadAnalyticsEvent } from '#core/constants/analytics/analytics-events';
import { SortDirection } from '#core/constants/list-codes';
import { CommunicationService } from '#core/events/communication.service';
import { sameId } from '#core/functions/ids';
import { accepted } from '#core/functions/reply-codes';
import type { LeadsChanged } from '#domain/leads/actions/lead-action-options';
import { leadActions } from '#domain/leads/actions/lead-actions';
import type { Lead } from '#domain/leads/lead';
import { LeadListItemComponent } from '#domain/leads/lead-card/lead-list-item.component';
import { LeadService } from '#domain/leads/lead.service';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { appendNew, type ListPage, PagedList } from '#shared/page/paged-list';
import { ResultCountComponent } from '#shared/page/result-count.component';
import { SearchHeaderComponent, SHORTEST_SEARCH } from '#shared/page/search-header.component';

interface FoundLeads extends ListPage<Lead> {
  /** How many match on all pages. */
  count: number;
}

/** Finds leads by name, e-mail address or number, and offers the list's actions on each. */
@Component({
  selector: 'app-lead-search',
  imports: [
    PAGE_FRAME,
    ResultCountComponent,
    SearchHeaderComponent,
    LeadListItemComponent,
    MoreCardsComponent,
  ],
  templateUrl: './lead-search.page.html',
  styleUrl: './lead-search.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadSearchPage {
  private readonly service = inject(LeadService);
  private readonly events = inject(CommunicationService);
  private readonly router = inject(Router);
  private readonly content = viewChild.required(IonContent);

  /** The text that the list answers; what is still being typed is newer. */
  private searchText = '';

  protected readonly leads: PagedList<Lead, FoundLeads> = new PagedList(
    (index) => this.fetchPage(index),
    { merge: appendNew },
  );
  protected readonly count = computed(() => this.leads.lastPage()?.count ?? 0);
  protected readonly isSearching = computed(
    () => this.leads.isLoading() && !this.leads.isLoadingMore(),
  );
  protected readonly actions = leadActions({
    showLead: (lead) => this.show(lead),
    onChanged: (changed) => this.followChange(changed),
    namesFailedStep: true,
  });

  constructor() {
    addBreadcrumb();
    this.report();
  }

  protected search(text: string): void {
    this.searchText = text;
    if (text.length >= SHORTEST_SEARCH) this.report();
    this.reload();
  }

  private reload(): void {
    if (this.searchText.length < SHORTEST_SEARCH) return this.leads.reset();
    void this.content().scrollToTop();
    void this.leads.reload();
  }

  private async fetchPage(PageIndex: number): Promise<FoundLeads> {
    const held = PageIndex > 1 ? this.leads.shown().length : 0;
    const reply = await this.service.searchLead({
      ViewType: 'List',
      PageIndex,
      Sort: { Field: '1', Order: SortDirection.ASCENDING },
      Filter: {
        Tag: [],
        Stage: [],
        Status: [],
        Property: [],
        BuyerNameEmailMobile: this.searchText,
      },
    });
    const found = accepted(reply).LeadsLists?.[0];
    const items = found?.Leads ?? [];
    const count = found?.Count ?? 0;
    return { items, count, isLast: !items.length || held + items.length >= count };
  }

  private show(lead: Lead): void {
    const isIt = isSameAs(lead);
    this.leads.update((leads) => leads.map((held) => (isIt(held) ? lead : held)));
  }

  private followChange({ change, leads: [lead] }: LeadsChanged): void {
    this.events.setLeadListUpdated(lead && change !== 'delete' ? lead.Id : '');
    if (change !== 'favourite') this.reload();
  }

  private report(): void {
    this.service.createGA(
      LeadAnalyticsEvent.LEAD_SEARCH_VIEW,
      this.router.url,
      '',
      this.searchText,
    );
  }
}

function isSameAs({ Id }: Lead): (other: Lead) => boolean {
  return (other) => sameId(other.Id, Id);
}
