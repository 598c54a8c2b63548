import type { FieldSetting } from '#core/models/field-setting';
import type { DepositConfig } from '#domain/bookings/book-form-config';
import type { BookingDetails } from '#domain/bookings/booking-details';
import { Money } from '#domain/pricing/money';
import { depositBreakdown } from '../../sections/deposit/deposit-lines';
import { BookingDeposits } from './booking-deposits';
import type { SingleDeposit } from './single-deposit';

const money = new Money({ culture: 'en-SG', currency: 'SGD' }, '$');
const offlineFields: FieldSetting[] = [
  { FieldName: 'T6', Label: 'Cheque no.', Type: 1 },
  { FieldName: 'T7', Label: 'Bank', Type: 1 },
  { FieldName: 'PaymentSectionD1', Label: 'Paid on', Type: 7, Required: 1 },
];
const paymentFields: FieldSetting[] = [
  { FieldName: 'Amount', Label: 'Amount', Type: 10 },
  { FieldName: 'Payer', Label: 'Payer', Type: 8 },
];

interface Case {
  booking?: Partial<BookingDetails>;
  price?: number;
  fields?: FieldSetting[];
}

function depositsOf(
  DepositConfig: DepositConfig | undefined,
  { booking, price = 1_000_000, fields = offlineFields }: Case = {},
): BookingDeposits {
  const deposits = new BookingDeposits({
    money,
    settings: {
      BookingConfig: { SummaryTransctionFields: fields, BookingPaymentSetting: paymentFields },
      PropertyConfig: { DepositConfig },
    },
    mode: booking ? 'edit' : 'create',
    price: () => price,
    translate: (key) => key.replace('lbl_', ''),
  });
  if (booking) deposits.fill({ Id: 'b', ...booking }, [], (name, id) => `${name}@${id}`);
  return deposits;
}

const messages = (deposits: BookingDeposits, action = 'RESERVE') =>
  deposits.check(action).map(({ message }) => message);
const paid = (...amounts: (number | null)[]) => ({
  Payments: amounts.map((Amount) => ({ Amount })),
});

it.each([undefined, { DefaultDepositAmount: 500 }])(
  'takes no deposit where the project names no kind',
  (config) => {
    const deposits = depositsOf(config);
    expect([deposits.requestValues(), messages(deposits)]).toEqual([{ IsDepositOnline: 0 }, []]);
  },
);

describe('one deposit', () => {
  const config: DepositConfig = {
    AllowPartial: 0,
    AllowOnlineDeposit: 1,
    DefaultDepositAmount: 500,
    OfflineMethodRequired: true,
    PaymentMethods: [
      { Label: 'Cheque', Value: 1, IsBankFieldRequired: 1, IsRefNumFieldRequired: 1 },
      { Label: 'Cash', Value: 2 },
    ],
  };

  it.each<[string, Case, string[]]>([
    ['no method', { fields: [] }, ['mesg_InvalidDepositMethod']],
    ['no method and no amount', { fields: [], booking: {} }, []],
    [
      'a bare cheque',
      { booking: { DepositMode: '1' } },
      ['Cheque no.', 'Bank', 'Paid on'].map((label) => `mesg_InvalidField ${label}`),
    ],
    ['cash', { booking: { DepositMode: 2 } }, ['mesg_InvalidField Paid on']],
    ['a cheque whose fields the project lacks', { fields: [], booking: { DepositMode: 1 } }, []],
    ['an online payment', { booking: { DepositMode: 1, IsDepositOffline: 0 } }, []],
  ])('is checked with %s', (_, given, faults) => {
    expect(messages(depositsOf(config, given))).toEqual(faults);
  });

  it('marks a box from the check until it is filled in', () => {
    const deposit = depositsOf(config).single!;
    const marks = [deposit.faultOf('bookingDepositMethod')];
    deposit.check();
    marks.push(deposit.faultOf('bookingDepositMethod'));
    deposit.method.set(2);
    marks.push(deposit.faultOf('bookingDepositMethod'));
    expect(marks).toEqual([undefined, 'mesg_InvalidDepositMethod', undefined]);
  });

  it('sends only the entries of the chosen mode', () => {
    const booking = {
      Deposit: '40',
      DepositMode: 1,
      T6: '7',
      PaymentSectionD1: '2026-03-05T00:00+14:00',
    };
    const deposits = depositsOf(config, { booking });
    expect(deposits.requestValues()).toEqual({
      IsDepositOnline: 0,
      Deposit: 40,
      DepositMode: 1,
      T6: '7',
      T7: null,
      PaymentSectionD1: '2026-3-5',
    });
    deposits.single!.selectedDepositMode.set(2);
    expect(deposits.requestValues()).toEqual({ IsDepositOnline: 1, Deposit: 40 });
  });

  it('stays online once that payment is settled', () => {
    const booking = { IsDepositOffline: 0, OnlinePaymentRequestStatus: 2 };
    const deposit = depositsOf(config, { booking }).single!;
    expect([deposit.isOnline(), deposit.offersModes()]).toEqual([true, false]);
  });

  it.each<[string, (entered: SingleDeposit) => void, boolean]>([
    ['nothing', () => undefined, false],
    ['another amount', ({ amount }) => amount.set(60), true],
    ['an offline payment', ({ selectedDepositMode }) => selectedDepositMode.set(1), true],
  ])('takes the place of %s when it was paid online meanwhile', (_, enter, isOther) => {
    const booking = { Id: 'b', Deposit: 50, IsDepositOffline: 0, OnlinePaymentRequestStatus: '1' };
    const deposit = depositsOf(config, { booking }).single!;
    enter(deposit);
    expect(deposit.takeOnlinePayment(booking)).toBe(false);
    const paid = { ...booking, OnlinePaymentRequestStatus: '2' };
    expect(deposit.takeOnlinePayment(paid)).toBe(isOther);
    expect(deposit.requestValues()).toMatchObject({ IsDepositOnline: 1, Deposit: 50 });
    expect(deposit.offersModes()).toBe(false);
  });
});

