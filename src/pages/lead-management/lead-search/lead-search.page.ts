import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { debounce, of, Subject, timer } from 'rxjs';
import { LeadAnalyticsEvent } from '../../../core/constants/analytics/analytics-events';
import { SortDirection } from '../../../core/constants/list-codes';
import { CommunicationService } from '../../../core/events/communication.service';
import { sameId } from '../../../core/functions/ids';
import { accepted } from '../../../core/functions/reply-codes';
import type { LeadsChanged } from '../../../domain/leads/actions/lead-action-options';
import { leadActions } from '../../../domain/leads/actions/lead-actions';
import type { Lead } from '../../../domain/leads/lead';
import { LeadListItemComponent } from '../../../domain/leads/lead-card/lead-list-item.component';
import { LeadService } from '../../../domain/leads/lead.service';
import { addBreadcrumb } from '../../../shared/page/breadcrumbs';
import { MoreCardsComponent } from '../../../shared/page/more-cards.component';
import { PAGE_FRAME } from '../../../shared/page/page-frame';
import { type ListPage, PagedList } from '../../../shared/page/paged-list';

/** A shorter text finds nothing. */
const SHORTEST_SEARCH = 3;
/** Milliseconds without a keystroke after which the text is searched for. */
const TYPING_PAUSE = 500;

interface FoundLeads extends ListPage<Lead> {
  /** How many match on all pages. */
  count: number;
}

/** Finds leads by name, e-mail address or number, and offers the list's actions on each. */
@Component({
  selector: 'app-lead-search',
  imports: [PAGE_FRAME, IonSearchbar, IonSpinner, LeadListItemComponent, MoreCardsComponent],
  templateUrl: './lead-search.page.html',
  styleUrl: './lead-search.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadSearchPage {
  private readonly service = inject(LeadService);
  private readonly events = inject(CommunicationService);
  private readonly router = inject(Router);
  private readonly input = viewChild.required(IonSearchbar);
  private readonly content = viewChild.required(IonContent);

  /** The text that the list answers; what is still being typed is newer. */
  private searchText = '';

  protected readonly typed = new Subject<string>();
  protected readonly leads: PagedList<Lead, FoundLeads> = new PagedList(
    (index) => this.fetchPage(index),
    // A lead that was added meanwhile pushes another onto the next page, where it comes once more.
    { merge: (held, page) => [...held, ...page.filter((lead) => !held.some(isSameAs(lead)))] },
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
    this.typed
      .pipe(
        debounce((text) => (text.length < SHORTEST_SEARCH ? of(0) : timer(TYPING_PAUSE))),
        takeUntilDestroyed(),
      )
      .subscribe((text) => this.search(text));
  }

  /** Ready to type, unless the user comes back to what was found. */
  protected ionViewDidEnter(): void {
    if (!this.searchText) void this.input().setFocus();
  }

  private search(text: string): void {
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
