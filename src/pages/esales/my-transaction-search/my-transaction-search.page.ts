import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { BookingPageType } from '#core/constants/booking-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { timeOf } from '#core/functions/dates';
import { ApprovalCardsComponent } from '#domain/booking-ui/approval-card/approval-cards.component';
import { ApprovalService, recordsOf } from '#domain/booking-ui/approval/approval.service';
import { BookingOpener } from '#domain/booking-ui/approval/booking-opener';
import type {
  BookingTransaction,
  ListQuery,
} from '#domain/booking-ui/approval/booking-transaction';
import { unitNameSearch } from '#domain/booking-ui/approval/unit-name-search';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { CardPager } from '#shared/page/card-pager';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { ResultCountComponent } from '#shared/page/result-count.component';
import { SearchHeaderComponent } from '#shared/page/search-header.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';

const momentOf = ({ TransactionDate }: BookingTransaction) => timeOf(TransactionDate ?? '') || 0;

/** Finds bookings and units on hold by the unit's name. */
@Component({
  selector: 'app-my-transaction-search',
  imports: [
    PAGE_FRAME,
    ApprovalCardsComponent,
    LoadFailureComponent,
    ResultCountComponent,
    SearchHeaderComponent,
    NvZeroStateComponent,
  ],
  templateUrl: './my-transaction-search.page.html',
  styles: 'ion-content { --padding-bottom: var(--nv-7); }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MyTransactionSearchPage {
  private readonly approvals = inject(ApprovalService);
  private readonly alerts = inject(NotificationService);
  private readonly wording = this.approvals.getWording();

  private readonly onError = () => this.alerts.showRequestError();
  private readonly holds = load((query: ListQuery) => this.findHolds(query), {
    onError: this.onError,
  });
  private readonly bookings = load((query: ListQuery) => this.findBookings(query), {
    onError: this.onError,
  });

  protected readonly page = BookingPageType.MyTransaction;
  protected readonly opener = new BookingOpener();
  /** Both kinds, each as soon as it has arrived, the newest first. */
  protected readonly transactionData = computed(() =>
    [...(this.holds.value() ?? []), ...(this.bookings.value() ?? [])].sort(
      (a, b) => momentOf(b) - momentOf(a),
    ),
  );
  protected readonly pager = new CardPager(this.transactionData);
  protected readonly isSearching = computed(
    () => this.holds.isLoading() || this.bookings.isLoading(),
  );
  protected readonly failed = computed(() => this.holds.failed() || this.bookings.failed());
  protected readonly foundNothing = computed(
    () => !this.failed() && this.bookings.hasValue() && !this.transactionData().length,
  );
  protected readonly search = unitNameSearch((query) => {
    for (const list of [this.holds, this.bookings]) {
      list.reset();
      void list.run(query);
    }
  });

  constructor() {
    addBreadcrumb();
  }

  private async findHolds(query: ListQuery) {
    const records = recordsOf(await this.approvals.getOnHoldTransactions(query));
    return this.approvals.processOnHoldData(records, await this.wording);
  }

  private async findBookings(query: ListQuery) {
    const records = recordsOf(await this.approvals.getBookingTransactions(query));
    return this.approvals.processTransactionData(records, await this.wording);
  }
}
