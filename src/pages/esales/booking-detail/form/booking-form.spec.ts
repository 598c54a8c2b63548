import { BookingAction } from '#core/constants/booking-codes';
import { CustomFieldType as Type } from '#core/constants/form-codes';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { BookFormConfig } from '#domain/bookings/book-form-config';
import type { BookingDetails } from '#domain/bookings/booking-details';
import { bookingDateLabels } from '#domain/bookings/date-labels';
import { Money } from '#domain/pricing/money';
import { BookingForm } from './booking-form';
import { checkForm } from './checks';
import { prepareParameter, requestedStatus, snapshotOf } from './request-record';

const { RESERVE, SOLD, UPDATE } = BookingAction;
const translate = (key: string) => key;
const field = (FieldName: string, Required: FieldSetting['Required'], more = {}): FieldSetting => ({
  FieldName,
  Label: FieldName,
  Type: Type.Text,
  Required,
  ...more,
});
const choice = {
  Type: Type.Selection_Single,
  SelectionValues: [
    { Value: 1, Label: 'One' },
    { Value: 2, Label: 'Two' },
  ],
};
const buyerFields = [
  field('Name', 1),
  field('Passport', 0),
  field('Note', false),
  field('B1F0', 0, { Type: Type.Yes_No }),
];

/** A new form for a unit of 1,000, or with a stored booking the form that edits it. */
function formWith(
  config: BookFormConfig['BookingConfig'] = {},
  {
    stored,
    needsBallot,
    MaxDeposit,
  }: { stored?: Partial<BookingDetails>; needsBallot?: boolean; MaxDeposit?: number } = {},
): BookingForm {
  const price = {
    FieldType: 1,
    FieldName: 'List',
    Label: 'List',
    Value: '$1,000',
    Value2: 1000,
    Order: 3,
  };
  const details = {
    UnitDetail: { Id: 'U', PropertyId: 'P', Fields: [price] },
    BookingDetails: stored && { Id: 'B', Status: '441850000', OriginalUnitPrice: 1000, ...stored },
  };
  const form = new BookingForm({
    mode: stored ? 'edit' : 'create',
    project: {
      Id: 'P',
      SettingJsonObj: [{ EnableBallotSearchInBooking: needsBallot }],
    },
    settings: {
      BookingConfig: config,
      PropertyConfig: {
        Allow2ndSalesRep: config.AllowSalesRepChange,
        DepositConfig: { AllowPartial: MaxDeposit && 1, MaxDeposit },
      },
    },
    details,
    unitId: 'U',
    money: new Money({ culture: 'en-SG', currency: 'SGD' }, '$'),
    dateLabels: bookingDateLabels([], translate),
    callingCodes: ['65'],
    translate,
    proofLink: () => '',
  });
  form.sellers.offer([
    { Id: 'A1', FullName: 'Ann' },
    { Id: 'A2', FullName: 'Ben' },
  ]);
  form.setupEditForm(details);
  return form;
}

const entries = (values: FormValues) =>
  Object.entries(values).map(([Field, Value]) => ({ Field, Value }));
const buyerAt = (form: BookingForm, index: number) => form.buyers.list()[index]!;
const faults = (form: BookingForm) =>
  checkForm(form, RESERVE).map(({ message, elementId }) => `${message} at ${elementId}`);

beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 2, 5, 14, 7, 9) }));
afterEach(() => void vi.useRealTimers());

