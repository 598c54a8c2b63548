import { ApprovalState } from '#core/constants/booking-codes';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import type { BookingLogEntry } from '#domain/bookings/booking-requests';
import type { StatusLookup, UnitStatusSetting } from '#domain/units/unit-statuses';

/** How a request, or the answer to one, is shown. */
export interface LogAction {
  /** A translation key. */
  text: string;
  icon: string;
  tone: 'note' | 'care' | 'good';
}

/** An entry of the log, ready to show. */
export interface LogRow extends BookingLogEntry {
  status?: Omit<UnitStatusSetting, 'Id'>;
  action?: LogAction;
}

const REQUEST: LogAction = { text: 'lbl_Request', icon: 'owicon-clock', tone: 'note' };
const ACTIONS: Record<number, LogAction | undefined> = {
  [ApprovalState.Request]: REQUEST,
  [ApprovalState.Deny]: { text: 'lbl_Rejected', icon: 'owicon-cancel-circled', tone: 'care' },
  [ApprovalState.Approve]: { text: 'lbl_Approved', icon: 'owicon-ok-circled', tone: 'good' },
};

/** In a booking's log, the unit status 1 stands for a cancellation. */
export const isCancellation = (unitStatus: Id | null | undefined): boolean => sameId(unitStatus, 1);

/** The entries with their statuses and actions. A request on top is one that still waits. */
export function logRows(
  entries: readonly BookingLogEntry[],
  statusOf: StatusLookup,
  translate: Translate,
): LogRow[] {
  const Name = translate('lbl_Status_Cancelled');
  const cancelled = { Name, Color: '#CCCCCC', FontColor: '#505050' };
  return entries.map((entry, index) => {
    const action = ACTIONS[entry.StatusAction];
    const isPending = index === 0 && action === REQUEST;
    return {
      ...entry,
      status: isCancellation(entry.UnitStatus) ? cancelled : statusOf(entry.UnitStatus),
      action: isPending ? { ...REQUEST, text: 'lbl_PendingApproval' } : action,
    };
  });
}
