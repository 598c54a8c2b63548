import { factsOf, linesOf } from '#domain/booking-ui/shown-booking/booking-facts.testing';
import type { DepositConfig } from '#domain/bookings/book-form-config';
import type { BookingDetails } from '#domain/bookings/booking-details';
import { depositView, proofSlots } from './deposit-rows';

const withDeposit = (booking: Partial<BookingDetails>, DepositConfig: DepositConfig) =>
  factsOf(booking, { PropertyConfig: { DepositConfig } });

describe('depositView', () => {
  it.each([
    [921_000, [30_000, '10000'], '$6,050.00', true],
    [921_000, [50_000], '-$3,950.00', true],
    [921_000, [46_050, null], '$0', false],
    // 5 % are 30,864.195, which shows as what was paid.
    [617_283.9, [30_864.2], '$0', false],
  ])('of 5 %% of %d, %j leave %s', (TransactionPrice, amounts, value, isOwed) => {
    const Payments = amounts.map((Amount) => ({ Amount }));
    const facts = withDeposit(
      { TransactionPrice, Payments, Deposit: 7 },
      { AllowPartial: 1, DepositPercentage: 5 },
    );
    expect(depositView(facts)?.breakdown).toMatchObject({ total: { value }, isOwed });
  });

  it.each<[string, Partial<BookingDetails>, string[], boolean]>([
    [
      'offline',
      {
        IsDepositOffline: 1,
        DepositMode: '1',
        T6: '123',
        PaymentSectionD1: '2026-03-05T00:00:00+14:00',
      },
      [
        'PaymentMode | Offline',
        'PaymentMethod | Cheque',
        'Reference Number | 123',
        'Bank | ',
        'PaymentDate | 05/03/2026',
      ],
      false,
    ],
    [
      'asked for online',
      { IsDepositOffline: 0, OnlinePaymentRequestDateTime: '2026-03-05T14:30:00' },
      ['PaymentMode | Online', 'Status | ', 'LastSent | 05/03/2026 02:30:00PM'],
      true,
    ],
    [
      'paid online',
      {
        IsDepositOffline: 0,
        OnlinePaymentCompletedTime: '2026-03-05T09:00:00',
        OnlineMethod: 'Card',
      },
      [
        'PaymentMode | Online',
        'Status | ',
        'TransactionDate | 05/03/2026 09:00:00AM',
        'Method | Card',
      ],
      false,
    ],
  ])('shows a single deposit that is %s', (_, booking, rows, awaitsPayment) => {
    const config = { AllowPartial: false, PaymentMethods: [{ Value: 1, Label: 'Cheque' }] };
    const view = depositView(withDeposit({ Deposit: 40, ...booking }, config));
    expect(linesOf(view?.rows)).toEqual(['PaymentAmount | $40.00', ...rows]);
    expect(view).toMatchObject({ awaitsPayment, breakdown: undefined });
  });

  it.each<[DepositConfig, number, string[] | undefined]>([
    [{ AllowPartial: 1 }, 0, undefined],
    [{ AllowPartial: 1 }, 1, ['']],
    [{ AllowPartial: true, DepositTerm: 'Fee' }, 2, ['Fee 1', 'Fee 2']],
    [{}, 2, []],
  ])('with %j heads %d payments %j', (config, length, titles) => {
    const view = depositView(withDeposit({ Payments: Array.from({ length }, () => ({})) }, config));
    expect(view?.payments.map(({ title }) => title)).toEqual(titles);
  });
});

describe('proofSlots', () => {
  const PaymentDoc = { Id: 'p1', Title: 'd1', DocType: 'jpg', AllowUpload: 0 };
  const Payments = [{ BookingPaymentId: 'p1', PaymentDoc }, { BookingPaymentId: 'p2' }];
  const slotsWith = (AllowUploadDocument: number) =>
    proofSlots(withDeposit({ Payments }, { AllowPartial: 1, AllowUploadDocument }), (...ids) =>
      ids.join(),
    );

  it('has a slot for each payment, where proofs are taken', () => {
    const empty = { Title: 'Cheque', AllowUpload: true, Required: false };
    expect(slotsWith(1)).toEqual([
      { ...empty, Id: 'p1', DefaultDocId: 'd1', DocType: 'jpg', Url: 'd1.jpg,p1' },
      { ...empty, Id: 'p2' },
    ]);
    expect(slotsWith(0)).toEqual([]);
  });
});
