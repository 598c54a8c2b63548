import { ApprovalState, BookingStatus, PendingRequestKind } from '#core/constants/booking-codes';
import { UnitStatus } from '#core/constants/unit-codes';
import { dateOrAsIs } from '#core/functions/dates';
import { sameId } from '#core/functions/ids';
import { fillText } from '#core/functions/texts';
import type { FilterItem } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { StatusSetting } from '#core/models/locale-settings';
import type { Translate } from '#core/models/translate';
import { isCancellation } from '../request-log/log-rows';
import type { BookingTransaction, ShownTransaction } from './booking-transaction';

/** What the display of a record needs from the organisation's settings and the user's language. */
export interface Wording {
  bookingStatuses: readonly StatusSetting[];
  unitStatuses: readonly StatusSetting[];
  datePattern: string;
  translate: Translate;
}

/** The unit status whose colours a booking status takes. Some organisations store the short ids 3 to 5. */
const COLOURED_AS: Record<string, UnitStatus | undefined> = {
  [BookingStatus.PRE_RESERVED]: UnitStatus.PRE_RESERVED,
  [BookingStatus.RESERVED]: UnitStatus.RESERVED,
  [BookingStatus.CONTRACT]: UnitStatus.SOLD,
  [BookingStatus.SPA_SIGNED]: UnitStatus.SPA_SIGNED,
  [BookingStatus.SPA_STAMPED]: UnitStatus.SPA_STAMPED,
  3: UnitStatus.RESERVED,
  4: UnitStatus.SOLD,
  5: UnitStatus.SPA_SIGNED,
};

const ASKED_FOR: Record<number, BookingStatus | undefined> = {
  [PendingRequestKind.PENDING_REQ_RESERVATION]: BookingStatus.RESERVED,
  [PendingRequestKind.PENDING_REQ_SOLD]: BookingStatus.CONTRACT,
  [PendingRequestKind.PENDING_REQ_SPA_SIGNED]: BookingStatus.SPA_SIGNED,
  [PendingRequestKind.PENDING_REQ_SPA_STAMPED]: BookingStatus.SPA_STAMPED,
};

const ANSWERS: Record<number, string | undefined> = {
  [ApprovalState.Deny]: 'lbl_Rejected',
  [ApprovalState.Approve]: 'lbl_Approved',
};

/** The entry of a status list with this id. */
export const statusIn = (list: readonly StatusSetting[], id: Id | null | undefined) =>
  list.find(({ Id }) => sameId(Id, id));

/** The booking statuses in the colours that their units have on the plans. */
export function recoloured(
  bookingStatuses: readonly StatusSetting[],
  unitStatuses: readonly StatusSetting[],
): StatusSetting[] {
  return bookingStatuses.map((status) => {
    const model = statusIn(unitStatuses, COLOURED_AS[status.Id]);
    return model ? { ...status, Color: model.Color, FontColor: model.FontColor } : status;
  });
}

/** The booking status that a pending request asks for; none for a cancellation. */
export const getNextStatusForSubStatus = (kind: Id | null | undefined) => ASKED_FOR[Number(kind)];

/** The name of that status, where the organisation has one. */
export const requestedName = (kind: Id | null | undefined, { bookingStatuses }: Wording) =>
  statusIn(bookingStatuses, getNextStatusForSubStatus(kind))?.Name;

/** A request that waits for the user's answer. */
export function shownApproval(record: BookingTransaction, words: Wording): ShownTransaction {
  const RequestText = pendingText(record.SubStatus, words);
  return { ...withStatus(record, words.bookingStatuses, words), RequestText };
}

/** A booking, with the state of its latest request. */
export function shownBooking(record: BookingTransaction, words: Wording): ShownTransaction {
  const shown = withStatus(record, words.bookingStatuses, words);
  return shown.Color ? { ...shown, RequestStatus: requestStatus(record, words) } : shown;
}

/** A unit on hold. */
export function shownHold(record: BookingTransaction, words: Wording): ShownTransaction {
  return withStatus(record, words.unitStatuses, words);
}

/** The approval filters, with the kinds of request named as the cards name them. */
export function relabelled(filters: readonly FilterItem[], words: Wording): FilterItem[] {
  const label = (kind?: Id) =>
    sameId(kind, PendingRequestKind.PENDING_REQ_CANCEL)
      ? requestText(words.translate('lbl_Cancelled'), words)
      : pendingText(kind, words);
  return filters.map((filter) => {
    if (filter.Key !== 'BookingStatus') return filter;
    const Values = filter.Values?.map((one) => ({ ...one, Value: label(one.Id) ?? one.Value }));
    return { ...filter, Values };
  });
}

function withStatus(
  record: BookingTransaction,
  statuses: readonly StatusSetting[],
  { datePattern }: Wording,
): ShownTransaction {
  const status = statusIn(statuses, record.Status);
  return {
    ...record,
    FormattedDate: record.TransactionDate ? dateOrAsIs(record.TransactionDate, datePattern) : '',
    Color: status && { Background: status.Color, Font: status.FontColor },
    StatusText: status?.Name,
  };
}

function requestStatus({ AuditLog, SubStatus }: BookingTransaction, words: Wording) {
  const answer = AuditLog && ANSWERS[AuditLog.StatusAction];
  const StatusText = answer
    ? requestText(unitStatusName(AuditLog.UnitStatus, words), words)
    : pendingText(SubStatus, words);
  if (!StatusText) return undefined;
  return {
    ApprovalRequestStatusText: words.translate(answer ?? 'lbl_PendingApproval'),
    StatusText,
  };
}

function unitStatusName(id: Id, { unitStatuses, translate }: Wording): string {
  if (isCancellation(id)) return translate('lbl_Status_Cancelled');
  const [key = ''] = Object.entries(UnitStatus).find(([, code]) => sameId(code, id)) ?? [];
  return statusIn(unitStatuses, id)?.Name ?? key;
}

function pendingText(kind: Id | null | undefined, words: Wording): string | undefined {
  const name = requestedName(kind, words);
  return name && requestText(name, words);
}

function requestText(name: string, { translate }: Wording): string {
  return fillText(translate('txt_BookingRequest'), { 0: name });
}
