import { type Call, type Reply, signedIn } from '../contract/endpoint';
import { choice, id, oneOf, optional, text } from '../contract/kinds';
import {
  type Booking,
  BookingStatus,
  CANCELLATION,
  STEPS,
  pendingStep,
  statusName,
} from '../records/booking';
import { CANCEL_REASONS } from '../records/booking-form';
import { manages } from '../records/bookings';
import { refuse } from './account-rules';
import { aboutBooking, maybe, maybeText, withLiveBooking } from './booking-access';

const OVERTAKEN = 'This booking has changed meanwhile.';
const MANAGERS_ONLY = 'Only a manager can do this.';
const DENY = 6;

/** An action code as its verb and its step: "REQSOLD" is "REQ" and the sale. */
function read(action: string) {
  const [, verb = '', code] = /^(REQ|APPROVE|REJECT)?(.*?)2?$/.exec(action) ?? [];
  return { verb, step: STEPS.find((one) => one.code === code) };
}

/** Why an action can't be taken now; nothing when it can. */
export function stepRefusal(booking: Booking, action: string, call: Call): string | undefined {
  const { verb, step } = read(action);
  if (verb !== 'REQ' && !manages(call.session)) return MANAGERS_ONLY;
  const isAnswer = verb === 'APPROVE' || verb === 'REJECT';
  const fits = isAnswer
    ? step === pendingStep(booking)
    : !booking.subStatus && step && step.status > booking.status;
  return step && fits ? undefined : OVERTAKEN;
}

/** Carries out an action that `stepRefusal` allows, and returns a message about the result. */
export function perform(booking: Booking, action: string, call: Call, reason?: string): string {
  const { verb, step } = read(action);
  const { bookings } = call.world;
  const { person } = call.session;
  if (verb === 'REJECT') bookings.deny(booking, person, reason);
  else if (verb === 'REQ') bookings.request(booking, step, person);
  else if (step) bookings.take(booking, step, person);
  if (verb === 'REJECT') return `The ${step?.noun} is rejected.`;
  if (verb === 'REQ') return `The ${step?.noun} waits for approval.`;
  return `${booking.unit.name}: ${statusName(booking.status).toLowerCase()}.`;
}

/** The reply to an approval card. The app replaces its message "SUCCESS" with a text of its own. */
function answerCard(booking: Booking, status: number, call: Call, reason?: string): Reply {
  const { world, session } = call;
  if (!manages(session)) return refuse(MANAGERS_ONLY);
  const step = pendingStep(booking);
  const waits = step !== undefined || booking.quirk === 'unnamed request';
  if (status === DENY && waits) world.bookings.deny(booking, session.person, reason);
  else if (step?.answer === status) world.bookings.take(booking, step, session.person);
  else return refuse(OVERTAKEN);
  return { Message: 'SUCCESS' };
}

const cancelFields = { BookingId: id, CancelReasonId: maybe(choice), CancelReason: maybeText };

/** The user's own words, else those of the chosen reason. */
const reasonOf = (body: { CancelReasonId?: unknown; CancelReason?: string | null }) =>
  body.CancelReason ||
  CANCEL_REASONS.find(({ Value }) => Value === Number(body.CancelReasonId))?.Label;

function cancel(booking: Booking, { world, session }: Call, reason?: string): Reply {
  world.bookings.cancel(booking, session.person, reason);
  return { Message: `The booking is cancelled. ${booking.unit.name} is available again.` };
}

/** The steps of a booking's life, the requests for them, and the answers. */
export const bookingSteps = {
  approvebookingrequest: signedIn(
    {
      BookingId: id,
      ActionCode: optional(text),
      Status: optional(oneOf(1, 2, 4, 5, DENY)),
      RejectReason: maybeText,
    },
    aboutBooking((booking, { ActionCode = '', Status, RejectReason }, call) => {
      const reason = RejectReason ?? undefined;
      if (Status) return answerCard(booking, Status, call, reason);
      const refusal = stepRefusal(booking, ActionCode, call);
      return refusal ? refuse(refusal) : { Message: perform(booking, ActionCode, call, reason) };
    }),
  ),
  approvecancelrequest: signedIn(
    { BookingId: id, Status: choice, RejectReason: maybeText },
    aboutBooking((booking, { Status, RejectReason }, { world, session }) => {
      if (!manages(session)) return refuse(MANAGERS_ONLY);
      if (booking.subStatus !== CANCELLATION) return refuse(OVERTAKEN);
      if (Number(Status) === 1) world.bookings.cancel(booking, session.person);
      else world.bookings.deny(booking, session.person, RejectReason ?? undefined);
      return { Message: 'SUCCESS' };
    }),
  ),
  cancelbooking: signedIn(
    { ...cancelFields, RejectReason: maybeText },
    aboutBooking((booking, body, call) => {
      if (booking.status >= BookingStatus.RESERVED) return refuse(OVERTAKEN);
      return cancel(booking, call, body.RejectReason || reasonOf(body));
    }),
  ),
  /** Not for staff only: buyers may ask to cancel what they have reserved. */
  CancelApprovedBooking: signedIn(cancelFields, (body, call) =>
    withLiveBooking(body.BookingId, call, (booking) => {
      if (booking.subStatus) return refuse(OVERTAKEN);
      if (manages(call.session) && booking.quirk !== 'cancel only')
        return cancel(booking, call, reasonOf(body));
      call.world.bookings.request(booking, undefined, call.session.person, reasonOf(body));
      return { Message: 'The cancellation waits for approval.' };
    }),
  ),
};
