import { computed, inject, Injectable, signal } from '@angular/core';
import { TransactionListType, TransactionTab } from '#core/constants/booking-codes';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { hasCode } from '#core/functions/reply-codes';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { ApprovalService, recordsOf } from '#domain/booking-ui/approval/approval.service';
import type {
  ShownTransaction,
  TransactionsReply,
} from '#domain/booking-ui/approval/booking-transaction';
import { ListChoices } from '#domain/booking-ui/approval/list-choices';
import { statusIn } from '#domain/booking-ui/approval/transaction-display';
import { load } from '#shared/page/load';
import { appendNewBy, type ListPage, PagedList } from '#shared/page/paged-list';
import type { QuickFilter } from '#shared/ui/quick-filter/quick-filter.component';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';

const PAGE_SIZE = 20;

interface TransactionPage extends ListPage<ShownTransaction> {
  zeroState?: ZeroStateData;
  /** The name of the status that counts as completed. */
  completedName?: string;
}

/** The three lists of the transactions page, and which of them shows. */
@Injectable()
export class TransactionLists {
  private readonly approvals = inject(ApprovalService);
  private readonly alerts = inject(NotificationService);
  private readonly settings = inject(GlobalService).TransactionFilterSettings;
  private readonly isManager = inject(Rights).managesTransactions();
  private readonly wording = this.approvals.getWording();
  private readonly selected = signal<TransactionTab>(TransactionTab.ONGOING);
  private readonly chips = signal<readonly QuickFilter[]>([]);
  private showsLoader = true;

  readonly choices = new ListChoices();
  readonly selectedTab = this.selected.asReadonly();
  readonly byTab = {
    [TransactionTab.HOLD]: this.list(() => this.fetchHolds()),
    [TransactionTab.ONGOING]: this.list((index) => this.fetch(TransactionListType.ONGOING, index)),
    [TransactionTab.COMPLETED]: this.list((index) =>
      this.fetch(TransactionListType.COMPLETED, index),
    ),
  };
  readonly current = computed(() => this.byTab[this.selected()]);
  /** The chips of the selected tab, and those that are on. */
  readonly quickFilters = computed(() => {
    const { OnGoing, Completed } = this.settings.QuickFilters ?? {};
    const offered = { Hold: [], Ongoing: OnGoing, Completed }[this.selected()];
    return { filters: offered ?? [], allSelected: this.chips() };
  });

  private readonly holdCheck = load(
    async () => (await this.approvals.checkOnHoldExists()).Message === 'YES',
    { onLoaded: (holds) => holds && this.start(TransactionTab.HOLD, false) },
  );
  /** The open tab stays when its last unit is released. After a failed check the tab is there, since there may be some. */
  readonly hasHolds = computed(
    () =>
      !!this.holdCheck.value() ||
      this.holdCheck.failed() ||
      this.selected() === TransactionTab.HOLD,
  );

  private readonly prepared = this.loadChoices();

  constructor() {
    this.checkHolds();
  }

  /** Counts the units on hold, unless their list is open and is reloaded anyway. */
  checkHolds(): void {
    if (this.selected() !== TransactionTab.HOLD) void this.holdCheck.run();
  }

  /** Loads the selected list with the present choices. */
  reload(): Promise<boolean> {
    return this.start(this.selected(), true);
  }

  /** Loads the same list again. It stays when that fails. */
  refresh({ loader }: { loader: boolean }): Promise<boolean> {
    this.showsLoader = loader;
    return this.current().refresh();
  }

  /** Shows another list. Sorting and filters stay, the chips don't. */
  select(tab: TransactionTab): void {
    this.selected.set(tab);
    this.chips.set([]);
  }

  /** Switches a chip on or off, as its `selected` says. */
  toggle(chip: QuickFilter): void {
    const others = this.chips().filter(({ Id }) => Id !== chip.Id);
    this.chips.set(chip.selected ? [...others, chip] : others);
  }

  clearAllFilters(): void {
    this.choices.clearFilters();
    this.chips.set([]);
  }

  private start(tab: TransactionTab, loader: boolean): Promise<boolean> {
    this.showsLoader = loader;
    return this.byTab[tab].reload();
  }

  private list(fetchPage: (index: number) => Promise<TransactionPage>) {
    const list: PagedList<ShownTransaction, TransactionPage> = new PagedList(
      (index) => this.prepared.then(() => fetchPage(index)),
      {
        merge: appendNewBy(({ BookingId }) => BookingId),
        loader: () => this.showsLoader,
        // A list in the background only has no number; the user is told once they open it.
        onError: () => list === this.current() && this.alerts.showRequestError(),
      },
    );
    return list;
  }

  private async loadChoices(): Promise<void> {
    const filters = (this.settings.ListFilters ?? []).filter(
      ({ Key }) => this.isManager || Key !== 'SalesRep',
    );
    this.choices.offer(await this.approvals.getSortOrder('Transaction'), filters);
  }

  private async fetchHolds(): Promise<TransactionPage> {
    const reply = await this.approvals.getOnHoldTransactions(this.choices.query);
    const words = await this.wording;
    const records = recordsOf(reply);
    return {
      items: this.approvals.processOnHoldData(records, words),
      total: records.length,
      zeroState: this.zeroState(reply, false),
    };
  }

  private async fetch(ListType: TransactionListType, PageIndex: number): Promise<TransactionPage> {
    const { Sort, Filter } = this.choices.query;
    const BookingStatus = this.chips().map(({ Id }) => Id);
    const reply = await this.approvals.getBookingTransactions({
      ListType,
      Sort,
      Filter: { ...Filter, PageSize: PAGE_SIZE, PageIndex, BookingStatus },
    });
    const words = await this.wording;
    const records = recordsOf(reply);
    return {
      items: this.approvals.processTransactionData(records, words),
      total: reply.Count ?? 0,
      zeroState: PageIndex === 1 ? this.zeroState(reply, BookingStatus.length > 0) : undefined,
      completedName:
        statusIn(words.bookingStatuses, reply.CompletedStatus)?.Name ??
        this.byTab.Completed.lastPage()?.completedName,
    };
  }

  private zeroState(reply: TransactionsReply, hasChips: boolean): ZeroStateData | undefined {
    if (!hasCode(reply, ResponseCode.ZERO_STATE)) return undefined;
    return this.choices.zeroState('owicon-overview', reply.Message, hasChips);
  }
}