describe('a deposit in parts', () => {
  const config: DepositConfig = { AllowPartial: 1, MaxDeposit: 2, DepositPercentage: 10 };
  const withProofs = { ...config, AllowUploadDocument: 1, RequireDocument: 1 };
  const proof = (Title: string) => ({ Id: `p-${Title}`, Title, DocType: 'jpg', Date: 'today' });

  it.each([
    [0, 0],
    [2, 2],
    [7, 5],
  ])('with a limit of %d has at most %d', (MaxDeposit, most) => {
    const parts = depositsOf({ ...config, MaxDeposit, DefaultDepositAmount: 9 }).partial!;
    for (let tap = 0; tap < 8; tap++) parts.add();
    expect(parts.amounts()).toEqual(Array(most).fill(9));
  });

  it.each([
    [10_000, [100, null, 50], ['-$100.00', '-', '-$50.00'], '$850.00'],
    [10_000, [1_200], ['-$1,200.00'], '-$200.00'],
    [481_250.05, [48_125.01], ['-$48,125.01'], '$0'],
  ])('is compared with a tenth of %d', (price, amounts, lines, outstanding) => {
    const sum = depositBreakdown(depositsOf(config, { price, booking: paid(...amounts) }))!;
    expect(sum.lines.slice(1).map(({ value }) => value)).toEqual(lines);
    expect(sum.total).toEqual({ label: 'Outstanding Deposit ($):', value: outstanding });
  });

  it.each([
    ['SOLD', '1', 1_000_000, true],
    ['RESERVE', '1', 1_000_000, false],
    ['UPDATE', '1', 1_000_000, false],
    ['UPDATE', '2', 1_000_000, true],
    ['SOLD', '2', 900_000.04, false],
    ['SOLD', '2', 900_000.05, true],
  ])('of 90,000 for %s in status %s at a price of %d', (action, Status, price, fallsShort) => {
    const deposits = depositsOf(config, { price, booking: { Status, ...paid(50_000, 40_000) } });
    expect(messages(deposits, action)).toEqual(fallsShort ? ['msg_OutstandingDeposit'] : []);
  });

  it('reports what each part lacks; a proof alone counts as an entry', () => {
    const Payments = [{ PaymentDoc: proof('a') }, {}, { Amount: 5 }, { Payer: 'nobody' }];
    expect(depositsOf(withProofs, { booking: { Payments } }).check('RESERVE')).toEqual([
      { elementId: 'divPartialDeposit2', message: 'mesg_DepositEmpty' },
      { elementId: 'divPartialDeposit3', message: 'mesg_DocumentNeedUpload' },
      { elementId: 'divPartialDeposit4', message: 'txt_ErrValidEmail' },
    ]);
  });

  it('moves the later parts up with their proofs, also those beyond the limit', () => {
    const Payments = [{ Amount: 1 }, { Amount: 2 }, { Amount: 3, PaymentDoc: proof('c') }];
    const deposits = depositsOf(withProofs, { booking: { Payments } });
    const parts = deposits.partial!;
    parts.remove(parts.list()[1]!);
    expect(parts.list()[1]!.proof().Url).toBe('c.jpg@p-c');
    expect(deposits.requestValues().Deposits).toEqual([
      { Amount: 1, PaymentDoc: null },
      {
        Amount: 3,
        PaymentDoc: { DocumentId: 'c.jpg', DocumentUploadTime: 'today', IsTempFile: false },
      },
    ]);
  });
});
