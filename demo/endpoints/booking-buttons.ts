import {
  type Booking,
  BookingStatus,
  CANCELLATION,
  type Step,
  nextStep,
  pendingStep,
  statusName,
} from '../records/booking';
import { manages } from '../records/bookings';
import type { Session } from '../records/sessions';

const primary = (Type: string, Label: string) => ({ Type, Label, IsPrimary: 1 });
const secondary = (Type: string, Label: string) => ({ Type, Label, IsPrimary: 0 });

/** A manager takes a step, anybody else asks for it. */
const stepButton = ({ code, noun, status }: Step, manager: boolean) =>
  manager
    ? primary(code, `Mark ${statusName(status).replace('Agreement ', '').toLowerCase()}`)
    : primary(`REQ${code}`, `Request ${noun}`);

function cancelButtons({ status }: Booking, manager: boolean) {
  if (status < BookingStatus.RESERVED) return [secondary('CANCELPRERESERVE', 'Cancel booking')];
  if (manager) return status < BookingStatus.STAMPED ? [secondary('CANCEL', 'Cancel booking')] : [];
  return status < BookingStatus.SIGNED ? [secondary('REQCANCEL', 'Request cancellation')] : [];
}

function answerButtons(booking: Booking) {
  const { code = 'CANCEL', noun = 'cancellation' } = pendingStep(booking) ?? {};
  const ofReserved = code === 'SOLD' && booking.status === BookingStatus.RESERVED;
  return [
    primary(`APPROVE${code}`, `Approve ${noun}`),
    secondary(`REJECT${code}${ofReserved ? 2 : ''}`, 'Reject'),
  ];
}

function viewButtons(booking: Booking, manager: boolean) {
  if (booking.quirk === 'cancel only') return cancelButtons(booking, false);
  const next = nextStep(booking);
  if (!booking.subStatus)
    return [...(next ? [stepButton(next, manager)] : []), ...cancelButtons(booking, manager)];
  const mayWithdraw = booking.status < BookingStatus.RESERVED && booking.subStatus !== CANCELLATION;
  return [
    ...(manager ? answerButtons(booking) : []),
    ...(mayWithdraw ? cancelButtons(booking, manager) : []),
  ];
}

/** What somebody may do next, in the form and in the booking view. */
export function buttonsOf(booking: Booking | undefined, session: Session) {
  if (!booking)
    return {
      Edit: [primary('RESERVE', 'Reserve'), secondary('REQSOLD', 'Request sale')],
      View: [],
    };
  if (session.prospect)
    return { Edit: [], View: booking.subStatus ? [] : cancelButtons(booking, false) };
  const manager = manages(session);
  const next = !booking.subStatus && nextStep(booking);
  return {
    Edit: next
      ? [secondary('UPDATE', 'Save'), stepButton(next, manager)]
      : [primary('UPDATE', 'Save')],
    View: viewButtons(booking, manager),
  };
}
