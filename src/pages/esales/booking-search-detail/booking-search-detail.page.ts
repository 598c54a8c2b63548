import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { BookingAction } from '#core/constants/booking-codes';
import { InfoMessageType } from '#core/constants/layout';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { BuyerCardComponent } from '#domain/booking-ui/buyer-card/buyer-card.component';
import { CancelFlow } from '#domain/booking-ui/cancel-flow/cancel-flow';
import { statusButtons } from '#domain/booking-ui/cancel-flow/status-buttons';
import { StatusChanges } from '#domain/booking-ui/cancel-flow/status-changes';
import { BookingHeadingComponent } from '#domain/booking-ui/page-heading/booking-heading.component';
import { sectionAnchors, SectionId } from '#domain/booking-ui/shown-booking/booking-facts';
import { ShownBooking } from '#domain/booking-ui/shown-booking/shown-booking';
import { BookingSummaryComponent } from '#domain/booking-ui/summary/booking-summary.component';
import { BUYER_STATUSES, historySteps } from '#domain/booking-ui/timeline/history-steps';
import { UnitHistoryComponent } from '#domain/booking-ui/timeline/unit-history.component';
import { bookingDateLabels } from '#domain/bookings/date-labels';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb, drawsOwnBreadcrumbs } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { NvAnchorButtonsComponent } from '#shared/ui/anchor-buttons/anchor-buttons.component';
import {
  InfoMessageComponent,
  type InfoMessageData,
} from '#shared/ui/info-message/info-message.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';

/** A reservation as its buyer sees it, who may cancel it here. */
@Component({
  selector: 'app-booking-search-detail',
  imports: [
    PAGE_FRAME,
    BookingHeadingComponent,
    BookingSummaryComponent,
    BuyerCardComponent,
    InfoMessageComponent,
    IonFooter,
    NvAnchorButtonsComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    UnitHistoryComponent,
  ],
  providers: [CancelFlow, ShownBooking, StatusChanges],
  templateUrl: './booking-search-detail.page.html',
  styleUrl: './booking-search-detail.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingSearchDetailPage {
  private readonly cancelFlow = inject(CancelFlow);
  private readonly changes = inject(StatusChanges);
  private readonly rights = inject(Rights);
  private readonly statuses = inject(UnitStatuses);
  private readonly translation = inject(TranslationService);

  protected readonly shown = inject(ShownBooking);
  protected readonly SectionId = SectionId;
  protected readonly refundNotice: InfoMessageData = {
    type: InfoMessageType.INFO,
    title: '100% Refundable if you change your mind',
    titleIcon: 'owicon-info',
    marginZero: true,
  };

  /** Buyers read the dates by their status names, also where the sales team has a label of its own. */
  protected readonly facts = computed(() => {
    const facts = this.shown.facts();
    return (
      facts && { ...facts, dateLabels: bookingDateLabels(this.statuses.list(), facts.translate) }
    );
  });
  protected readonly history = computed(() =>
    historySteps(this.shown.reply()?.BookingHistory, BUYER_STATUSES),
  );
  protected readonly buyers = computed(() => this.shown.facts()?.booking.Buyers ?? []);
  protected readonly buttonCancelConfig = computed(
    () => statusButtons(this.shown.buttons()).cancel,
  );
  protected readonly anchorLinkData = computed(() => this.anchors());

  /** Cancels the reservation. A prospect who may only ask for that gives no reason. */
  protected readonly onButtonClick = oneAtATime(async (action: BookingAction) => {
    if (this.shown.isLeaving) return;
    if (!this.rights.isProspect() || action !== BookingAction.REQCANCEL)
      return this.cancelFlow.cancel(action);
    await this.changes.make(async () =>
      (await this.changes.confirm('Confirm', 'Are you sure you want to cancel?'))
        ? this.cancelFlow.cancellation({}, action)
        : undefined,
    );
  });

  constructor() {
    addBreadcrumb('lbl_BookingDetails');
    drawsOwnBreadcrumbs();
    void this.shown.loadBookingDetail();
  }

  private anchors() {
    const { SUMMARY, BUYERS, PAYMENT } = SectionId;
    if (!this.shown.reply())
      return sectionAnchors({ [SUMMARY]: 'Summary', [BUYERS]: 'Buyer', [PAYMENT]: 'Payment' });
    return sectionAnchors({
      [SUMMARY]: this.shown.facts() && this.translation.translate('lbl_Summary'),
      [BUYERS]: this.buyers().length > 0 && this.translation.translate('lbl_Buyer'),
      [PAYMENT]: 'Payment',
    });
  }
}
