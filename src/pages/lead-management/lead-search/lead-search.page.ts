import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { LeadAnalyticsEvent } from '#core/constants/analytics/analytics-events';
import { SortDirection } from '#core/constants/list-codes';
import { sameId } from '#core/functions/ids';
import { answered } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { leadActions } from '#domain/leads/actions/lead-actions';
import { ChangedCards } from '#domain/leads/changed-cards';
import { followLeads } from '#domain/leads/follow-leads';
import type { Lead } from '#domain/leads/lead';
import { LeadListItemComponent } from '#domain/leads/lead-card/lead-list-item.component';
import { LeadService } from '#domain/leads/lead.service';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { onNewDay } from '#shared/page/new-day';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { appendNew, type ListPage, PagedList } from '#shared/page/paged-list';
import { ResultCountComponent } from '#shared/page/result-count.component';
import { SearchHeaderComponent, SHORTEST_SEARCH } from '#shared/page/search-header.component';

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
  private readonly router = inject(Router);
  private readonly content = viewChild.required(IonContent);

  /** The text that the list's results are for; the text being typed is newer. */
  private searchText = '';

  protected readonly leads = new PagedList<Lead>((index) => this.fetchPage(index), {
    merge: appendNew,
  });
  private readonly changed = new ChangedCards(
    (lead) => this.show(lead),
    () => this.searchAgain(),
  );
  protected readonly isSearching = computed(
    () => this.leads.isLoading() && !this.leads.isLoadingMore(),
  );
  protected readonly actions = leadActions({
    showLead: (lead) => this.show(lead),
    namesFailedStep: true,
  });

  constructor() {
    addBreadcrumb();
    followLeads((leadIds) => this.follow(leadIds));
    onNewDay(() => this.searchAgain());
    this.report();
  }

  protected search(text: string): void {
    this.searchText = text;
    if (text.length < SHORTEST_SEARCH) return this.leads.reset();
    this.report();
    void this.content().scrollToTop();
    void this.leads.reload();
  }

  private searchAgain(): void {
    if (this.searchText.length < SHORTEST_SEARCH) return;
    void this.content().scrollToTop();
    void this.leads.refresh();
  }

  private async fetchPage(PageIndex: number): Promise<ListPage<Lead>> {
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
    const found = answered(reply).LeadsLists?.[0];
    return { items: found?.Leads ?? [], total: found?.Count };
  }

  private show(lead: Lead): void {
    this.leads.update((leads) =>
      leads.map((existing) => (sameId(existing.Id, lead.Id) ? lead : existing)),
    );
  }

  /** Searches again, unless leads were only changed one by one. */
  private follow(leadIds: readonly Id[]): void {
    if (leadIds.length) this.changed.reload(leadIds, this.leads.shown());
    else this.searchAgain();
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
