import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
} from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { textColourOn } from '#core/functions/colours';
import { Modals } from '#core/modals/modals';
import type { AnchorButton } from '#core/models/anchor-button';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import { Keyboard } from '#core/platform/keyboard';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { BookingDocumentsComponent } from '#domain/booking-ui/documents/booking-documents.component';
import type { BookingDetailObject } from '#domain/bookings/booking-details';
import {
  documentVersionsLink,
  editBookingLink,
  newBookingLink,
} from '#domain/bookings/booking-links';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { FormFocus } from '#shared/fields/form-focus';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { withoutOfferBubble } from '#shared/page/offer-bubble';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { NvAnchorButtonsComponent } from '#shared/ui/anchor-buttons/anchor-buttons.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { setUpModal } from '#shared/util/modal-content';
import { actionButtons, depositNotice } from './form/action-buttons';
import { BuyerSources, type PassedBallot } from './form/buyer-sources';
import { FormExit } from './form/form-exit';
import { FormLoader } from './form/form-loader';
import { HoldCountdown } from './form/hold-countdown';
import { OpenBooking } from './form/open-booking';
import { Submission } from './form/submission';
import { ActionButtonsComponent } from './sections/action-buttons.component';
import { BuyersSectionComponent } from './sections/buyers/buyers-section.component';
import { DepositSectionComponent } from './sections/deposit/deposit-section.component';
import { FormNoticeComponent } from './sections/notice.component';
import { SellersSectionComponent } from './sections/sellers/sellers-section.component';
import { SummarySectionComponent } from './sections/summary/summary-section.component';

/** Books a unit, or edits a booking. It is a modal or a routed page. */
@Component({
  selector: 'app-booking-detail',
  imports: [
    PAGE_FRAME,
    ActionButtonsComponent,
    BuyersSectionComponent,
    BookingDocumentsComponent,
    SellersSectionComponent,
    SummarySectionComponent,
    DepositSectionComponent,
    FormNoticeComponent,
    IonFooter,
    NvAnchorButtonsComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  providers: [
    BuyerSources,
    FormExit,
    FormFocus,
    FormLoader,
    HoldCountdown,
    OpenBooking,
    Submission,
  ],
  templateUrl: './booking-detail.page.html',
  styleUrl: './booking-detail.page.scss',
  host: { '[class.in-modal]': '!exit.isRouted' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingDetailPage implements OnInit {
  /** The booking of the page's address. */
  readonly bookingId = input<Id>();
  /** The result of the opener's look-up: a unit to book, or a booking to edit. */
  readonly found = input<BookingDetailObject>();
  /** The ballot from which a new booking is made. */
  readonly data = input<PassedBallot>();
  readonly onDocumentChange = input<(slot: DocumentSlot) => void>();

  protected readonly exit = inject(FormExit);
  protected readonly booking = inject(OpenBooking);
  protected readonly loader = inject(FormLoader);
  protected readonly countdown = inject(HoldCountdown);
  protected readonly submission = inject(Submission);
  protected readonly isDesktop = inject(Viewport).isDesktop;
  private readonly sources = inject(BuyerSources);
  private readonly unitStatuses = inject(UnitStatuses);
  private readonly keyboard = inject(Keyboard);
  private readonly globals = inject(GlobalService);
  private readonly translate = inject(TranslationService).translate;
  private readonly modals = inject(Modals);
  private readonly navigator = pageNavigator();
  private readonly passedUnit = pageState(newBookingLink);
  private readonly passedBooking = pageState(editBookingLink);
  private readonly offered = computed(() => this.booking.details()?.Buttons?.Edit ?? []);

  protected readonly status = computed(() =>
    this.unitStatuses.lookup()(this.booking.unitStatusId()),
  );
  protected readonly fontColor = computed(() => textColourOn(this.status()?.Color));
  protected readonly hasDocuments = computed(
    () => this.booking.documents.documentList().length > 0,
  );
  protected readonly anchorLinkData = computed<AnchorButton[]>(() => [
    { elementId: 'idSummaryDiv', text: this.translate('lbl_Summary'), selected: true },
    { elementId: 'idBuyerDiv', text: this.translate('lbl_Buyer') },
    ...(this.hasDocuments()
      ? [{ elementId: 'idDocumentDiv', text: this.translate('lbl_Documents') }]
      : []),
  ]);
  protected readonly buttons = computed(() =>
    actionButtons(
      this.offered(),
      this.globals.isQDR ? this.translate('QDR_btn_BookingMarkSold') : undefined,
    ),
  );
  protected readonly depositNotice = computed(() => {
    const config = this.booking.form()?.source.settings.PropertyConfig?.DepositConfig;
    return depositNotice(
      config?.RequiredFor,
      this.offered(),
      this.loader.bookingStatuses(),
      this.translate,
    );
  });
  /** On a wide screen, and above a keyboard, the buttons end the content instead. */
  protected readonly showFooter = computed(() => !this.isDesktop() && !this.keyboard.shown());

  constructor() {
    withoutOfferBubble();
    if (this.exit.isRouted) addBreadcrumb('lbl_BookingDetails');
    else setUpModal(() => void this.exit.showConfirmToCloseBackBtn());
  }

  ngOnInit(): void {
    void this.start();
  }

  /** Lists the earlier versions of a document: as a modal over a modal, since a page would open behind it. */
  protected async manageDocVersion({ Id }: DocumentSlot): Promise<void> {
    const bookingId = this.booking.form()?.bookingData()?.Id;
    if (!Id || !bookingId) return;
    const versions = { fileConfig: { Id }, bookingId, unitName: this.booking.unitName() };
    if (!this.exit.isRouted) return this.modals.open('bookingDocVersion', versions);
    this.exit.closeViaBackBtn = true;
    this.exit.closeViaBackBtn = await this.navigator.open(documentVersionsLink, versions);
  }

  private async start(): Promise<void> {
    if (this.exit.isRouted) {
      // Not the input: an address's query could set that.
      const found = this.passedUnit() ?? this.passedBooking();
      await this.loader.loadBookingDetail(found, this.bookingId());
    } else {
      this.booking.onDocumentChange = this.onDocumentChange();
      await this.loader.loadBookingDetail(this.found());
    }
    const form = this.booking.form();
    if (form) await this.sources.updateBallotInfo(form, this.data());
  }
}
