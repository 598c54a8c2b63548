import {
  type Booking,
  BookingStatus,
  CANCELLATION,
  type LogEntry,
  Logged,
  type Payment,
  STEPS,
  type StoredDocument,
  pendingStep,
  statusName,
} from '../records/booking';
import { COMMON_FIELDS, TEMPLATES, bookableAddons } from '../records/booking-form';
import { manages } from '../records/bookings';
import { isoTime, shortDay } from '../records/calendar';
import { exactPriceLine } from '../records/market';
import type { Session } from '../records/sessions';

const timeOrNull = (time?: number) => (time === undefined ? null : isoTime(time));

/** A document as uploads, generations and versions name it. */
export const documentRecord = ({ id, type, time, by }: StoredDocument) => ({
  Id: id,
  DocType: type,
  Date: shortDay(time),
  SubTitle: by ?? 'Generated',
});

/**
 * The document slots; those of a new booking are empty. Prospects upload their papers, and read what the staff has
 * generated for them.
 */
export function slotsOf(booking: Booking | undefined, { prospect }: Session) {
  if (booking?.quirk === 'no documents') return [];
  const off = { Required: false, RequiredInfo: '', AllowUpload: 0, AllowGenerate: 0, AllowSign: 0 };
  const slots = TEMPLATES.map((template) => {
    const versions = booking?.documents.filter((one) => one.template === template.Id) ?? [];
    const [current] = versions;
    return {
      ...off,
      ...(current && documentRecord(current)),
      ...template,
      DefaultDocId: current?.id ?? null,
      IsMoreThan1Doc: Number(versions.length > 1),
      IsOutdated: current?.outdated ?? false,
    };
  });
  if (!prospect) return slots;
  return slots
    .filter(({ AllowUpload, DefaultDocId }) => AllowUpload || DefaultDocId)
    .map((slot) => ({ ...slot, AllowGenerate: 0, AllowSign: 0, IsOutdated: false }));
}

const paymentRecord = ({ id, order, values, proof }: Payment) => ({
  ...values,
  Id: id,
  BookingPaymentId: id,
  OrderNo: order,
  PaymentDoc: proof
    ? { ...documentRecord(proof), Id: id, Title: proof.id, IsImage: /^(jpg|png)$/.test(proof.type) }
    : null,
});

function priceRecord({ unit, listPrice, priceLabel, price, discount, discounts, addons }: Booking) {
  const money = (amount: number) => exactPriceLine(unit.project.market, amount);
  const offered = bookableAddons(unit.project);
  return {
    OriginalUnitPrice: listPrice,
    OriginalUnitPriceFormat: money(listPrice),
    FormatPrice: money(listPrice),
    PriceUsed: priceLabel,
    TransactionPrice: price,
    TransactionPriceFormat: money(price),
    Discount: discount,
    Discounts: discounts,
    AddonsBooked: addons.map((line) => {
      const addon = offered.find(({ Id }) => Id === line.addon);
      return {
        Id: line.id,
        AddonId: line.addon,
        AddonOptionId: line.option ?? null,
        Price: line.price,
        DisplayName: addon?.Name ?? '',
        DisplayOptionName: addon?.Options.find(({ Id }) => Id === line.option)?.Name ?? '',
        FormatPrice: money(line.price),
      };
    }),
  };
}

const depositRecord = ({ online, payments }: Booking) => ({
  IsDepositOffline: online ? 0 : 1,
  Payments: payments.map(paymentRecord),
  OnlinePaymentRequestStatus: online ? (online.paid ? 2 : 1) : null,
  OnlinePaymentRequestDateTime: timeOrNull(online?.sent),
  OnlinePaymentCompletedTime: timeOrNull(online?.paid),
  OnlineMethod: online?.paid ? 'Credit card' : '',
});

/** The form reads the common buyer fields by their own name, the view with a capital first letter. */
const commonValues = ({ values }: Booking) =>
  Object.fromEntries(
    COMMON_FIELDS.map(({ FieldName: name }) => [
      name.charAt(0).toUpperCase() + name.slice(1),
      values[name] ?? null,
    ]),
  );

/** Dates that a booking may have, the first issue among them. */
export const MAX_REISSUES = 6;

