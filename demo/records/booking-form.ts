/*
 * Describes the booking form as plain data: fields, document slots, add-ons, deposit rules and
 * button texts. The parts that all projects share are built once, when the module loads;
 * `bookFormConfig` then adds the switches that depend on the project's number, its discounts and
 * its add-ons. Its results share the nested lists of `FORM`, so a caller that changed one would
 * change the form of all projects. Field names and choice numbers have to agree with the values
 * stored in the bookings.
 */
import { AGENCIES, STEPS, statusName } from './booking';
import { FieldKind as K } from './form-fields';
import { priceLine, rounded } from './market';
import type { Project } from './project';
import { discountsOf } from './sales-rules';

/** The document slots of every booking. */
export const TEMPLATES = [
  {
    Id: 'identity',
    Title: 'Identity card',
    AllowUpload: 1,
    Required: true,
    RequiredInfo: 'Both sides, of every buyer',
  },
  { Id: 'receipt', Title: 'Receipt', AllowGenerate: 1 },
  {
    Id: 'option',
    Title: 'Option to purchase',
    AllowGenerate: 1,
    AllowSign: 1,
    Setting: { Signatory1: 'Buyer', Signatory3: 'Agent' },
  },
  {
    Id: 'agreement',
    Title: 'Sale agreement',
    AllowUpload: 1,
    AllowGenerate: 1,
    AllowSign: 1,
    Setting: { Signatory1: 'Buyer', Signatory2: 'Witness' },
  },
];

/** What can be bought with a unit: with a fixed price, from stock, free, and with a price that may be typed. */
export function bookableAddons({ number, market }: Project) {
  // Other projects get an empty list, which also turns off `ShowManageAddons`.
  if (![1, 3, 4, 5].includes(number)) return [];
  // From dollars to the project's own currency, then to its price step: where one unit of currency
  // is worth 0.5 dollars, 40,000 become 80,000 before rounding.
  const local = (dollars: number) => rounded(market.step, dollars / market.inDollars);
  const option = (Id: string, Name: string, dollars: number) => ({
    Id,
    Name,
    Price: local(dollars),
    FormatPrice: priceLine(market, local(dollars)),
  });
  // The defaults of an add-on. They are spread first in each entry below, so that what an entry
  // names itself wins.
  const plain = { Type: 1, PriceType: 2, Price: 0, MaxPerBooking: 2, Options: [] };
  const stores = [option('X2a', 'B1-04', 12_000), option('X2b', 'B1-07', 15_000)];
  const kitchens = [option('X4a', 'Oak', 8000), option('X4b', 'Walnut', 11_000)];
  // `PriceType` is 2 for a fixed price, 1 for a free add-on and 3 for one that may be typed;
  // `Type` 3 is sold from stock. The special booking with all extras refers to X1, X4 and X4a by
  // id, so these must stay.
  return [
    { ...plain, Id: 'X1', Name: 'Car park', Price: local(40_000) },
    { ...plain, Id: 'X2', Name: 'Storeroom', Type: 3, MaxPerBooking: 1, Options: stores },
    { ...plain, Id: 'X3', Name: 'Bicycle place', PriceType: 1 },
    {
      ...plain,
      Id: 'X4',
      Name: 'Kitchen',
      Type: 2,
      PriceType: 3,
      MaxPerBooking: 0,
      Options: kitchens,
    },
  ];
}

/**
 * Values count from 1 in the order of the labels, and bookings store the value: `purpose: 1` is
 * "Own use". Add new labels at the end, or stored answers change their meaning.
 */
const choices = (labels: string[]) => labels.map((Label, i) => ({ Value: i + 1, Label }));

/**
 * Without the last element the field gets null as its `SelectionValues`.
 */
type Row = [name: string, label: string, kind: number, choices?: string[]];

/** Fields in their order; a label that ends in "*" makes its field required. */
const fields = (...rows: Row[]) =>
  rows.map(([FieldName, label, Type, labels], i) => ({
    FieldName,
    Label: label.replace('*', ''),
    Type,
    Required: Number(label.endsWith('*')),
    DisplayOrder: i + 1,
    SelectionValues: labels ? choices(labels) : null,
  }));

/** What all buyers of a booking share. */
export const COMMON_FIELDS = fields(['purpose', 'Purpose', K.ONE_CHOICE, ['Own use', 'To let']]);

/**
 * Each call of `fields` starts its `DisplayOrder` at 1 again, so the order counts within one
 * section. `Required` is 0 or 1 here for all projects, since these lists are built before any
 * project is known and don't pass through `flag`.
 */
