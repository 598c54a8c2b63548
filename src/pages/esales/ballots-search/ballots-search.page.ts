import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { merge } from 'rxjs';
import { CommunicationService } from '#core/events/communication.service';
import { BallotCardsComponent } from '#domain/ballots/ballot-card/ballot-cards.component';
import { ballotSearchLink } from '#domain/ballots/ballot-links';
import { pagedBallots } from '#domain/ballots/ballot-pages';
import { BallotService } from '#domain/ballots/ballot.service';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { opensSeparately, pageState } from '#shared/page/page-state';
import { ResultCountComponent } from '#shared/page/result-count.component';
import { SearchHeaderComponent, SHORTEST_SEARCH } from '#shared/page/search-header.component';
import { reloadOnChange } from '#shared/page/while-shown';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';

/** Finds the ballots of a project by a typed text. */
@Component({
  selector: 'app-ballots-search',
  imports: [
    PAGE_FRAME,
    BallotCardsComponent,
    ResultCountComponent,
    SearchHeaderComponent,
    MoreCardsComponent,
    ScrollTopComponent,
  ],
  templateUrl: './ballots-search.page.html',
  styles: 'ion-content { --padding-bottom: var(--nv-7); }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BallotsSearchPage {
  private readonly state = pageState(ballotSearchLink);

  /** The text that the list's results are for; the text being typed is newer. */
  private searchText = '';

  protected readonly hits = pagedBallots(() => ({
    PropertyId: this.state()?.propertyId ?? '',
    Filter: { Text: this.searchText },
  }));
  protected readonly isSearching = computed(
    () => this.hits.isLoading() && !this.hits.isLoadingMore(),
  );

  constructor() {
    addBreadcrumb();
    opensSeparately(ballotSearchLink);
    // Back to here after a reload: the project is known only to the list before this page.
    if (!this.state()) pageNavigator().back();
    const bookings = inject(CommunicationService).onBookingChanged();
    const changes = merge(inject(BallotService).onRefreshBallots(), bookings);
    reloadOnChange(changes, () => this.find());
  }

  protected search(text: string): void {
    this.searchText = text;
    this.hits.reset();
    this.find();
  }

  private find(): void {
    if (this.searchText.length >= SHORTEST_SEARCH) void this.hits.refresh();
  }
}
