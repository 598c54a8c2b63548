import { type Call, type Reply, signedIn } from '../contract/endpoint';
import { flag, id, number, oneOf, recordOf } from '../contract/kinds';
import { type Booking, STEPS, statusName } from '../records/booking';
import { isoTime } from '../records/calendar';
import { reservationNotice } from '../records/notices';
import { type Unit, priceOf } from '../records/unit';
import { refuse } from './account-rules';
import { aboutBooking, maybeText, withLiveBooking } from './booking-access';
import { type BookingInfo, bookingInfo, sentTime, sentValues } from './booking-info';
import { MAX_REISSUES, reissueState } from './booking-record';
import { perform, stepRefusal } from './booking-steps';
import { NO_UNIT, bookingRefusal, unitDetail } from './bookings';

const PAYMENT_PAGE = '/media/payment.html';
/** Opal Rise sells by ballot only. */
const BY_BALLOT = 5;
const PRICE_RISE = 10_000;

const priceField = (unit: Unit, order: number | undefined, call: Call) =>
  unitDetail(unit, call).Fields.find((field) => field.FieldType === 1 && field.Order === order);

function saved(booking: Booking, info: BookingInfo, Message: string): Reply {
  const paysNow = booking.online && !booking.online.paid && !info.IsOnlineSendEmailRequest;
  return { Message, CustomMessages: [], PaymentUrl: paysNow ? PAYMENT_PAGE : null };
}

/** Whoever may open the form of a free unit may take its first step. */
function create(unit: Unit, info: BookingInfo, call: Call): Reply {
  const { world, session } = call;
  const step = STEPS.find(({ code }) => info.ActionCode.replace(/^REQ/, '') === code);
  if (!step) return refuse('A new booking starts with a reservation or a sale.');
  const uploads = [...world.bookings.loose.values()].filter(
    ({ reference }) => reference && reference === info.ReferenceId,
  );
  uploads.forEach((upload) => world.bookings.loose.delete(upload.id));
  const booking = world.bookings.add(unit, {
    agent: session.prospect ? undefined : session.person,
    madeBy: session.person,
    organisation: session.organisation.code,
    listPrice: info.OriginalUnitPrice ?? unit.price,
    priceLabel: priceField(unit, info.PriceUsed, call)?.Label ?? 'List price',
    documents: uploads.reverse(),
  });
  Object.assign(booking, sentValues(info, booking, call));
  world.ballots.booked(unit, info.BallotDetailId);
  if (info.ActionCode === step.code) world.bookings.take(booking, step, session.person);
  else world.bookings.request(booking, step, session.person);
  if (session.prospect) world.noticesOf(session).unshift(reservationNotice(booking));
  return saved(booking, info, `${unit.name} is ${statusName(booking.status).toLowerCase()}.`);
}

function update(booking: Booking, info: BookingInfo, call: Call): Reply {
  const isStep = info.ActionCode !== 'UPDATE';
  const refusal = isStep ? stepRefusal(booking, info.ActionCode, call) : undefined;
  if (refusal) return refuse(refusal);
  Object.assign(booking, sentValues(info, booking, call));
  if (isStep) return saved(booking, info, perform(booking, info.ActionCode, call));
  call.world.bookings.changed(booking);
  return saved(booking, info, 'The booking is saved.');
}

const reissueId = (number: number) => `issue-${number}`;

/** The list of reissues. The last one that is allowed brings a warning. */
function reissues(booking: Booking, Message = ''): Reply {
  const count = booking.reissues.length;
  return {
    ...reissueState(booking),
    ...(count < MAX_REISSUES
      ? { Message }
      : { Code: '300', Message: 'This was the last reissue.' }),
    ReissueDates: booking.reissues.map((time, i) => ({
      Id: reissueId(count - i),
      Title: i === count - 1 ? 'First issue' : `Reissue ${count - i - 1}`,
      Date: isoTime(time),
    })),
    ReissueHeader: 'A reissue gives the buyer three more weeks.',
    CancelLabel: 'Cancel reissue',
    PreviousLabel: 'Issued so far',
  };
}

/** Making and changing a booking. */
export const bookingChanges = {
  ValidatePriceBeforeBookingCreation: signedIn(
    {
      BookingInfo: recordOf({
        PropertyId: id,
        Unitid: id,
        Price: number,
        Discount: number,
        OriginalUnitPrice: number,
        PriceUsed: number,
      }),
    },
    ({ BookingInfo: { Unitid, OriginalUnitPrice, PriceUsed } }, call) => {
      const unit = call.world.unit(Unitid, call.session);
      if (!unit) return refuse(NO_UNIT);
      if (unit.priceChange && unit.price === priceOf(unit.project, unit.type, unit.floor)) {
        unit.price += PRICE_RISE;
        call.world.units.changed(unit);
      }
      const current = priceField(unit, PriceUsed, call);
      if (!current || current.Value2 === OriginalUnitPrice) return {};
      const Code = unit.priceChange ?? '202';
      const advice = Code === '201' ? 'Book it at the old price?' : 'Please choose it again.';
      return { Code, Message: `The price of ${unit.name} is now ${current.Value}. ${advice}` };
    },
  ),
  RequestBooking: signedIn({ BookingInfo: bookingInfo }, ({ BookingInfo: info }, call) => {
    const { world, session } = call;
    const unit = world.unit(info.Unitid, session);
    if (!unit || unit.project.id !== info.PropertyId) return refuse(NO_UNIT);
    if (world.bookings.ofUnit(unit)) return refuse(`${unit.name} is not available any more.`);
    if (session.prospect && info.ActionCode !== 'RESERVE') return refuse('You can only reserve.');
    if (unit.project.number === BY_BALLOT && !world.ballots.find(info.BallotDetailId))
      return refuse(`A booking in ${unit.project.name} needs a ballot.`);
    return bookingRefusal(unit, call) ?? create(unit, info, call);
  }),
  UpdateBooking: signedIn({ BookingInfo: bookingInfo }, ({ BookingInfo: info }, call) =>
    call.session.prospect
      ? refuse('Please ask our sales team.')
      : withLiveBooking(info.BookingId, call, (booking) => update(booking, info, call)),
  ),
  RequestOnlinePayment: signedIn(
    { SendEmail: flag, BookingId: id },
    ({ BookingId, SendEmail }, call) =>
      withLiveBooking(BookingId, call, ({ online }) => {
        if (!online || online.paid) return refuse('There is nothing to pay online.');
        if (SendEmail) online.sent = Date.now();
        return {
          LastSentDate: online.sent ? isoTime(online.sent) : null,
          PaymentUrl: SendEmail ? null : PAYMENT_PAGE,
        };
      }),
  ),
  GetBookingReissue: signedIn(
    { BookingId: id },
    aboutBooking((booking) => reissues(booking)),
  ),
  BookingReissue: signedIn(
    { BookingId: id, Action: oneOf('ADD', 'CANCEL'), LastId: maybeText, NewDate: maybeText },
    aboutBooking((booking, { Action, LastId, NewDate }) => {
      const count = booking.reissues.length;
      if (count && LastId !== reissueId(count)) return refuse('The dates have changed meanwhile.');
      if (Action === 'CANCEL') {
        if (count < 2) return refuse('The first date stays.');
        booking.reissues.shift();
        return reissues(booking, 'The reissue is cancelled.');
      }
      const time = sentTime(NewDate);
      if (!time || count >= MAX_REISSUES) return refuse('This date can’t be added.');
      booking.reissues.unshift(time);
      return reissues(booking, 'The option is reissued.');
    }),
  ),
};