const FORM = {
  BuyerFields: fields(
    ['Name', 'Name*', K.TEXT],
    ['Mobile', 'Mobile*', K.PHONE],
    ['Email', 'E-mail', K.EMAIL],
    ['Passport', 'Passport number', K.TEXT],
    ['BirthDate', 'Date of birth', K.DATE],
    ['Address1', 'Address', K.TEXT],
    ['Address4', 'City', K.TEXT],
    ['PostalCode', 'Postal code', K.TEXT],
    ['Country', 'Country', K.ONE_CHOICE, ['Singapore', 'Malaysia', 'Indonesia']],
    ['B1F0', 'First home', K.YES_OR_NO],
  ),
  BuyerFieldsCommon: COMMON_FIELDS,
  BuyerCustomSectionSetting: [
    {
      Index: 0,
      Title: 'Financing',
      Fields: fields(['Bank1', 'Lender', K.TEXT], ['Loan1', 'Loan amount', K.NUMBER]),
    },
    { Index: 1, Title: 'Solicitor', Fields: [] },
  ],
  SummaryTransctionFields: fields(
    ['T1', 'Remarks', K.TEXT_AREA],
    ['T6', 'Cheque no.', K.TEXT],
    ['T7', 'Bank', K.TEXT],
    ['PaymentSectionD1', 'Paid on', K.DATE],
  ),
  SummaryCustomSectionSetting: [
    { Index: 0, Title: 'Campaign', Fields: fields(['C1', 'Event', K.TEXT]) },
  ],
  BookingPaymentSetting: fields(
    ['Amount', 'Amount*', K.NUMBER],
    ['ChequeNo', 'Cheque no.', K.TEXT],
  ),
};

/**
 * "Other" has a fixed 99, so that reasons added to the list before it don't move its value.
 */
export const CANCEL_REASONS = [
  ...choices(['No loan', 'Bought elsewhere', 'Changed to another unit']),
  { Value: 99, Label: 'Other' },
];

/**
 * The first step, the reservation, is left out. The texts take the status name in lower case: a
 * name "Sold" gives "Mark sold".
 */
const BUTTON_MESSAGES = STEPS.slice(1).map(({ code, status }) => ({
  Type: code,
  Title: `Mark ${statusName(status).toLowerCase()}`,
  Message: `Mark this unit as ${statusName(status).toLowerCase()}?`,
}));

/** Whether a project's deposit is paid in parts. */
export const takesPartialDeposits = ({ number }: Project): boolean => number === 1;

/** The booking form of a project. Harbour One writes flags as numbers, the others as true and false. */
export function bookFormConfig(project: Project) {
  const { number } = project;
  // A project with another number, such as 3, matches none of these and gets the plain side of
  // each choice: a deposit in one part, no default amount, a reason required for cancelling.
  const [harbour, quay, linden, opal] = [number === 1, number === 2, number === 4, number === 5];
  // For Harbour One true becomes 1 and false 0. Entries written without it, such as
  // `AllowOnlineDeposit`, are true or false there too.
  const flag = (on: boolean) => (harbour ? Number(on) : on);
  // Several entries mirror the booking records and must change with them. `AllowPartial` asks the
  // same function that decides how a sold booking stores its deposit, `DepositPercentage` matches
  // the 5 % computed there, the payment methods 1 and 2 are what `DepositMode` holds as text, and
  // the status in `RequiredFor` is `BookingStatus.SOLD`.
  return {
    BookingConfig: {
      ...FORM,
      ShowManageAddons: flag(bookableAddons(project).length > 0),
      AllowEditBookingRequestDate: flag(quay),
      AllowPriceEdit: flag(quay),
      AllowSalesRepChange: flag(true),
      DenyAddBuyerFromBallot: flag(opal),
      DenyEditBuyerFromBallot: flag(opal),
      ProspectConfingFields: opal ? ['Name'] : [],
    },
    PropertyConfig: {
      EnableDiscount: flag(discountsOf(project).length > 0),
      AllowDiscountEdit: flag(true),
      ManageAddonsTerm: 'Extra',
      AddOnSelectionLabel: 'Extra',
      AddOnOptionSelectionLabel: 'Option',
      Allow2ndSalesRep: flag(harbour),
      OtherSellingEntities: harbour ? AGENCIES.map(({ id, name }) => ({ Id: id, Name: name })) : [],
      OSEMessageInfo: '',
      RequireCancelReason: flag(!quay),
      DepositConfig: {
        AllowPartial: flag(takesPartialDeposits(project)),
        MaxDeposit: harbour ? 3 : 1,
        AllowUploadDocument: flag(harbour),
        RequireDocument: flag(false),
        PaymentMethods: [
          { Label: 'Cheque', Value: 1, IsBankFieldRequired: 1, IsRefNumFieldRequired: 1 },
          { Label: 'Transfer', Value: 2, IsBankFieldRequired: 0, IsRefNumFieldRequired: 0 },
        ],
        AllowOnlineDeposit: quay,
        OfflineMethodRequired: false,
        AllowOverrideDefaultDepositAmount: true,
        DefaultDepositAmount: quay ? 5000 : 0,
        DepositPercentage: 5,
        DepositTerm: linden ? 'Booking fee' : '',
        RequiredFor: { Status: 441850001, SubStatus: 0 },
      },
    },
    AgencyConfig: { CancelReason: CANCEL_REASONS },
    ButtonMessages: BUTTON_MESSAGES,
  };
}
