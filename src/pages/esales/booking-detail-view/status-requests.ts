import { BookingAction, BookingStatus, RejectActions } from '#core/constants/booking-codes';
import type { StatusChange } from '#domain/booking-ui/cancel-flow/status-changes';
import type { BookingService } from '#domain/bookings/booking.service';

/** The requests by which a booking's status changes. */
export type StatusRequests = Pick<
  BookingService,
  'ApproveBooking' | 'ApproveCancelRequest' | 'cancelRequestBooking'
>;

const GENERAL_FAILURE = 'lbl_ErrorProcessingRequest';

/** Whether an action rejects a request, for which the user has to give a reason. */
export function needsReason(action: BookingAction): boolean {
  return action === BookingAction.REJECTRESERVE || RejectActions.includes(action);
}

/** The request and the messages of an action other than a cancellation. `RejectReason` is null unless it rejects. */
export function statusChangeOf(
  action: BookingAction,
  RejectReason: string | null,
  requests: StatusRequests,
): StatusChange {
  const answerCancellation = (Status: number, alert: string): StatusChange => ({
    type: Status,
    request: (BookingId) => requests.ApproveCancelRequest({ BookingId, Status, RejectReason }),
    success: { alert },
    failure: GENERAL_FAILURE,
  });

  switch (action) {
    case BookingAction.APPROVECANCEL:
      return answerCancellation(BookingStatus.IN_PROGRESS, 'mesg_CancelReqApproved');
    case BookingAction.REJECTCANCEL:
      // Any status but 1 rejects; the booking keeps the one that it has.
      return answerCancellation(BookingStatus.CONTRACT, 'mesg_CancelReqRejected');
    case BookingAction.REJECTRESERVE:
    case BookingAction.REJECTSOLD:
      return {
        type: action,
        request: (BookingId) => requests.cancelRequestBooking({ BookingId, RejectReason }),
        success: { toast: 'mesg_CancelDone' },
        failure: GENERAL_FAILURE,
      };
    case BookingAction.RESERVE:
    case BookingAction.SOLD:
    case BookingAction.SPASIGN:
    case BookingAction.SPASTAMP:
      return {
        type: action,
        request: (BookingId) => requests.ApproveBooking({ BookingId, ActionCode: action }),
        success: { toast: 'mesg_SuccessUpdateBooking' },
        failure: GENERAL_FAILURE,
      };
    default:
      return {
        type: action,
        request: (BookingId) =>
          requests.ApproveBooking({ BookingId, ActionCode: action, RejectReason }),
        success: { toast: 'mesg_SuccessUpdateBooking' },
        failure: 'mesg_FailToApprCancelBook',
      };
  }
}
