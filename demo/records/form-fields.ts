import { idOf } from './chance';

/** Kinds of a configured form field. */
export const FieldKind = {
  TEXT: 1,
  TEXT_AREA: 2,
  ONE_CHOICE: 3,
  SEVERAL_CHOICES: 4,
  YES_OR_NO: 5,
  DATE: 7,
  EMAIL: 8,
  PHONE: 9,
  NUMBER: 10,
  FILE: 12,
  SELECT_ONLY: 88,
} as const;

/** One field of a form that the organisation set up. */
export interface FormField {
  Id: string;
  FieldName: string;
  Label: string;
  Type: number;
  Required: boolean;
  ReadOnly: boolean;
  Editable: boolean;
  DefaultValue: string;
  DisplayOrder: number;
  FieldsetName: string;
  UnitInterest: boolean;
  SelectionValues: {
    Value: number | string;
    Label: string;
    IconClass: string;
    Attribute: string;
  }[];
}

type More = Partial<Omit<FormField, 'SelectionValues'>> & { choices?: string[] };
type Row = [name: string, label: string, kind: number, more?: More];

/** Fields in the order of a form; their ids follow from the form's number. */
function form(number: number, fieldset: string, rows: Row[]): FormField[] {
  return rows.map(([FieldName, Label, Type, { choices = [], ...more } = {}], i) => ({
    Id: idOf('setting', number * 100 + i),
    FieldName,
    Label,
    Type,
    Required: false,
    ReadOnly: false,
    Editable: true,
    DefaultValue: '',
    DisplayOrder: i + 1,
    FieldsetName: fieldset,
    UnitInterest: false,
    SelectionValues: choices.map((text, n) => ({
      Value: n + 1,
      Label: text,
      IconClass: '',
      Attribute: '',
    })),
    ...more,
  }));
}

const HEARD =
  'Newspaper,Radio,Road sign,Friend,Family,Colleague,Show flat,Fair,Web search,Social media,Agent,Other';
const K = FieldKind;

/** The form of a new lead, still without the organisation's projects, sources and stages. */
export const leadForm: FormField[] = [
  ...form(1, 'particulars', [
    ['Name', 'Name', K.TEXT, { Required: true, UnitInterest: true }],
    ['Mobile', 'Mobile', K.PHONE, { Required: true, UnitInterest: true }],
    ['Email', 'E-mail', K.EMAIL, { UnitInterest: true }],
    ['BirthDate', 'Date of birth', K.DATE],
    ['Address1', 'Address', K.TEXT_AREA, { UnitInterest: true }],
    [
      'Nationality',
      'Nationality',
      K.ONE_CHOICE,
      { choices: ['Singaporean', 'Malaysian', 'Other'] },
    ],
  ]),
  ...form(2, 'enquiry', [
    ['PropertyId', 'Project', K.ONE_CHOICE, { Required: true }],
    ['SourceId', 'Source', K.ONE_CHOICE],
    ['CampaignId', 'Campaign', K.ONE_CHOICE],
    ['AgentId', 'Sales representative', K.ONE_CHOICE],
    ['StatusId', 'Status', K.ONE_CHOICE],
    ['StageId', 'Stage', K.ONE_CHOICE],
    ['HeardFrom', 'Heard about us from', K.ONE_CHOICE, { choices: HEARD.split(',') }],
    [
      'Wishes',
      'Looks for',
      K.SEVERAL_CHOICES,
      { choices: ['High floor', 'Pool view', 'Near the station', 'Large kitchen'] },
    ],
    ['Budget', 'Budget', K.NUMBER],
    ['OwnUse', 'To live in', K.YES_OR_NO],
    ['IdentityPaper', 'Identity paper', K.FILE],
    ['ReferredBy', 'Referred by', K.SELECT_ONLY],
    // Asked at the reception desk.
    ['MoveIn', 'Wants to move in by', K.DATE],
    ['Comment', 'Anything else', K.TEXT_AREA],
  ]),
];

/** The form at the reception desk, still without the organisation's projects and campaigns. */
export const visitorForm: FormField[] = [
  ...form(3, 'particulars', [
    ['Name', 'Name', K.TEXT, { Required: true }],
    ['Mobile', 'Mobile', K.PHONE, { Required: true }],
    ['Email', 'E-mail', K.EMAIL],
  ]),
  ...form(4, 'visit', [
    ['PropertyId', 'Projects', K.SEVERAL_CHOICES, { Required: true }],
    ['CampaignId', 'Campaign', K.ONE_CHOICE],
    ['HeardFrom', 'Heard about us from', K.ONE_CHOICE, { choices: HEARD.split(',') }],
    [
      'Wishes',
      'Looks for',
      K.SEVERAL_CHOICES,
      { choices: ['High floor', 'Pool view', 'Near the station'] },
    ],
    ['MoveIn', 'Wants to move in by', K.DATE],
    ['Comment', 'Anything else', K.TEXT_AREA],
  ]),
];

/** What is asked beside the buyer when an interest in a unit is noted. */
export const interestForm: FormField[] = form(5, 'interest', [
  ['Purpose', 'Purpose', K.ONE_CHOICE, { Required: true, choices: ['To live in', 'To let'] }],
  ['LoanApproved', 'Loan approved until', K.DATE],
  ['chequeNum', 'Cheque number', K.TEXT],
  ['chequeImage', 'Cheque', K.FILE],
]);

/** A ballot's own fields. The app adds the project's payment types to "PaymentMethod". */
export const ballotForm: FormField[] = [
  ...form(6, 'ballot.General', [
    ['BallotNumber', 'Ballot number', K.TEXT, { Required: true }],
    ['BallotReference', 'Reference', K.TEXT],
  ]),
  ...form(7, 'ballot.Deposit', [
    ['PaymentMethod', 'Payment', K.ONE_CHOICE, { Required: true }],
    ['PaymentReference', 'Payment reference', K.TEXT],
  ]),
  ...form(8, 'ballot.Sales_Rep', [
    ['SalesRep', 'Sales representative', K.TEXT, { Required: true }],
    ['SalesRepMobile', 'Mobile', K.PHONE],
    ['SalesRepRegistrationNumber', 'Registration number', K.TEXT],
  ]),
];

/** What is asked of each buyer on a ballot. The name and number of a known buyer can't be changed there. */
export const ballotBuyerForm: FormField[] = form(9, 'particulars', [
  ['Name', 'Name', K.TEXT, { Required: true, Editable: false }],
  ['Mobile', 'Mobile', K.PHONE, { Required: true, Editable: false }],
  ['Email', 'E-mail', K.EMAIL],
  ['BirthDate', 'Date of birth', K.DATE],
  ['Address1', 'Address', K.TEXT],
  ['PostalCode', 'Postal code', K.TEXT],
  ['Country', 'Country', K.ONE_CHOICE, { choices: ['Singapore', 'Malaysia', 'Indonesia'] }],
]);
