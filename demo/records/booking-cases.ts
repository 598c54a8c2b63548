/*
 * Turns a table of hand-written cases into bookings. For each row that belongs to the given
 * project, a plain booking is built from the unit's status, and the row's change, if it has one,
 * returns the fields to lay over it. A row's position in the table is its booking number, from
 * which its id, reference and time follow, so inserting or moving a row renumbers those behind it.
 * The overlay is shallow: a change that returns `values` or `log` replaces the whole of it.
 */
import {
  AGENCIES,
  type Booking,
  CANCELLATION,
  Logged,
  type StoredDocument,
  lastChange,
  pendingStep,
} from './booking';
import { bookingSoFar } from './booking-bulk';
import { isoTime, moment } from './calendar';
import { idOf } from './chance';
import type { People } from './people';
import type { Project } from './project';
import { discountsOf } from './sales-rules';
import type { Unit } from './unit';
import { UnitStatus } from './unit-status';

const MINUTE = 60_000;

/** Changes a plain booking into a special one. */
type Change = (booking: Booking, people: People) => Partial<Booking>;

/**
 * The number becomes part of the file's id, so two papers must not share one. `more` is spread
 * last and can override the type and the time.
 */
const paper = (number: number, days: number, more: Partial<StoredDocument>): StoredDocument => ({
  id: idOf('file', 800_000 + number),
  type: 'pdf',
  time: moment(-days, 10),
  ...more,
});

/** Parts of a deposit; the first few have a proof. */
const payments = (first: number, amounts: number[], proofs: number) =>
  amounts.map((Amount, i) => ({
    id: `p${first + i}`,
    order: i + 1,
    values: { Amount, ChequeNo: `000${first + i}` },
    proof:
      i < proofs
        ? paper(first + i, 2, { type: i === 1 ? 'pdf' : 'jpg', by: 'Ann Lee' })
        : undefined,
  }));

/**
 * Puts a request on top of the log and sets `subStatus` to match, while the booking's status stays
 * as its unit's steps left it.
 */
const waitsFor =
  (subStatus: number): Change =>
  (booking) => {
    // The copy makes `pendingStep` look for the new `subStatus`, not the booking's own. 3 finds
    // the sale; 1 matches no step and falls back to the cancellation, which has no entry in
    // `STEPS`.
    const unitStatus = pendingStep({ ...booking, subStatus })?.unitStatus ?? CANCELLATION;
    const by = booking.agent?.name ?? '';
    // A minute after the last change, so that the log stays newest first.
    const request = { unitStatus, action: Logged.REQUEST, by, time: lastChange(booking) + MINUTE };
    // A plain booking of a pre-reserved unit already carries a request; without this filter two
    // would be open at once.
    const earlier = booking.log.filter(({ action }) => action !== Logged.REQUEST);
    return { subStatus, log: [request, ...earlier] };
  };

/**
 * A booking with nearly all optional parts filled in. The discount is worked out here, not read
 * from the list of discounts: a list price of 1,010,000 gives 10,000 + 17,500 + 2,000 = 29,500.
 * The 48,000 in the price is the sum of the two add-ons, so it must change along with them.
 */
const everything: Change = ({ unit, listPrice }, people) => {
  const discounts = discountsOf(unit.project).filter(({ ChainOrder }) => ChainOrder !== 2);
  const [voucher, rest] = [10_000, 2000];
  const discount = voucher + (listPrice - voucher) * 0.0175 + rest;
  const home = { Address1: '8 Lantern Quay', Address4: 'Singapore', Country: 1, B1F0: true };
  return {
    secondAgent: people.byName('ben@demo.test'),
    agency: AGENCIES[0],
    ballot: { id: idOf('ballot', 1), number: 'B-1001' },
    buyers: [
      ['Yara Said', '+65 82486110', { Id: idOf('lead', 10), RepeatBuyer: true }] as const,
      ['Karim Said', '+65 82486111', { Id: idOf('lead', 100_004) }] as const,
    ].map(([Name, Mobile, more]) => {
      const Email = `${Name.toLowerCase().replace(' ', '.')}@x.test`;
      return { Name, Mobile, Email, ...home, ...more };
    }),
    discounts,
    discount,
    addons: [
      { id: 'x1', addon: 'X1', price: 40_000 },
      { id: 'x2', addon: 'X4', option: 'X4a', price: 8000 },
    ],
    price: listPrice - discount + 48_000,
    values: { T1: 'Corner unit', C1: 'Launch day', purpose: 1, Bank1: 'First Demo Bank' },
    payments: payments(401, [50_000, 20_000, 10_000], 3),
    documents: [paper(4, 2, { template: 'identity', by: 'Ann Lee' })],
  };
};

/** 1,000 less 50, then 10 % of the 950 that are left, then 20 % of 855: 684. */
const byHand: Change = () => {
  // The id and the place in the chain both come from `n`: 1 gives D4-11.
  const percent = (n: number, Title: string, Quantum: number, InChain: boolean) => ({
    Id: `D4-${10 + n}`,
    Title,
    Quantum,
    QuantumFormated: `${Quantum}%`,
    Type: 1,
    InChain,
    ChainOrder: n,
  });
  // The three discounts take off 50, 95 and 171, together 316. `listPrice` is not set here, so the
  // sums hold only while the unit itself costs 1,000. The payment date falls on the day of this
  // case, the seventh, which `caseBookings` puts three days back.
  return {
    buyers: [
      { Id: idOf('lead', 14), Name: 'Dana Koh', Mobile: '+65 81234567', Email: 'dana@x.test' },
    ],
    discounts: [
      percent(1, 'Staff', 10, true),
      percent(2, 'Loyalty', 20, true),
      percent(3, 'Fair', 5, false),
    ],
    discount: 316,
    price: 684,
    values: {
      purpose: 1,
      Deposit: 20,
      DepositMode: '1',
      T6: '000123',
      T7: 'First Demo Bank',
      PaymentSectionD1: isoTime(moment(-3)),
    },
  };
};

