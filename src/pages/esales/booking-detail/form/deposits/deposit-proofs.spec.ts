import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { TranslationService } from '#core/translation/translation.service';
import type { BookingPayment } from '#domain/bookings/booking-details';
import { BookingService } from '#domain/bookings/booking.service';
import { Money } from '#domain/pricing/money';
import { DepositProofs } from './deposit-proofs';
import { PartialDeposits } from './partial-deposits';

const file = new File(['x'], 'cheque.jpg');
const stored = { BookingPaymentId: 'p1', PaymentDoc: { Id: 'p1', Title: 'old', DocType: 'pdf' } };

/** A booking with these payments and one new deposit after them. */
function setUp(payments: BookingPayment[]) {
  const translate = (key: string) => key;
  const told: string[] = [];
  const tell = (text: string) => told.push(text);
  const bookings = {
    uploadDepositDocument: vi.fn<(form: FormData) => Promise<object>>(() =>
      Promise.resolve({ Document: { Id: 'new', DocType: 'jpg' } }),
    ),
    removeDepositBookingDocument: vi.fn(),
    getPaymentDocumentLink: (...parts: unknown[]) => parts.join('/'),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: BookingService, useValue: bookings },
      { provide: TranslationService, useValue: { translate } },
      { provide: ToastService, useValue: { presentToast: tell } },
      {
        provide: NotificationService,
        useValue: { showRequestError: (text = 'failed') => tell(text) },
      },
    ],
  });
  const deposits = new PartialDeposits({
    money: new Money({ culture: 'en-SG', currency: 'SGD' }, '$'),
    settings: { PropertyConfig: { DepositConfig: { MaxDeposit: 3, AllowUploadDocument: 1 } } },
    mode: 'edit',
    price: () => 0,
    translate,
  });
  deposits.fill(payments, [], (name) => name);
  deposits.add();
  const proofs = TestBed.runInInjectionContext(
    () =>
      new DepositProofs(() => deposits, {
        projectId: signal('home'),
        unitName: signal('#05-11'),
        announce: () => undefined,
        hasSamePayments: () => Promise.resolve(true),
      }),
  );
  return { bookings, deposits, proofs, told };
}

describe('DepositProofs', () => {
  it.each([
    [0, 'Id=0 File=cheque.jpg BookingPaymentId=p1 PropertyId=home', 'home/new.jpg/p1', false],
    [1, 'Id=1 File=cheque.jpg PropertyId=home', 'home/new.jpg/', true],
  ])('ties an upload at index %d to its own payment', async (index, sent, Url, IsTempFile) => {
    const { bookings, deposits, proofs } = setUp([stored]);
    const deposit = deposits.list()[index]!;
    await proofs.uploadPaymentDoc(deposit, file);

    const entries: string[] = [];
    bookings.uploadDepositDocument.mock.calls[0]![0].forEach((value, key) =>
      entries.push(`${key}=${value instanceof File ? value.name : value}`),
    );
    expect(entries.join(' ')).toBe(sent);
    expect(deposit.proof()).toMatchObject({ DefaultDocId: 'new', Url, IsTempFile });
  });

  it('leaves a stored proof on the server when its deposit is removed', async () => {
    const { bookings, deposits, proofs } = setUp([stored]);
    await proofs.removeDeposit(deposits.list()[0]!);
    expect(deposits.list()).toHaveLength(1);
    expect(bookings.removeDepositBookingDocument).not.toHaveBeenCalled();
  });

  it.each([
    ['accepted', () => Promise.resolve({ Code: '0' }), 'mesg_DocumentRemoved', undefined, 0],
    ['refused', () => Promise.resolve({ Code: '1', Message: 'No' }), 'No', 'new', 0],
    ['unanswered', () => Promise.reject(new Error()), 'failed', 'new', 1],
  ])('removes a deposit with a new proof: %s', async (_, reply, text, proofId, depositsLeft) => {
    const { bookings, deposits, proofs, told } = setUp([]);
    const deposit = deposits.list()[0]!;
    await proofs.uploadPaymentDoc(deposit, file);
    bookings.removeDepositBookingDocument.mockImplementation(reply);

    await Promise.all([proofs.removeDeposit(deposit), proofs.removeDeposit(deposit)]);
    expect(bookings.removeDepositBookingDocument.mock.calls).toEqual([
      [{ DepositTempName: 'new.jpg' }],
    ]);
    expect([told.at(-1), deposit.proof().DefaultDocId]).toEqual([text, proofId]);
    expect(deposits.list()).toHaveLength(depositsLeft);
  });
});
