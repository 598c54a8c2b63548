import { TestBed } from '@angular/core/testing';
import { CustomFieldType } from '#core/constants/form-codes';
import { NotificationService } from '#core/feedback/notification.service';
import type { BookingDetails, BookingPayment } from '#domain/bookings/booking-details';
import { bookingDateLabels } from '#domain/bookings/date-labels';
import { Money } from '#domain/pricing/money';
import { BookingForm } from './booking-form';
import { EditedBooking } from './edited-booking';

const translate = (key: string) => key;
const detailsWith = (...Payments: BookingPayment[]) => {
  const BookingDetails: BookingDetails = { Id: 'B', OriginalUnitPrice: 1000, Payments };
  return { UnitDetail: { Id: 'U', PropertyId: 'P' }, BookingDetails };
};
const payment = (id: string, Amount: number, proof?: string): BookingPayment => ({
  Id: id,
  BookingPaymentId: id,
  Amount,
  PaymentDoc: proof ? { Id: id, Title: proof, DocType: 'jpg' } : null,
});

/** The form of a booking with one payment of 5, and how to answer its questions. */
function open() {
  const choose = vi.fn(() => Promise.resolve('mine'));
  TestBed.configureTestingModule({
    providers: [{ provide: NotificationService, useValue: { choose } }],
  });
  const details = detailsWith(payment('p1', 5));
  const amount = { FieldName: 'Amount', Label: 'Amount', Type: CustomFieldType.Number };
  const form = new BookingForm({
    mode: 'edit',
    project: { Id: 'P' },
    settings: {
      BookingConfig: { BookingPaymentSetting: [amount] },
      PropertyConfig: {
        DepositConfig: { AllowPartial: 1, MaxDeposit: 3, AllowUploadDocument: 1 },
      },
    },
    details,
    unitId: 'U',
    money: new Money({ culture: 'en-SG', currency: 'SGD' }, '$'),
    dateLabels: bookingDateLabels([], translate),
    callingCodes: [],
    translate,
    proofLink: () => '',
  });
  form.setupEditForm(details);
  const edited = TestBed.runInInjectionContext(
    () => new EditedBooking(form, 'dd/MM/yyyy', details),
  );
  const deposits = form.deposits.partial!;
  return { choose, edited, form, deposits, first: deposits.list()[0]! };
}

describe("a payment's proof", () => {
  it('is no change by others once it was uploaded here', async () => {
    const { choose, edited, deposits, first } = open();
    first.proof.update((slot) => ({ ...slot, DefaultDocId: 'mine', DocType: 'jpg', Date: 'now' }));
    edited.takeProof(first);
    expect(edited.hasChanges()).toBe(false);
    deposits.remove(first);
    const parts = await edited.partsToSave(detailsWith(payment('p1', 5, 'mine')));
    expect([parts?.deposits.Deposits, choose.mock.calls]).toEqual([[], []]);
  });

  it('is named in the question when others have replaced it, and is no new upload', async () => {
    const { choose, edited, first } = open();
    first.proof.update((slot) => ({ ...slot, DefaultDocId: 'mine', DocType: 'jpg' }));
    edited.takeProof(first);
    first.values.enter('Amount', 6);
    const parts = await edited.partsToSave(detailsWith(payment('p1', 5, 'theirs')));
    expect(choose).toHaveBeenCalledWith(
      expect.objectContaining({ message: 'Theirs: 5, lbl_Cheque\nMine: 6, lbl_Cheque' }),
      expect.anything(),
    );
    expect(parts?.deposits.Deposits).toMatchObject([
      { Amount: 6, PaymentDoc: { DocumentId: 'mine.jpg', IsTempFile: false } },
    ]);
  });

  it('is temporary until the booking has it, also by a save without a reply', async () => {
    const { choose, edited, deposits, first } = open();
    deposits.add();
    const [, added] = deposits.list();
    added!.values.enter('Amount', 6);
    added!.proof.update((slot) => ({ ...slot, DefaultDocId: 'new', DocType: 'jpg', Date: 'now' }));
    const saved = async (...stored: BookingPayment[]) =>
      (await edited.partsToSave(detailsWith(...stored)))?.deposits.Deposits;
    const proof = { DocumentId: 'new.jpg', DocumentUploadTime: 'now' };
    expect(await saved(payment('p1', 5))).toMatchObject([
      { Amount: 5 },
      { Amount: 6, PaymentDoc: { ...proof, IsTempFile: true } },
    ]);
    first.values.enter('Amount', 50);
    expect(await saved(payment('p1', 5), payment('p2', 6, 'new'))).toMatchObject([
      { Amount: 50 },
      { Amount: 6, PaymentDoc: { ...proof, IsTempFile: false } },
    ]);
    expect(choose).not.toHaveBeenCalled();
  });
});

it('asks nothing about a price by others that the form has shown since', async () => {
  const { choose, edited, form } = open();
  const { BookingDetails, ...unit } = detailsWith(payment('p1', 5));
  const now = { ...unit, BookingDetails: { ...BookingDetails, TransactionPrice: 900 } };
  edited.takePrice(now);
  form.price.typeTotal(800);
  const parts = await edited.partsToSave(now);
  expect([parts?.price.Price, choose.mock.calls]).toEqual([800, []]);
});
