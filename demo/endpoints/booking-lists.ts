import { type Call, type Reply, signedIn } from '../contract/endpoint';
import {
  type BodyOf,
  anyRecord,
  choice,
  listOf,
  number,
  oneOf,
  optional,
  recordOf,
  text,
} from '../contract/kinds';
import { type Booking, BookingStatus, CANCELLATION, Logged, lastChange } from '../records/booking';
import { manages } from '../records/bookings';
import { isoTime, moment } from '../records/calendar';
import { exactPriceLine } from '../records/market';
import type { Person } from '../records/people';
import type { Unit } from '../records/unit';
import { HOLD_TIME } from '../records/unit-cases';

const choices = optional(listOf(choice));
const narrowing = { UnitName: optional(text), SalesRep: choices };
const byStatus = { ...narrowing, BookingStatus: choices };
const Sort = optional(anyRecord);

const among = (list: unknown[] | undefined, value: unknown) =>
  !list?.length || list.some((one) => String(one) === String(value));

const passes = (unit: Unit, agents: (Person | undefined)[], filter?: BodyOf<typeof narrowing>) =>
  unit.name.toLowerCase().includes(filter?.UnitName?.trim().toLowerCase() ?? '') &&
  agents.some((one) => among(filter?.SalesRep, one?.agent));

/** By the sort option: 2 the unit, 3 the price, else the newest first. */
function sorted<T extends { unit: Unit; price: number; time: number }>(
  rows: T[],
  sort?: Record<string, unknown>,
): T[] {
  const field = String(sort?.['Field']);
  if (field === '2') return rows.sort((a, b) => a.unit.name.localeCompare(b.unit.name));
  const worth = (row: T) =>
    field === '3' ? row.price * row.unit.project.market.inDollars : row.time;
  return rows.sort((a, b) => worth(b) - worth(a));
}

const unitRow = (unit: Unit, price: number, time: number) => ({
  PropertyId: unit.project.id,
  UnitId: unit.id,
  UnitName: unit.name,
  ProjectName: unit.project.name,
  FormattedPrice: exactPriceLine(unit.project.market, price),
  TransactionDate: isoTime(time),
});

function bookingRow(booking: Booking) {
  const { unit, price, log, agent, agency, subStatus } = booking;
  const [last, before] = log;
  const request = log.find(({ action }) => action === Logged.REQUEST);
  const isAboutRequest = last && request && (request === last || request === before);
  return {
    ...unitRow(unit, price, lastChange(booking)),
    BookingId: booking.id,
    BuyerName: booking.buyers[0]?.['Name'] ?? '',
    AgentName: agent?.name ?? agency?.name ?? '',
    AgentName2: booking.secondAgent?.name ?? '',
    SubmittedBy: `Submitted by ${(request ?? last)?.by ?? agent?.name}`,
    Status: booking.status,
    SubStatus: subStatus,
    IsApprovalRequest: subStatus !== CANCELLATION,
    AuditLog: isAboutRequest
      ? { UnitStatus: last.unitStatus, StatusAction: last.action, Detail: last.detail ?? '' }
      : null,
  };
}

/** The bookings that the user sees and the filter lets pass, in the order asked for. */
function listed(
  body: { Filter?: BodyOf<typeof narrowing>; Sort?: Record<string, unknown> },
  { world, session }: Call,
): Booking[] {
  const rows = world.bookings
    .seenBy(session)
    .filter(({ unit, agent, secondAgent }) => passes(unit, [agent, secondAgent], body.Filter))
    .map((one) => ({ one, unit: one.unit, price: one.price, time: lastChange(one) }));
  return sorted(rows, body.Sort).map(({ one }) => one);
}

const rowsOr = (Message: string, BookingData: object[]): Reply =>
  BookingData.length ? { BookingData } : { Code: '2', Message };

/** Requests that wait for an answer, transactions, and units on hold. */
export const bookingLists = {
  getbookingapprovalrequests: signedIn(
    { Sort, Filter: optional(recordOf(byStatus)) },
    (body, call) => {
      const waiting = (manages(call.session) ? listed(body, call) : [])
        .filter(({ subStatus, quirk }) => subStatus || quirk === 'unnamed request')
        .filter(({ subStatus }) => among(body.Filter?.BookingStatus, subStatus));
      return rowsOr('No request waits for your answer.', waiting.map(bookingRow));
    },
  ),
  GetTransactionsList: signedIn(
    {
      ListType: optional(oneOf(1, 2)),
      Sort,
      Filter: recordOf({ ...byStatus, PageSize: optional(number), PageIndex: optional(number) }),
    },
    (body, call) => {
      const { ListType, Filter } = body;
      const found = listed(body, call)
        .filter(
          ({ status }) => !ListType || (status === BookingStatus.STAMPED) === (ListType === 2),
        )
        .filter(({ status }) => among(Filter.BookingStatus, status));
      const { PageSize = found.length, PageIndex = 1 } = Filter;
      const page = found.slice((PageIndex - 1) * PageSize, PageIndex * PageSize);
      return {
        ...rowsOr('No transactions found.', page.map(bookingRow)),
        Count: found.length,
        CompletedStatus: BookingStatus.STAMPED,
      };
    },
  ),
  CheckOnHoldExists: signedIn({}, (_, { world, session }) => ({
    Message: world.units.heldBy(session.person).length ? 'YES' : 'NO',
  })),
  GetOnHoldTransactions: signedIn(
    { Sort, Filter: optional(recordOf(narrowing)) },
    (body, { world, session: { person } }) => {
      const since = ({ hold }: Unit) =>
        hold?.until && hold.until - HOLD_TIME <= Date.now()
          ? hold.until - HOLD_TIME
          : moment(-1, 16);
      const held = world.units
        .heldBy(person)
        .filter((unit) => passes(unit, [person], body.Filter))
        .map((unit) => ({ unit, price: unit.price, time: since(unit) }));
      const rows = sorted(held, body.Sort).map(({ unit, price, time }) => ({
        ...unitRow(unit, price, time),
        AgentName: person.name,
        Status: unit.status,
        SubStatus: 0,
      }));
      return rowsOr('No units on hold.', rows);
    },
  ),
};
