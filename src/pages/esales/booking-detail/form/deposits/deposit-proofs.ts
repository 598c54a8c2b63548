import { inject } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { hasCode } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import { BookingService } from '#domain/bookings/booking.service';
import { sendDocument } from '#domain/documents/send-document';
import { emptiedSlot, filledSlot, uploadForm } from '#domain/documents/slots';
import { send } from '#shared/page/send';
import type { OpenBooking } from '../open-booking';
import type { PartialDeposit, PartialDeposits } from './partial-deposits';

/** Uploads, shows and removes the proofs of partial deposits. Create it in an injection context. */
export class DepositProofs {
  private readonly bookings = inject(BookingService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  constructor(
    private readonly deposits: () => PartialDeposits,
    private readonly booking: Pick<
      OpenBooking,
      'projectId' | 'unitName' | 'edited' | 'announce' | 'hasSamePayments'
    >,
  ) {}

  private readonly sendProof = sendDocument(
    (deposit: PartialDeposit, file: File, paymentId: PartialDeposit['paymentId']) =>
      this.bookings.uploadDepositDocument(
        uploadForm({
          Id: this.deposits().list().indexOf(deposit),
          File: file,
          BookingPaymentId: paymentId,
          PropertyId: this.booking.projectId(),
        }),
      ),
    (document, deposit, _, paymentId) => {
      const Url = this.bookings.getPaymentDocumentLink(
        this.booking.projectId(),
        `${document.Id}.${document.DocType}`,
        paymentId,
      );
      deposit.proof.update((slot) => ({ ...filledSlot(slot, document), Url }));
      if (paymentId) this.booking.edited?.takeProof(deposit);
    },
    {
      announce: (_deposit, _file, paymentId) =>
        paymentId && this.booking.announce('DOCUMENTUPLOAD'),
    },
  );

  /**
   * Uploads a file as a deposit's proof, replacing an earlier one. That of a stored payment is stored at once. Any other is
   * stored with the booking, also when others have changed the payments: then its id may mean another one.
   */
  async uploadPaymentDoc(deposit: PartialDeposit, file: File): Promise<void> {
    const isStored = !!deposit.paymentId && (await this.booking.hasSamePayments());
    await this.sendProof(deposit, file, isStored ? deposit.paymentId : undefined);
  }

  /** Shows a deposit's proof. */
  open({ proof }: PartialDeposit): Promise<void> {
    return this.bookings.viewDepositDocument(
      this.booking.projectId(),
      proof(),
      this.booking.unitName(),
    );
  }

  /** Removes a proof that was uploaded in this form. */
  async removeProof(deposit: PartialDeposit): Promise<void> {
    if (hasTemporaryProof(deposit)) await this.sendRemoval(deposit, () => undefined);
  }

  /**
   * Removes a deposit; it stays if there is no reply to the removal of its proof. A stored proof isn't touched: it is
   * deleted when the booking is saved, since the form may still be closed without saving.
   */
  async removeDeposit(deposit: PartialDeposit): Promise<void> {
    const remove = () => this.deposits().remove(deposit);
    if (hasTemporaryProof(deposit)) await this.sendRemoval(deposit, remove);
    else remove();
  }

  private readonly sendRemoval = send<ServiceResponse | null, [PartialDeposit, () => void]>(
    ({ proof }) =>
      this.bookings.removeDepositBookingDocument({
        DepositTempName: `${proof().DefaultDocId}.${proof().DocType}`,
      }),
    {
      onReply: (reply, { proof }, afterReply) => {
        if (hasCode(reply, ResponseCode.PASS)) {
          proof.update(emptiedSlot);
          const text = reply.Message || this.translation.translate('mesg_DocumentRemoved');
          void this.toasts.presentToast(text);
        } else void this.alerts.showRequestError(reply?.Message);
        afterReply();
      },
      onError: () => this.alerts.showRequestError(),
    },
  );
}

function hasTemporaryProof({ proof }: PartialDeposit): boolean {
  const { DefaultDocId, DocType, IsTempFile } = proof();
  return Boolean(DefaultDocId && DocType && IsTempFile);
}
