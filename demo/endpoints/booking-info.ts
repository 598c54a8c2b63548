import type { Call } from '../contract/endpoint';
import {
  type BodyOf,
  type Fields,
  type Kind,
  anyRecord,
  choice,
  faultsOf,
  flag,
  id,
  listOf,
  number,
  oneOf,
  optional,
  recordOf,
  text,
} from '../contract/kinds';
import {
  AGENCIES,
  type Booking,
  BookingStatus,
  type Payment,
  STEPS,
  type Values,
} from '../records/booking';
import { isoTime } from '../records/calendar';
import { idOf } from '../records/chance';
import { discountsOf } from '../records/sales-rules';
import { maybe, maybeText } from './booking-access';

/** A record with these fields, and beside them the values of configured ones. */
const withValues = <F extends Fields>(fields: F): Kind<BodyOf<F> & Values> => ({
  ...recordOf(fields),
  inside: (sent: Values) => faultsOf(fields, sent).filter(({ harmless }) => !harmless),
});

const onOrOff = maybe(oneOf<number | boolean>(0, 1, true, false));
const proof = recordOf({
  DocumentId: maybeText,
  DocumentUploadTime: maybeText,
  IsTempFile: maybe(flag),
});
const deposit = { OrderNo: number, PaymentDoc: maybe(proof) };
const addon = { Id: maybeText, AddonId: maybeText, AddonOptionId: maybeText, Price: maybe(number) };

const FIELDS = {
  ActionCode: oneOf('UPDATE', ...STEPS.flatMap(({ code }) => [code, `REQ${code}`])),
  PropertyId: id,
  Unitid: id,
  Price: number,
  Discount: number,
  Discounts: maybe(
    listOf(recordOf({ Id: choice, OriginalAmount: number, DiscountAmount: number })),
  ),
  Addons: maybe(listOf(recordOf(addon))),
  Buyers: listOf(anyRecord),
  SalesRep: maybeText,
  SalesRep2: maybeText,
  Mi: maybeText,
  BallotDetailId: maybeText,
  BookingDate: maybeText,
  IsDepositOnline: onOrOff,
  IsOnlineSendEmailRequest: onOrOff,
  Deposits: maybe(listOf(withValues(deposit))),
  StatusRequest: optional(oneOf(0, 1, 2, 3, 4, 5)),
  OriginalUnitPrice: optional(number),
  ReferenceId: optional(text),
  PriceUsed: optional(number),
  BookingId: maybeText,
  Status: optional(number),
  ReserveDate: maybeText,
  SpaDate: maybeText,
  SpDate: maybeText,
};

/** A booking as the app sends it. */
export const bookingInfo = withValues(FIELDS);
export type BookingInfo = BodyOf<typeof FIELDS> & Values;

/** The moment of "2026-3-5" or "2026-3-5T09:05:07"; none for anything else. */
export function sentTime(sent: unknown): number | undefined {
  const form = /^(\d{4})-(\d\d?)-(\d\d?)(?:T(\d\d:\d\d:\d\d))?$/;
  const [, year, month = '', day = '', time = '00:00:00'] = form.exec(String(sent)) ?? [];
  const date = `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`;
  return Date.parse(`${date}T${time}+08:00`) || undefined;
}

/** The configured values of a record, their dates in the service's own form. */
function valuesOf(sent: Values, others: string[]): Values {
  const entries = Object.entries(sent).filter(([name]) => !others.includes(name));
  return Object.fromEntries(
    entries.map(([name, value]) => {
      const time = sentTime(value);
      return [name, time ? isoTime(time) : value];
    }),
  );
}

/**
 * Deposits are matched by their place. A proof is a fresh upload or one that the booking has; one that was replaced in the
 * meantime leaves the newer one in its place.
 */
function paymentsOf({ Deposits }: BookingInfo, stored: Payment[], { world }: Call): Payment[] {
  return (Deposits ?? []).map((sent) => {
    const proofId = sent.PaymentDoc?.DocumentId?.replace(/\.\w+$/, '') ?? '';
    const known = stored.map((payment) => payment.proof).find((one) => one?.id === proofId);
    const before = stored.find(({ order }) => order === sent.OrderNo);
    return {
      id: before?.id ?? `p${world.bookings.lineNumber()}`,
      order: sent.OrderNo,
      values: valuesOf(sent, Object.keys(deposit)),
      proof:
        known ??
        world.bookings.loose.get(proofId) ??
        (sent.PaymentDoc?.IsTempFile === false ? before?.proof : undefined),
    };
  });
}

function buyersOf({ Buyers }: BookingInfo, stored: Values[], { world, session }: Call): Values[] {
  return Buyers.map((sent) => {
    const lead = world.leadsOf(session.organisation).find(sent['Id']);
    if (lead) lead.booked = true;
    const before = stored.find((buyer) => buyer['Id'] === sent['Id']);
    const hasId = lead !== undefined || before !== undefined;
    return {
      ...valuesOf(sent, ['Index']),
      Id: hasId ? sent['Id'] : idOf('lead', 100_000 + world.bookings.lineNumber()),
      RepeatBuyer: lead?.repeatBuyer ?? before?.['RepeatBuyer'] ?? false,
    };
  });
}

/** A date that comes empty stays as stored; the booking date counts once the unit is sold. */
function datesOf(info: BookingInfo, { status, dates }: Booking): Booking['dates'] {
  const isSold = status >= BookingStatus.SOLD || info.ActionCode === 'SOLD';
  return {
    ...dates,
    reserved: sentTime(info.ReserveDate) ?? dates.reserved,
    sold: (isSold ? sentTime(info.BookingDate) : undefined) ?? dates.sold,
    signed: sentTime(info.SpaDate) ?? dates.signed,
    stamped: sentTime(info.SpDate) ?? dates.stamped,
  };
}

/** What the form has to say about a booking. */
export function sentValues(info: BookingInfo, booking: Booking, call: Call): Partial<Booking> {
  const { people, bookings, ballots } = call.world;
  const agent = (sent?: string | null) => people.all.find((one) => one.agent === sent);
  const offered = [...booking.discounts, ...discountsOf(booking.unit.project)];
  const ballot = ballots.find(info.BallotDetailId);
  const online = { ...booking.online, ...(info.IsOnlineSendEmailRequest && { sent: Date.now() }) };
  return {
    agent: agent(info.SalesRep) ?? booking.agent,
    secondAgent: agent(info.SalesRep2),
    agency: AGENCIES.find((one) => one.id === info.Mi),
    ballot: ballot ? { id: ballot.id, number: ballot.number } : booking.ballot,
    buyers: buyersOf(info, booking.buyers, call),
    price: info.Price,
    discount: info.Discount,
    discounts: (info.Discounts ?? []).flatMap(({ Id }) => offered.find((d) => d.Id === Id) ?? []),
    addons: (info.Addons ?? []).flatMap(({ Id, AddonId, AddonOptionId, Price }) => {
      if (!AddonId) return [];
      const id = Id || `x${bookings.lineNumber()}`;
      return { id, addon: AddonId, option: AddonOptionId || undefined, price: Price ?? 0 };
    }),
    dates: datesOf(info, booking),
    values: valuesOf(info, Object.keys(FIELDS)),
    payments: paymentsOf(info, booking.payments, call),
    online: info.IsDepositOnline ? online : undefined,
    documents: booking.documents.map((one) => (one.by ? one : { ...one, outdated: true })),
  };
}