/**
 * Both lists run newest first, as a booking keeps them. The agreements lie between the reissues of
 * ten and three days ago; only the newest has a `by`, which marks it as uploaded rather than
 * generated.
 */
const reissued: Change = () => ({
  reissues: [moment(-3), moment(-10), moment(-17)],
  documents: [
    paper(101, 4, { template: 'agreement', by: 'Ben Tan' }),
    paper(102, 6, { template: 'agreement' }),
    paper(103, 9, { template: 'agreement' }),
    paper(104, 17, { template: 'option', outdated: true }),
  ],
});

const longLog: Change = (booking) => {
  const { SOLD, RESERVED } = UnitStatus;
  // Newest first, so the story reads from the bottom: reserved, sale refused once and then
  // approved, cancellation refused.
  const rows: [unitStatus: number, action: number, detail?: string][] = [
    [CANCELLATION, Logged.DENIED, 'The bank has changed its mind.'],
    [CANCELLATION, Logged.REQUEST, 'No loan'],
    [SOLD, Logged.APPROVED],
    [SOLD, Logged.REQUEST],
    [SOLD, Logged.DENIED, 'The cheque is not signed.'],
    [SOLD, Logged.REQUEST],
    [RESERVED, Logged.APPROVED],
  ];
  // The top row keeps the time of the booking's last change, and each row below is 50 minutes
  // older; the seventh is five hours back.
  const log = rows.map(([unitStatus, action, detail], i) => ({
    unitStatus,
    action,
    detail,
    by: action === Logged.REQUEST ? 'Ben Tan' : 'Ann Lee',
    time: lastChange(booking) - i * 50 * MINUTE,
  }));
  return { log };
};

/**
 * Used for project 2, whose form allows online deposits and proposes the same 5,000.
 */
const paysOnline =
  (paid: boolean): Change =>
  ({ dates: { requested } }) => ({
    values: { Deposit: 5000 },
    online: { sent: requested, paid: paid ? requested + 20 * MINUTE : undefined },
  });

/** The bookings with a purpose, numbered from 1: project, unit, agent. A notice names 4. */
const CASES: [project: number, unit: string, agent: string, change?: Change][] = [
  [1, 'Tower B #09-04', 'cara'],
  [1, 'Tower A #19-03', 'ben', waitsFor(2)],
  [1, 'Tower A #17-02', 'ben', waitsFor(3)],
  [1, 'Tower A #17-06', 'ann', everything],
  [1, 'Tower A #15-05', 'ben', ({ price }) => ({ discount: 15_000, price: price - 15_000 })],
  [2, 'North Wing #12-03', 'ben', paysOnline(false)],
  [4, 'Tower 1 #07-02', 'ann', byHand],
  [2, 'North Wing #06-04', 'ben', paysOnline(true)],
  [1, 'Tower A #20-06', 'cara', waitsFor(CANCELLATION)],
  [1, 'Tower A #18-06', 'ben', reissued],
  [1, 'Tower A #20-05', 'ben'],
  [1, 'Tower A #19-05', 'cara', () => ({ buyers: [] })],
  [1, 'Tower A #18-05', 'cara', () => ({ quirk: 'no documents' })],
  [1, 'Tower A #13-04', 'ben', () => ({ payments: payments(1401, [90_000, 60_000, 50_000], 1) })],
  [1, 'Tower A #11-03', 'ben', () => ({ quirk: 'cancel only' })],
  [1, 'Tower A #17-04', 'ben', longLog],
  [1, 'Tower A #16-04', 'cara', waitsFor(4)],
  [1, 'Tower A #16-05', 'ben', waitsFor(5)],
  [1, 'Tower A #02-06', 'cara', () => ({ quirk: 'unnamed request' })],
];

/** The project of the special booking with this number. */
export const projectOfCase = (number: number): number | undefined => CASES[number - 1]?.[0];

/** The special bookings of a project, the lower numbers the newer. */
export function caseBookings(project: Project, units: Unit[], people: People): Booking[] {
  // `i` counts through the whole table, not just this project's rows, so a booking has the same
  // number whichever project is built first.
  return CASES.flatMap(([number, name, agent, change], i) => {
    const unit =
      number === project.number && units.find((one) => `${one.buildingName} ${one.name}` === name);
    // Drops rows of other projects, and also a row whose unit name is not found; its number then
    // stays unused.
    if (!unit) return [];
    // Three cases a day, going back: the first three fall at 17:10, 14:10 and 11:10 yesterday, the
    // fourth at 17:10 the day before. Higher numbers are thus older.
    const time = moment(-Math.ceil((i + 1) / 3), 17 - (i % 3) * 3, 10);
    const plain = bookingSoFar(unit, i + 1, time, { agent: people.byName(`${agent}@demo.test`) });
    return [{ ...plain, ...change?.(plain, people) }];
  });
}
