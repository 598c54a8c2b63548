import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { BookingPageType } from '#core/constants/booking-codes';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { hasCode } from '#core/functions/reply-codes';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';
import { ApprovalCardsComponent } from '#domain/booking-ui/approval-card/approval-cards.component';
import { ApprovalAnswers } from '#domain/booking-ui/approval/approval-answers';
import { ApprovalService, recordsOf } from '#domain/booking-ui/approval/approval.service';
import { BookingOpener } from '#domain/booking-ui/approval/booking-opener';
import { BookingListBarComponent } from '#domain/booking-ui/approval/list-bar.component';
import { ListChoices } from '#domain/booking-ui/approval/list-choices';
import { relabelled } from '#domain/booking-ui/approval/transaction-display';
import { approvalSearchLink } from '#domain/bookings/booking-links';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { CardPager } from '#shared/page/card-pager';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { reloadOnChange } from '#shared/page/while-shown';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';

/** The requests that wait for the user's answer. */
@Component({
  selector: 'app-approval',
  imports: [
    PAGE_FRAME,
    ApprovalCardsComponent,
    BookingListBarComponent,
    IonButtons,
    IonMenuButton,
    LoadFailureComponent,
    NvRefresherComponent,
    NvZeroStateComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  templateUrl: './approval.page.html',
  styles: `
    ion-content {
      --padding-bottom: var(--nv-7);
    }

    h2 {
      margin-block: var(--nv-4) var(--nv-3);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ApprovalPage {
  private readonly approvals = inject(ApprovalService);
  private readonly globals = inject(GlobalService);
  private readonly alerts = inject(NotificationService);
  private readonly navigator = pageNavigator();
  private readonly wording = this.approvals.getWording();

  protected readonly page = BookingPageType.Approval;
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly choices = new ListChoices();
  protected readonly answers = new ApprovalAnswers(this.wording, async () =>
    (await this.list.run()) ? this.requests() : undefined,
  );
  protected readonly opener = new BookingOpener();
  /** Always under the loader: cards must not move while a thumb is on its way to one. */
  protected readonly list = load(() => this.getBookingApprovalData(), {
    loader: true,
    onError: () => this.alerts.showRequestError(),
  });
  protected readonly requests = computed(() => this.list.value()?.requests ?? []);
  protected readonly pager = new CardPager(this.requests, { keepsPages: true });

  private readonly prepared = this.loadChoices();

  constructor() {
    addBreadcrumb('lbl_Approval');
    reloadOnChange(inject(CommunicationService).onBookingChanged(), () => this.list.run());
    void this.list.run();
  }

  protected refreshPage({ target }: RefresherCustomEvent): void {
    void target.complete();
    void this.list.run();
  }

  protected clearAllFilters(): void {
    this.choices.clearFilters();
    void this.list.run();
  }

  protected onClickSearch(): void {
    void this.navigator.open(approvalSearchLink);
  }

  private async loadChoices(): Promise<void> {
    const [words, sortOptions] = await Promise.all([
      this.wording,
      this.approvals.getSortOrder('Approval'),
      this.globals.setApprovalFilterSettings(),
    ]);
    const filters = this.globals.ApprovalFilterSettings.ListFilters ?? [];
    this.choices.offer(sortOptions, relabelled(filters, words));
  }

  private async getBookingApprovalData() {
    await this.prepared;
    const reply = await this.approvals.getBookingApprovalData(this.choices.query);
    const isEmpty = hasCode(reply, ResponseCode.ZERO_STATE);
    return {
      requests: this.approvals.processApprovalData(recordsOf(reply), await this.wording),
      zeroState: isEmpty ? this.choices.zeroState('owicon-ok-circled-o', reply.Message) : undefined,
    };
  }
}
