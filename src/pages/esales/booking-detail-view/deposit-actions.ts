import { computed, inject, Injectable } from '@angular/core';
import { BookingAction } from '#core/constants/booking-codes';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import { hasCode } from '#core/functions/reply-codes';
import { isWebAddress } from '#core/functions/validation';
import type { DocumentSlot } from '#core/models/document-slot';
import { ExternalApps } from '#core/sharing/external-apps';
import { TranslationService } from '#core/translation/translation.service';
import { ShownBooking } from '#domain/booking-ui/shown-booking/shown-booking';
import type { OnlinePaymentReply } from '#domain/bookings/booking-requests';
import { paymentState } from '#domain/bookings/booking-state';
import { BookingService } from '#domain/bookings/booking.service';
import { sendDocument } from '#domain/documents/send-document';
import {
  type DocumentSlotUpload,
  type UploadedDocument,
  uploadForm,
} from '#domain/documents/slots';
import { load } from '#shared/page/load';
import { send } from '#shared/page/send';
import { proofSlots } from './sections/deposit-rows';

/** The actions on a booking's deposit: its proofs, and its online payment. */
@Injectable()
export class DepositActions {
  private readonly shown = inject(ShownBooking);
  private readonly bookings = inject(BookingService);
  private readonly apps = inject(ExternalApps);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly projectId = computed(() => this.shown.project()?.Id ?? '');

  /** The proof slot of each payment, by the payment's index. */
  readonly depositDocumentList = computed(() => {
    const facts = this.shown.facts();
    if (!facts) return [];
    return proofSlots(facts, (fileName, id) =>
      this.bookings.getPaymentDocumentLink(this.projectId(), fileName, id),
    );
  });

  private readonly sendProof = sendDocument(
    ({ file, fileId }: DocumentSlotUpload) =>
      this.bookings.uploadDepositDocument(
        uploadForm({ File: file, BookingPaymentId: fileId, PropertyId: this.projectId() }),
      ),
    (document, { fileId }) => this.takeProof(document, fileId),
    { announce: () => this.shown.announce('DOCUMENTUPLOAD') },
  );

  /** E-mails the payment link to the buyer, or opens the payment page here. */
  readonly requestOnlinePayment = send(
    (SendEmail: boolean) =>
      this.bookings.requestOnonePayment({ SendEmail, BookingId: this.shown.booking()?.Id ?? '' }),
    {
      announce: () => this.shown.announce(BookingAction.UPDATE),
      onReply: (reply, byEmail) => this.takePaymentReply(reply, byEmail),
      onError: () => this.alerts.showRequestError(),
    },
  );

  /**
   * Looks up whether the buyer has paid; only then does the page reload. A reload at each return to the app would undo the
   * upload of a new picture.
   */
  readonly onlinePayment = load(
    () =>
      this.bookings.getBookingDetail({ UnitId: null, BookingId: this.shown.booking()?.Id ?? '' }),
    {
      onLoaded: ({ BookingDetails }) => {
        if (BookingDetails?.OnlinePaymentCompletedTime) this.shown.announce(BookingAction.UPDATE);
      },
    },
  );

  /** Stores a file as the proof of a payment, if that is still the one that the user has seen. */
  async uploadDepositDocClick(upload: DocumentSlotUpload): Promise<void> {
    const payments = () => paymentState(this.shown.booking(), this.shown.settings());
    if (await this.shown.isStill(payments(), payments, 'mesg_FailToUploadDocument'))
      await this.sendProof(upload);
  }

  openDepositDocClick(slot: DocumentSlot): Promise<void> {
    return this.bookings.viewDepositDocument(this.projectId(), slot, this.shown.unitName());
  }

  private takeProof({ Id, DocType, Date, SubTitle }: UploadedDocument, paymentId: string): void {
    const IsImage = DocType !== 'pdf';
    const PaymentDoc = { Id: paymentId, Title: Id, DocType, Date, SubTitle, IsImage };
    const Payments = this.shown
      .booking()
      ?.Payments?.map((payment) =>
        sameId(payment.BookingPaymentId, paymentId) ? { ...payment, PaymentDoc } : payment,
      );
    this.shown.changeBooking({ Payments });
  }

  private async takePaymentReply(reply: OnlinePaymentReply, byEmail: boolean): Promise<void> {
    const { LastSentDate, PaymentUrl } = reply;
    if (!hasCode(reply, ResponseCode.PASS)) {
      void this.alerts.showRequestError();
      // The buyer may have paid in the meantime.
      await this.shown.loadBookingDetail();
    } else if (byEmail)
      void this.toasts.presentToast(this.translation.translate('mesg_SendPaymentEmail'));
    // A late reply must not take the user away from where they have gone since.
    else if (!this.shown.covered() && isWebAddress(PaymentUrl)) this.apps.openInBrowser(PaymentUrl);
    if (LastSentDate) this.shown.changeBooking({ OnlinePaymentRequestDateTime: LastSentDate });
  }
}