describe('the request record', () => {
  it('of a new booking has its reference, and a booking date only where that may be changed', () => {
    const form = formWith({}, { needsBallot: true });
    form.ballot.choose({ BallotNumber: 'B-1', BallotDetailId: 'D1' });
    const sent = prepareParameter(form, SOLD);
    expect(sent).toMatchObject({
      ActionCode: 'SOLD',
      StatusRequest: 2,
      ReferenceId: form.referenceId,
      PropertyId: 'P',
      Unitid: 'U',
      Price: 1000,
      PriceUsed: 3,
      BookingDate: null,
      SalesRep: 'A1',
      Mi: null,
      BallotDetailId: 'D1',
    });
    expect(
      Object.keys(sent).filter((key) =>
        ['Status', 'BookingId', 'Buyers', 'SalesRep2'].includes(key),
      ),
    ).toEqual([]);
    expect(prepareParameter(formWith({ AllowEditBookingRequestDate: 1 }), SOLD).BookingDate).toBe(
      '2024-3-5T14:07:09',
    );
  });

  it('of a stored booking keeps its status, its times of day and a hidden second representative', () => {
    const form = formWith(
      {},
      {
        stored: {
          SalesRepId: 'A2',
          SalesRepId2: 'A1',
          AllowEdit: true,
          AllowSoldDateEdit: true,
          AllowReservedDateEdit: true,
          RequestDateTime: '2023-11-01T09:30:00',
          BookDate: '2023-12-01T00:00:00',
          ReserveDate: '2023-11-02T10:11:12',
          ShowSPASign: true,
          SpaDate: '2024-01-03T00:00:00',
          SpDate: '2024-01-04T00:00:00',
        },
      },
    );
    const sent = prepareParameter(form, UPDATE);
    expect(sent).toMatchObject({
      Status: 441850000,
      BookingId: 'B',
      SalesRep: 'A2',
      SalesRep2: 'A1',
      BookingDate: '2023-12-1T09:30:00',
      ReserveDate: '2023-11-2T10:11:12',
      SpaDate: null,
    });
    expect(
      Object.keys(sent).filter((key) =>
        ['SpDate', 'StatusRequest', 'ReferenceId', 'PriceUsed'].includes(key),
      ),
    ).toEqual([]);
    expect(requestedStatus(form, BookingAction.CANCEL)).toBeUndefined();
    expect(requestedStatus(formWith(), UPDATE)).toBeUndefined();
  });

  it('of a stored booking that lacks the time of its request keeps the booking date as it is', () => {
    const BookDate = '2023-12-01T08:00:00';
    const form = formWith({}, { stored: { AllowEdit: true, AllowSoldDateEdit: true, BookDate } });
    expect(prepareParameter(form, UPDATE).BookingDate).toBe('2023-12-1T08:00:00');
  });

  it('stays the same while time passes, and changes with a value', () => {
    const form = formWith({ BuyerFields: buyerFields }, { stored: {} });
    const before = snapshotOf(form);
    vi.advanceTimersByTime(90_000);
    buyerAt(form, 0).addOptional();
    expect(snapshotOf(form)).toEqual(before);
    buyerAt(form, 0).optional.record.enter('Note', 'x');
    expect(snapshotOf(form)).not.toEqual(before);
  });

  it('has the configured values of the parts that are shown', () => {
    const form = formWith(
      {
        ShowManageAddons: 1,
        SummaryTransctionFields: [
          field('T1', 0),
          field('T4', 1),
          field('T7', 0),
          field('T9', undefined),
        ],
        BuyerFieldsCommon: [field('purpose', 1, choice)],
        BuyerCustomSectionSetting: [{ Index: 1, Title: 'Solicitor', Fields: [field('Firm', 0)] }],
      },
      { stored: { T1: 'a', T4: 'b', T7: 'c', T9: 'd', Purpose: '2', Firm: 'e' } },
    );
    const sent = (): FormValues => prepareParameter(form, UPDATE);
    expect(['T1', 'T4', 'T7', 'T9', 'purpose', 'Firm'].map((name) => sent()[name])).toEqual([
      'a',
      undefined,
      undefined,
      undefined,
      2,
      'e',
    ]);
    form.sections.transaction.removeOptional();
    form.sections.transaction.addOptional();
    expect(sent()).not.toHaveProperty('T1');
  });
});

