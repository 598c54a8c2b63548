import { BookingAction } from '#core/constants/booking-codes';
import type { BookingButton } from '#domain/bookings/booking-details';

const CANCEL_ACTIONS: readonly BookingAction[] = [
  BookingAction.CANCEL,
  BookingAction.CANCELPRERESERVE,
  BookingAction.REQCANCEL,
];

/** The buttons that a page offers for a booking's status. */
export interface StatusButtons {
  primary?: BookingButton;
  secondary?: BookingButton;
  cancel?: BookingButton;
}

/** Whether an action cancels a booking, or asks for that. */
export function isCancelAction(action: BookingAction): boolean {
  return CANCEL_ACTIONS.includes(action);
}

/** The first button of each kind. One that cancels is never the primary or the secondary. */
export function statusButtons(buttons: readonly BookingButton[]): StatusButtons {
  const others = buttons.filter(({ Type }) => !isCancelAction(Type));
  return {
    primary: others.find(({ IsPrimary }) => Number(IsPrimary) === 1),
    secondary: others.find(({ IsPrimary }) => Number(IsPrimary) === 0),
    cancel: buttons.find(({ Type }) => isCancelAction(Type)),
  };
}
