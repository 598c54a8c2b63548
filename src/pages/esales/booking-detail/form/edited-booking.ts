import { sameId } from '#core/functions/ids';
import { sameData } from '#core/functions/same-data';
import type { BookingDetailObject } from '#domain/bookings/booking-details';
import { EditedRecord } from '#shared/page/edited-record';
import type { BookingForm } from './booking-form';
import type { PartialDeposit } from './deposits/partial-deposits';
import { partInWords } from './part-in-words';
import { type BookingParts, snapshotOf, untouchedForm } from './request-record';
import { type SentBuyers, takeNewIds } from './sent-buyers';

/**
 * A booking while the form edits it: it knows what the form showed at first and what was stored then, and so what the
 * user has changed, and what others have. Create it in an injection context, once the form's fields are drawn.
 */
export class EditedBooking {
  private readonly shown: BookingParts;
  /** The online mode of the deposit that the form showed. No booking stores it, so it is none of the parts. */
  private readonly shownMode?: string;
  private readonly before: BookingParts;
  /** The stored booking as it was found last. */
  private stored: BookingForm;
  private readonly record: EditedRecord<BookingParts>;
  /** The form's buyers as they were sent last: a save without a reply may have stored new ones. */
  private sentBuyers: SentBuyers;

  /** @param details The stored booking; none for a new one that was sent without a reply, and may be stored. */
  constructor(
    private readonly form: BookingForm,
    datePattern: string,
    details?: BookingDetailObject,
  ) {
    this.shown = snapshotOf(form);
    this.shownMode = form.deposits.single?.onlineDepositMode();
    this.stored = details ? untouchedForm(form, details) : form;
    this.before = snapshotOf(this.stored);
    this.sentBuyers = this.buyersNow(this.before);
    this.record = new EditedRecord(
      (name, parts, others) =>
        partInWords(name, { parts, others, forms: [form, this.stored], datePattern }),
      details ? undefined : this.shown,
    );
  }

  /** Whether the user has changed anything. */
  hasChanges(): boolean {
    const { single } = this.form.deposits;
    const hasNewMode = single?.isOnline() && single.onlineDepositMode() !== this.shownMode;
    return !!hasNewMode || !sameData(snapshotOf(this.form), this.shown);
  }

  /** Whether the user has changed the price. */
  hasNewPrice(): boolean {
    return !sameData(snapshotOf(this.form).price, this.shown.price);
  }

  /** What to save, now that the booking is stored like this. Nothing when the user has closed a question. */
  async partsToSave(details: BookingDetailObject): Promise<BookingParts | undefined> {
    this.stored = untouchedForm(this.form, details);
    const { shown, before } = this;
    const now = snapshotOf(this.stored);
    const entered = snapshotOf(this.form);
    const parts = await this.record.partsToSave({ entered, shown, before, now });
    if (!parts) return undefined;
    if (parts.Buyers === entered.Buyers) {
      takeNewIds(this.sentBuyers, now.Buyers);
      this.sentBuyers = this.buyersNow(now);
      parts.Buyers = this.sentBuyers.values;
    }
    // From the form itself: of a proof, the snapshots only have the id.
    const { deposits } = parts.deposits === now.deposits ? this.stored : this.form;
    return withTemporaryProofs({ ...parts, deposits: deposits.requestValues() }, [before, now]);
  }

  /** Shows the price that others have saved, unless the user has entered another. */
  takePrice(details: BookingDetailObject): void {
    if (this.hasNewPrice()) return;
    this.form.price.fill(details);
    this.shown.price = this.before.price = snapshotOf(this.form).price;
  }

  /** The proof of a stored payment is stored as soon as it is uploaded: it is no change that is yet to be saved. */
  takeProof(deposit: PartialDeposit): void {
    const { bookingData, deposits } = this.form;
    const entered = snapshotOf(this.form).deposits.Deposits;
    const uploaded = entered?.[deposits.partial?.list().indexOf(deposit) ?? -1]?.PaymentDoc;
    const place = bookingData()?.Payments?.findIndex(({ BookingPaymentId }) =>
      sameId(BookingPaymentId, deposit.paymentId),
    );
    for (const { deposits } of [this.shown, this.before]) {
      const payment = deposits.Deposits?.[place ?? -1];
      if (payment) payment.PaymentDoc = uploaded;
    }
  }

  private buyersNow({ Buyers: before }: BookingParts): SentBuyers {
    return { buyers: this.form.buyers.list(), values: snapshotOf(this.form).Buyers, before };
  }
}

/**
 * A proof is temporary until the booking has it, which may also come from a save without a reply.
 * @param stored The booking as it was, and as it is now: others may have replaced a proof.
 */
function withTemporaryProofs(parts: BookingParts, stored: readonly BookingParts[]): BookingParts {
  const { deposits } = parts;
  if (!deposits.Deposits) return parts;
  const payments = stored.flatMap((one) => one.deposits.Deposits ?? []);
  const isStored = (id: string) => payments.some(({ PaymentDoc }) => PaymentDoc?.DocumentId === id);
  const Deposits = deposits.Deposits.map(({ PaymentDoc, ...deposit }) => ({
    ...deposit,
    PaymentDoc: PaymentDoc && { ...PaymentDoc, IsTempFile: !isStored(PaymentDoc.DocumentId) },
  }));
  return { ...parts, deposits: { ...deposits, Deposits } };
}