describe('the buyers', () => {
  it('move up when the second is removed, and only the first has its own fields', () => {
    const Buyers = ['a', 'b', 'c', 'd'].map((Name) => ({
      Id: `L${Name}`,
      Name,
      B1F0: true,
      RepeatBuyer: Name === 'c',
    }));
    const form = formWith({ BuyerFields: buyerFields }, { stored: { Buyers } });
    expect(form.buyers.canAdd()).toBe(false);
    form.buyers.remove(buyerAt(form, 1));
    form.buyers.add();
    expect(form.buyers.list().map((buyer) => buyer.isRepeated())).toEqual([false, true, false]);
    expect(form.buyers.requestValues().Buyers).toEqual([
      { Id: 'La', Name: 'a', B1F0: true },
      { Id: 'Lc', Name: 'c' },
      {},
    ]);
  });

  it('lose the values of the earlier lead, and keep what the user typed', () => {
    const stored = {
      Buyers: [{ Id: 'A', Name: 'Al', Passport: 'A-1', Note: 'of Al', RepeatBuyer: 1 }],
    };
    const form = formWith({ BuyerFields: buyerFields }, { stored });
    const buyer = buyerAt(form, 0);
    buyer.optional.record.enter('Note', 'typed');
    buyer.takeLead({ Id: 'B', Name: 'Bo', Note: '', B1F0: true, Unknown: 1 }, []);
    expect(form.buyers.requestValues().Buyers).toEqual([
      { Id: 'B', Name: 'Bo', Note: 'typed', B1F0: true },
    ]);
    expect(buyer.isRepeated()).toBe(false);
    buyer.takeLead({ Id: 'C', Name: 'Cy', Note: 'of Cy' }, []);
    expect(buyer.requestValues()).toEqual({ Name: 'Cy', Note: 'of Cy' });
  });

  it.each(['9123 4567 / 9876 5432', '9123 4567 9876 5432', '+65 91234567 ext. 12', '6591234567'])(
    'keep the phone "%s" of their lead, and pass the check with it',
    (Mobile) => {
      const BuyerFields = [field('Mobile', 1, { Type: Type.Phonefield })];
      const edited = formWith({ BuyerFields }, { stored: { Buyers: [{ Id: 'A', Mobile }] } });
      const fresh = formWith({ BuyerFields });
      buyerAt(fresh, 0).takeLead({ Id: 'A', Mobile }, ['65']);
      for (const form of [edited, fresh]) {
        expect(form.buyers.requestValues().Buyers).toEqual([{ Id: 'A', Mobile }]);
        expect(faults(form)).toEqual([]);
      }
    },
  );

  it.each([
    ['91234567', 1, { Mobile: '+65 91234567' }, []],
    ['ask his wife', 0, {}, []],
    ['ask his wife', 1, {}, ['txt_ErrValidPhone at frmBookingBuyer1']],
  ] as const)(
    'take the phone "%s" from a lead as the form shows it, required: %i',
    (Mobile, required, sent, told) => {
      const BuyerFields = [field('Mobile', required, { Type: Type.Phonefield })];
      const form = formWith({ BuyerFields });
      buyerAt(form, 0).takeLead({ Id: 'A', Mobile }, ['65']);
      expect(form.buyers.requestValues().Buyers).toEqual([{ Id: 'A', ...sent }]);
      expect(faults(form)).toEqual(told);
    },
  );

  it('take from a lead only choices on offer', () => {
    const several = field('C', 1, { ...choice, Type: Type.Selection_Multiple });
    const form = formWith({ BuyerFields: [field('A', 1, choice), field('B', 1, choice), several] });
    const buyer = buyerAt(form, 0);
    buyer.compulsory.record.enter('B', choice.SelectionValues[0]);
    buyer.takeLead({ Id: 'L', A: '2', B: '9', C: '9,1' }, []);
    expect(form.buyers.requestValues().Buyers).toEqual([{ Id: 'L', A: 2, C: '1' }]);
  });

  it('are replaced and locked by a ballot', () => {
    const form = formWith({
      BuyerFields: [...buyerFields, field('Race', 1, choice)],
      DenyAddBuyerFromBallot: 1,
      DenyEditBuyerFromBallot: true,
      ProspectConfingFields: ['Name', 'Race'],
    });
    const locked = () => buyerAt(form, 0).compulsory.fields()[0]?.ReadOnly;
    buyerAt(form, 0).patch(() => ({ Note: 'typed' }));
    expect([locked(), form.buyers.canAdd()]).toEqual([undefined, true]);
    form.buyers.restrictToBallot();
    form.buyers.takeBallot('L', [
      entries({ Name: 'a', Race: '9' }), // no longer on offer, and nobody could choose another
      entries({ Name: 'b', Passport: 'p' }),
    ]);
    expect([locked(), form.buyers.canAdd()]).toEqual([true, false]);
    expect(form.buyers.requestValues().Buyers).toEqual([
      { Id: 'L', Name: 'a', Race: '9' },
      { Id: 'L', Name: 'b', Passport: 'p' },
    ]);
  });
});