/** The newest reissue, and what may be done about it. The first date is never removed. */
export const reissueState = ({ reissues }: Booking) => ({
  LastNumber: String(reissues.length),
  LastDate: timeOrNull(reissues[0]),
  AllowAdd: reissues.length < MAX_REISSUES,
  AllowCancel: reissues.length > 1,
});

/** A booking with what the session may change in it. */
export function bookingRecord(booking: Booking, session: Session) {
  const { status, dates, agent, secondAgent, agency, ballot } = booking;
  const manager = manages(session);
  const head = {
    Id: booking.id,
    PropertyId: booking.unit.project.id,
    IsLite: status === BookingStatus.IN_PROGRESS,
    Status: status,
    SubStatus: booking.subStatus,
    BookingStatus: statusName(status),
  };
  if (head.IsLite) return head;
  return {
    ...{ Deposit: null, DepositMode: null, T6: null, T7: null, PaymentSectionD1: null },
    ...booking.values,
    ...commonValues(booking),
    ...head,
    ...priceRecord(booking),
    ...depositRecord(booking),
    Buyers: booking.buyers,
    RequestDateTime: isoTime(dates.requested),
    ReserveDate: timeOrNull(dates.reserved),
    BookDate: timeOrNull(dates.sold),
    SpaDate: timeOrNull(dates.signed),
    SpDate: timeOrNull(dates.stamped),
    ShowSPASign: status >= BookingStatus.SIGNED,
    ShowSPStamp: status >= BookingStatus.STAMPED,
    SalesRepId: agent?.agent ?? null,
    SalesRepName: agent?.name ?? '',
    SalesRepId2: secondAgent?.agent ?? null,
    SalesRepName2: secondAgent?.name ?? '',
    MAgencyId: agency?.id ?? null,
    MAgencyName: agency?.name ?? '',
    BallotDetailId: ballot?.id ?? null,
    BallotNumber: ballot?.number ?? '',
    AllowEdit: !session.prospect,
    AllowDiscountEdit: manager || status < BookingStatus.SOLD,
    AllowSoldDateEdit: manager,
    AllowReservedDateEdit: manager,
    AllSPASignDateEdit: manager,
    AllowSPDateEdit: manager,
    ShowBookingLog: !session.prospect,
    ReissueDates: booking.reissues.length
      ? { Header: 'Option to purchase', Label: 'Issue', ...reissueState(booking) }
      : null,
  };
}

const Point = { DONE: 1, CURRENT: 2, PENDING: 3, REJECTED: 4 } as const;

/** What isn't done: it was rejected, waits for approval, or is still to come. */
function undone(Title: string, entry: LogEntry | undefined, waits: boolean) {
  if (entry?.action === Logged.DENIED)
    return { Title, SubTitle: entry.detail, Footer: shortDay(entry.time), Point: Point.REJECTED };
  return { Title, SubTitle: waits ? 'Waits for approval' : '', Footer: '', Point: Point.PENDING };
}

/**
 * The timeline: the request, the steps that were taken, and those to come. Between them stands a cancellation that was
 * asked for, until something else happens.
 */
export function historyOf(booking: Booking) {
  const { status, subStatus, dates, log } = booking;
  const requested = {
    Title: 'Requested',
    SubTitle: log.at(-1)?.by ?? booking.agent?.name ?? '',
    Footer: shortDay(dates.requested),
    Point: status < BookingStatus.RESERVED ? Point.CURRENT : Point.DONE,
  };
  const steps = STEPS.map((step) => {
    const Title = statusName(step.status);
    const entry = log.find(({ unitStatus }) => unitStatus === step.unitStatus);
    const time = dates[step.date];
    if (step.status <= status) {
      const point = step.status === status ? Point.CURRENT : Point.DONE;
      return { Title, SubTitle: entry?.by ?? '', Footer: time ? shortDay(time) : '', Point: point };
    }
    return undone(Title, entry, step === pendingStep(booking));
  });
  const [last] = log;
  const cancellation =
    last?.unitStatus === CANCELLATION
      ? [undone(`Cancellation ${subStatus ? 'requested' : 'rejected'}`, last, true)]
      : [];
  const taken = STEPS.filter((step) => step.status <= status).length;
  return [requested, ...steps.slice(0, taken), ...cancellation, ...steps.slice(taken)];
}
