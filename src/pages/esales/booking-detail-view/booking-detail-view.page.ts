import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  untracked,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { isAccepted } from '#core/functions/reply-codes';
import { Modals } from '#core/modals/modals';
import type { DocumentSlot } from '#core/models/document-slot';
import type { ReissueSummary } from '#core/models/reissue';
import { TranslationService } from '#core/translation/translation.service';
import { CancelFlow } from '#domain/booking-ui/cancel-flow/cancel-flow';
import { StatusChanges } from '#domain/booking-ui/cancel-flow/status-changes';
import { BookingDocuments } from '#domain/booking-ui/documents/booking-documents';
import { BookingDocumentsComponent } from '#domain/booking-ui/documents/booking-documents.component';
import { BookingHeadingComponent } from '#domain/booking-ui/page-heading/booking-heading.component';
import { NvBookingRequestLogComponent } from '#domain/booking-ui/request-log/request-log.component';
import { sectionAnchors, SectionId } from '#domain/booking-ui/shown-booking/booking-facts';
import { ShownBooking } from '#domain/booking-ui/shown-booking/shown-booking';
import { historySteps, SALES_STATUSES } from '#domain/booking-ui/timeline/history-steps';
import { UnitHistoryComponent } from '#domain/booking-ui/timeline/unit-history.component';
import { documentVersionsLink } from '#domain/bookings/booking-links';
import { BookingService } from '#domain/bookings/booking.service';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { addBreadcrumb, drawsOwnBreadcrumbs } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { NvAnchorButtonsComponent } from '#shared/ui/anchor-buttons/anchor-buttons.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { DepositActions } from './deposit-actions';
import { BuyerSectionComponent } from './sections/buyer-section.component';
import { StaffSummaryComponent } from './sections/staff-summary.component';
import { StatusActions } from './status-actions';

/** One booking, read-only: its history, price, deposit, buyers and documents, and the next steps of its status. */
@Component({
  selector: 'app-booking-detail-view',
  imports: [
    PAGE_FRAME,
    BookingDocumentsComponent,
    BookingHeadingComponent,
    BuyerSectionComponent,
    IonButton,
    IonFooter,
    NvAnchorButtonsComponent,
    NvScrollStyleDirective,
    ScrollHideDirective,
    ScrollTopComponent,
    StaffSummaryComponent,
    UnitHistoryComponent,
  ],
  providers: [CancelFlow, DepositActions, ShownBooking, StatusActions, StatusChanges],
  templateUrl: './booking-detail-view.page.html',
  styleUrl: './booking-detail-view.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingDetailViewPage {
  private readonly bookings = inject(BookingService);
  private readonly modals = inject(Modals);
  private readonly alerts = inject(NotificationService);
  private readonly loading = inject(LoadingService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();

  protected readonly shown = inject(ShownBooking);
  protected readonly actions = inject(StatusActions);
  protected readonly SectionId = SectionId;
  protected readonly documents = new BookingDocuments(() => ({
    screenMode: 'view',
    projectId: this.shown.project()?.Id ?? '',
    booking: this.shown.booking(),
    unitName: this.shown.unitName(),
    onLost: () => void this.shown.loadBookingDetail(),
    isStill: () =>
      this.shown.isStill(this.shown.state(), this.shown.state, 'mesg_FailToGenerateDocument'),
  }));

  private readonly bookingId = computed(() => this.shown.booking()?.Id ?? '');
  private readonly storedDocuments = computed(() => this.shown.reply()?.Documents);

  protected readonly history = computed(() =>
    historySteps(this.shown.reply()?.BookingHistory, SALES_STATUSES),
  );
  protected readonly showEditButton = computed(() => !!this.shown.facts()?.booking.AllowEdit);
  protected readonly showBuyerTab = computed(() => !!this.shown.facts()?.booking.Buyers?.length);
  protected readonly showDocumentTab = computed(
    () => !!this.shown.facts() && !!this.storedDocuments()?.length,
  );
  protected readonly anchorLinkData = computed(() => this.anchors());

  protected readonly bookingLog = load(
    () => this.bookings.getBookingLog({ BookingId: this.bookingId() }),
    {
      loader: true,
      onLoaded: (reply) => {
        if (this.shown.covered()) return;
        if (!isAccepted(reply)) return this.alerts.showRequestError(reply.Message);
        const data = { BookingLogs: reply.BookingAuditLogs ?? [] };
        return this.modals.open(NvBookingRequestLogComponent, { data });
      },
      onError: () => this.alerts.showRequestError(),
    },
  );

  constructor() {
    addBreadcrumb('lbl_BookingDetails');
    drawsOwnBreadcrumbs();
    effect(() => {
      const slots = this.storedDocuments() ?? [];
      untracked(() => this.documents.documentList.set(slots));
    });
    void this.shown.loadBookingDetail();
  }

  /** Opens the form on the booking as it is stored now. It announces its changes, which make the page reload. */
  protected readonly editBooking = oneAtATime(async () => {
    if (this.shown.isLeaving) return;
    const isFound = await this.shown.readAgain();
    if (this.shown.isLeaving || this.shown.covered()) return;
    if (!isFound) return this.alerts.showRequestError();
    if (!this.showEditButton()) return;
    const inputs = {
      found: { ...this.shown.reply() },
      onDocumentChange: (slot: DocumentSlot) => this.documents.replace(slot),
    };
    const options = { styleClass: 'modal-large' };
    await this.loading.whileReading(this.modals.open('bookingForm', inputs, undefined, options));
  });

  protected async onReissueClick(): Promise<void> {
    const booking = this.shown.booking();
    if (!booking) return;
    const onChange = (changes: ReissueSummary) =>
      this.shown.changeBooking({
        ReissueDates: { ...this.shown.booking()?.ReissueDates, ...changes },
      });
    const onFailure = () => void this.shown.loadBookingDetail();
    await this.modals.open('bookingReissue', { booking, onChange, onFailure });
  }

  protected manageDocVersion({ Id }: DocumentSlot): void {
    if (!Id) return;
    void this.navigator.open(documentVersionsLink, {
      fileConfig: { Id },
      bookingId: this.bookingId(),
      unitName: this.shown.unitName(),
    });
  }

  private anchors() {
    const { SUMMARY, BUYERS, DOCUMENTS } = SectionId;
    if (!this.shown.reply())
      return sectionAnchors({ [SUMMARY]: 'Summary', [BUYERS]: 'Buyer', [DOCUMENTS]: 'Documents' });
    return sectionAnchors({
      [SUMMARY]: this.shown.facts() && this.translation.translate('lbl_Summary'),
      [BUYERS]: this.showBuyerTab() && this.translation.translate('lbl_Buyer'),
      [DOCUMENTS]: this.showDocumentTab() && this.translation.translate('lbl_Documents'),
    });
  }
}