describe('the checks', () => {
  it('find every fault, in the order in which they are reported, and mark the fields', () => {
    const form = formWith(
      {
        AllowEditBookingRequestDate: 1,
        AllowSalesRepChange: 1,
        BuyerFields: buyerFields,
        SummaryTransctionFields: [field('T1', 1)],
        BuyerFieldsCommon: [field('Mail', 0, { Type: Type.Email })],
      },
      { needsBallot: true },
    );
    form.price.reloadPriceField([{ FieldType: 1, FieldName: 'List', Value2: 2000 }]);
    form.dates.shown()[0]?.value.set(null);
    form.sellers.addSaleRep();
    form.sellers.SaleRep2.set('A1');
    buyerAt(form, 0).compulsory.record.enter('Name', 'Al');
    form.buyers.add();
    form.sections.common.patch(() => ({ Mail: 'al@home' }));
    expect(faults(form)).toEqual([
      'mesg_InvalidUnitPrice at bookingUnitPrice',
      'mesg_InvalidBookingDate at bookingDate',
      'mesg_InvalidSameSaleRep at bookingSaleRep',
      'txt_EnterRequiredDetails at divBoookingCustomCompulsorySection',
      'msg_BallotRequireInBookingForm at divBoookingBallotSection',
      'txt_EnterRequiredDetails at frmBookingBuyer2',
      'txt_ErrValidEmail at divBuyerCommOptFieldSection',
    ]);
    expect(form.buyers.list().map((buyer) => buyer.compulsory.record.isMarked('Name'))).toEqual([
      false,
      true,
    ]);
    form.sellers.removeSaleRep2();
    expect(form.sellers.faultKey()).toBeUndefined();
  });

  it('ask a stored booking for no ballot, since it has no field for one', () => {
    expect(faults(formWith({}, { stored: {}, needsBallot: true }))).toEqual([]);
  });

  it.each([
    [Type.Yes_No, 1, false, 'txt_EnterRequiredDetails'],
    [Type.Number, 1, 0, 'txt_EnterRequiredDetails'],
    [Type.Selection_Single, 1, {}, undefined],
    [Type.Email, 0, '', undefined],
    [Type.Email, 0, 'al@home', 'txt_ErrValidEmail'],
    [Type.Phonefield, 1, { value: '65' }, 'txt_ErrValidPhone'],
    [Type.Phonefield, 0, { value: '65' }, undefined],
    [Type.Phonefield, 0, { value: '65', number: '123' }, 'txt_ErrValidPhone'],
    [Type.Phonefield, 1, { value: '65', number: '1234' }, undefined],
  ])("judge a buyer's field of type %i, required %i, with %j", (type, required, value, message) => {
    const form = formWith({ BuyerFields: [field('F', required, { ...choice, Type: type })] });
    buyerAt(form, 0).patch(() => ({ F: value }));
    expect(checkForm(form, RESERVE)[0]?.message).toBe(message);
  });
});
