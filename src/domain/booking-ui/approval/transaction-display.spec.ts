import type { FilterItem } from '#core/models/filter';
import { statusLookup } from '#domain/units/unit-statuses';
import { logRows } from '../request-log/log-rows';
import type { BookingTransaction } from './booking-transaction';
import { recoloured, relabelled, shownBooking, type Wording } from './transaction-display';

const [RESERVED, SOLD] = [441850000, 441850001];
const words: Wording = {
  bookingStatuses: [
    { Id: '1', Name: 'In progress', Color: 'own' },
    { Id: '3', Name: 'Short', Color: 'own' },
    { Id: String(RESERVED), Name: 'Reserved', Color: 'own' },
    { Id: String(SOLD), Name: 'Contract', Color: 'own' },
  ],
  unitStatuses: [
    { Id: 1, Name: 'Not released', Color: 'sand' },
    { Id: 441850000, Name: 'Available', Color: 'green' },
    { Id: 441850002, Name: 'Taken', Color: 'purple' },
  ],
  datePattern: 'dd/MM/yyyy',
  translate: (key) => (key === 'txt_BookingRequest' ? 'For {0}' : key),
};

it('colours a booking status like its units, not like the unit status of the same number', () => {
  const colours = recoloured(words.bookingStatuses, words.unitStatuses).map(({ Color }) => Color);
  expect(colours).toEqual(['own', 'purple', 'purple', 'own']);
});

describe('shownBooking', () => {
  const log = (UnitStatus: number, StatusAction: number) => ({ UnitStatus, StatusAction });

  it.each<[string, Partial<BookingTransaction>, string[]]>([
    ['nothing asked', {}, []],
    [
      'a request',
      { SubStatus: 3, AuditLog: log(441850003, 1) },
      ['lbl_PendingApproval', 'For Contract'],
    ],
    ['a request for an unknown status', { SubStatus: 4 }, []],
    ['a rejection', { SubStatus: 3, AuditLog: log(441850002, 2) }, ['lbl_Rejected', 'For Taken']],
    ['an unnamed unit status', { AuditLog: log(441850003, 3) }, ['lbl_Approved', 'For SOLD']],
    ['a cancellation', { AuditLog: log(1, 2) }, ['lbl_Rejected', 'For lbl_Status_Cancelled']],
    ['an unknown booking status', { Status: 7, SubStatus: 3 }, []],
  ])('tells %s', (_, values, texts) => {
    const record = { Status: RESERVED, ...values } as BookingTransaction;
    expect(Object.values(shownBooking(record, words).RequestStatus ?? {})).toEqual(texts);
  });
});

it('names the kinds of request in the filter, and keeps a text for which it has no name', () => {
  const Values = [1, 3, 4].map((Id) => ({ Id, Value: 'as sent' }));
  const filters = [
    { Key: 'BookingStatus', Values },
    { Key: 'Other', Values },
  ] as FilterItem[];
  expect(relabelled(filters, words).map((one) => one.Values?.map(({ Value }) => Value))).toEqual([
    ['For lbl_Cancelled', 'For Contract', 'as sent'],
    ['as sent', 'as sent', 'as sent'],
  ]);
});

it('shows only the newest request of a log as pending, and status 1 as a cancellation', () => {
  const entries = [
    { UnitStatus: 1, StatusAction: 1 },
    { UnitStatus: 441850002, StatusAction: 1 },
    { UnitStatus: 9, StatusAction: 9 },
  ];
  const rows = logRows(entries, statusLookup(words.unitStatuses), words.translate);
  expect(rows.map(({ status, action }) => [status?.Name, action?.text])).toEqual([
    ['lbl_Status_Cancelled', 'lbl_PendingApproval'],
    ['Taken', 'lbl_Request'],
    [undefined, undefined],
  ]);
});
