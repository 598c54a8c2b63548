import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { BookingPageType, TransactionTab } from '#core/constants/booking-codes';
import { InfoMessageType } from '#core/constants/layout';
import { CommunicationService } from '#core/events/communication.service';
import { fillText } from '#core/functions/texts';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { Stored } from '#core/state/store-table';
import { TranslationService } from '#core/translation/translation.service';
import { ApprovalCardsComponent } from '#domain/booking-ui/approval-card/approval-cards.component';
import { BookingOpener } from '#domain/booking-ui/approval/booking-opener';
import { BookingListBarComponent } from '#domain/booking-ui/approval/list-bar.component';
import { transactionSearchLink } from '#domain/bookings/booking-links';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { onNewDay } from '#shared/page/new-day';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { reloadOnChange } from '#shared/page/while-shown';
import {
  InfoMessageComponent,
  type InfoMessageData,
} from '#shared/ui/info-message/info-message.component';
import {
  NvQuickFilterComponent,
  type QuickFilter,
} from '#shared/ui/quick-filter/quick-filter.component';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import {
  NvTabButtonsComponent,
  type TabButton,
} from '#shared/ui/tab-buttons/tab-buttons.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { TransactionLists } from './transaction-lists';

/** The user's units on hold and bookings; for a manager those of the team. */
@Component({
  selector: 'app-my-transaction',
  imports: [
    PAGE_FRAME,
    ApprovalCardsComponent,
    BookingListBarComponent,
    InfoMessageComponent,
    IonButtons,
    IonMenuButton,
    NvQuickFilterComponent,
    NvRefresherComponent,
    NvTabButtonsComponent,
    NvZeroStateComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  providers: [TransactionLists],
  templateUrl: './my-transaction.page.html',
  styleUrl: './my-transaction.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MyTransactionPage {
  private readonly globals = inject(GlobalService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();
  private readonly content = viewChild.required(IonContent);
  private readonly showCompletedTip = signal(false);

  protected readonly lists = inject(TransactionLists);
  protected readonly page = BookingPageType.MyTransaction;
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly opener = new BookingOpener();
  protected readonly title = inject(Rights).managesTransactions()
    ? 'lbl_TeamTransactionTitle'
    : 'lbl_MyTransactionTitle';

  protected readonly tabData = computed(() => {
    const { Hold, Ongoing } = this.lists.byTab;
    const held = Hold.failed() ? undefined : Hold.total();
    return [
      ...(this.lists.hasHolds() ? [this.tab(TransactionTab.HOLD, 'lbl_Hold', held)] : []),
      this.tab(TransactionTab.ONGOING, 'lbl_Ongoing', Ongoing.total()),
      this.tab(TransactionTab.COMPLETED, 'lbl_Completed'),
    ];
  });

  protected readonly completedTipData = computed((): InfoMessageData | undefined => {
    const name = this.lists.current().lastPage()?.completedName;
    const isCompleted = this.lists.selectedTab() === TransactionTab.COMPLETED;
    if (!name || !isCompleted || !this.showCompletedTip()) return undefined;
    return {
      type: InfoMessageType.INFO,
      titleIcon: 'owicon-tips',
      title: this.translation.translate('txt_Tips'),
      message: fillText(this.translation.translate('txt_Tip_CompletedTransaction'), { 0: name }),
      showClose: true,
      marginZero: true,
    };
  });

  constructor() {
    addBreadcrumb(this.title);
    const reload = () => {
      this.lists.checkHolds();
      this.refresh({ loader: false });
    };
    reloadOnChange(inject(CommunicationService).onBookingChanged(), reload);
    onNewDay(reload); // by then, holds have ended by themselves
    void this.lists.reload();
    void this.globals
      .dbget(Stored.closedTransactionTip)
      .then((closed) => this.showCompletedTip.set(!closed));
  }

  protected startOver(): void {
    // If it stayed scrolled to the end, the shorter list would immediately load page after page.
    void this.content().scrollToTop();
    void this.lists.reload();
  }

  protected onTabChanged({ key }: TabButton): void {
    this.lists.select(key as TransactionTab);
    this.startOver();
  }

  protected selectedQuickFilters(chip: QuickFilter): void {
    this.lists.toggle(chip);
    this.startOver();
  }

  protected clearAllFilters(): void {
    this.lists.clearAllFilters();
    this.startOver();
  }

  protected refreshPage({ target }: RefresherCustomEvent): void {
    void target.complete();
    this.refresh({ loader: true });
  }

  protected onClickSearch(): void {
    void this.navigator.open(transactionSearchLink);
  }

  protected closeFirstTimeMsg(): void {
    this.showCompletedTip.set(false);
    void this.globals.dbset(Stored.closedTransactionTip, true);
  }

  private refresh(options: { loader: boolean }): void {
    void this.content().scrollToTop();
    void this.lists.refresh(options);
  }

  private tab(key: TransactionTab, label: string, count?: number): TabButton {
    const value = this.translation.translate(label) + (count === undefined ? '' : ` (${count})`);
    return { key, value, selected: key === this.lists.selectedTab() };
  }
}
