import { TestBed } from '@angular/core/testing';
import { BookingAction } from '#core/constants/booking-codes';
import { CustomFieldType } from '#core/constants/form-codes';
import { NotificationService } from '#core/feedback/notification.service';
import type { DepositConfig } from '#domain/bookings/book-form-config';
import type {
  BookingBuyer,
  BookingDetails,
  BookingPayment,
} from '#domain/bookings/booking-details';
import { bookingDateLabels } from '#domain/bookings/date-labels';
import { Money } from '#domain/pricing/money';
import { BookingForm } from './booking-form';
import { EditedBooking } from './edited-booking';
import { prepareParameter } from './request-record';

const translate = (key: string) => key;
const detailsWith = (...Payments: BookingPayment[]) => {
  const BookingDetails: BookingDetails = { Id: 'B', OriginalUnitPrice: 1000, Payments };
  return { UnitDetail: { Id: 'U', PropertyId: 'P' }, BookingDetails };
};
const storedAs = (more: Partial<BookingDetails>) => {
  const { BookingDetails, ...unit } = detailsWith();
  return { ...unit, BookingDetails: { ...BookingDetails, ...more } };
};
const payment = (id: string, Amount: number, proof?: string): BookingPayment => ({
  Id: id,
  BookingPaymentId: id,
  Amount,
  PaymentDoc: proof ? { Id: id, Title: proof, DocType: 'jpg' } : null,
});

/** The form of a booking, by default with one payment of 5, and how to answer its questions. */
function open(
  details = detailsWith(payment('p1', 5)),
  DepositConfig: DepositConfig = { AllowPartial: 1, MaxDeposit: 3, AllowUploadDocument: 1 },
) {
  const choose = vi.fn(() => Promise.resolve('mine'));
  TestBed.configureTestingModule({
    providers: [{ provide: NotificationService, useValue: { choose } }],
  });
  const amount = { FieldName: 'Amount', Label: 'Amount', Type: CustomFieldType.Number };
  const text = { Label: '', Type: CustomFieldType.Text };
  const BuyerFields = [
    { ...text, FieldName: 'Name', Required: 1 },
    { ...text, FieldName: 'Passport', Required: 0 },
  ];
  const form = new BookingForm({
    mode: 'edit',
    project: { Id: 'P' },
    settings: {
      BookingConfig: { BookingPaymentSetting: [amount], BuyerFields },
      PropertyConfig: { DepositConfig },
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
  const [first] = deposits?.list() ?? [];
  return { choose, edited, form, deposits, first: first! };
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

const ann = { Id: 'A', Name: 'Ann' };
const formerIda = { Id: 'B', Name: 'Ida' };
const pickedIda = { Id: 'C', Name: 'Ida' };

it.each<[string, BookingBuyer[], string | undefined]>([
  ['with the id that he got', [ann, pickedIda, { Id: 'D', Name: 'ida ' }], 'D'],
  ['with it wherever he is stored', [{ Id: 'D', Name: 'Ida' }, pickedIda, ann], 'D'],
  ['without an id if he was not stored', [ann, formerIda], undefined],
  [
    'without the id of a namesake whom somebody else has added',
    [ann, { Id: 'D', Name: 'Ida', Passport: '7' }],
    undefined,
  ],
])('sends a new buyer after a lost reply %s', async (_, Buyers, Id) => {
  const before = storedAs({ Buyers: [ann, formerIda] });
  const { edited, form } = open(before);
  const { buyers } = form;
  buyers.remove(buyers.list()[1]!);
  buyers.add();
  buyers.list()[1]!.takeLead(pickedIda, []);
  buyers.add();
  buyers.list()[2]!.compulsory.record.enter('Name', 'Ida');
  await edited.partsToSave(before);
  buyers.list()[2]!.compulsory.record.enter('Name', 'Tim');
  const parts = await edited.partsToSave(storedAs({ Buyers }));
  expect(parts?.Buyers).toEqual([ann, pickedIda, { Id, Name: 'Tim' }]);
});

it('sends a new buyer without the id of a namesake who was stored before', async () => {
  const { edited, form } = open(storedAs({ Buyers: [ann] }));
  const { buyers } = form;
  buyers.add();
  buyers.list()[1]!.compulsory.record.enter('Name', 'Ida');
  const stored = storedAs({ Buyers: [ann, formerIda] });
  await edited.partsToSave(stored);
  buyers.list()[1]!.compulsory.record.enter('Name', 'Tim');
  expect((await edited.partsToSave(stored))?.Buyers).toEqual([ann, { Name: 'Tim' }]);
});

it('still knows the id of a new buyer after the others’ buyers were sent in between', async () => {
  const before = storedAs({ Buyers: [ann] });
  const { choose, edited, form } = open(before);
  const { buyers } = form;
  buyers.add();
  buyers.list()[1]!.compulsory.record.enter('Name', 'Ida');
  await edited.partsToSave(before);
  buyers.list()[1]!.compulsory.record.enter('Name', 'Tim');
  const stored = storedAs({ Buyers: [{ ...ann, Name: 'Anna' }, formerIda] });
  choose.mockResolvedValueOnce('theirs');
  await edited.partsToSave(stored);
  expect((await edited.partsToSave(stored))?.Buyers).toEqual([ann, { Id: 'B', Name: 'Tim' }]);
});

it('asks for an online deposit as the user has chosen, whatever has become of its amount', async () => {
  const stored = (Deposit: number) => storedAs({ Deposit, IsDepositOffline: 0 });
  const { choose, edited, form } = open(stored(5), { AllowPartial: 0 });
  const sentOver = async (Deposit: number) =>
    prepareParameter(form, BookingAction.UPDATE, await edited.partsToSave(stored(Deposit)));
  form.deposits.single!.onlineDepositMode.set('paynow');
  expect(edited.hasChanges()).toBe(true);
  expect(await sentOver(7)).toMatchObject({ Deposit: 7, IsOnlineSendEmailRequest: false });
  form.deposits.single!.amount.set(6);
  await sentOver(5);
  expect(await sentOver(6)).toMatchObject({ Deposit: 6, IsOnlineSendEmailRequest: false });
  expect(choose).not.toHaveBeenCalled();
});
