import {
  BookingStatus,
  BookingStatusIndex,
  PendingRequestKind,
} from '#core/constants/booking-codes';
import { sameId } from '#core/functions/ids';
import { fillText } from '#core/functions/texts';
import type { BookingTransaction } from './booking-transaction';
import { requestedName, type Wording } from './transaction-display';

/** A manager's answer to a request. */
export type AnswerKind = 'approve' | 'reject';

/** The method of `ApprovalService` that sends an answer, and the status that it sends. */
export type AnswerCall =
  { call: 'cancelBooking' } | { call: 'approveBooking' | 'approveCancelRequest'; Status: number };

const APPROVED_AS: Record<number, BookingStatusIndex | undefined> = {
  [PendingRequestKind.PENDING_REQ_RESERVATION]: BookingStatusIndex.Reserved,
  [PendingRequestKind.PENDING_REQ_SOLD]: BookingStatusIndex.Sold,
  [PendingRequestKind.PENDING_REQ_SPA_SIGNED]: BookingStatusIndex.SpaSigned,
  [PendingRequestKind.PENDING_REQ_SPA_STAMPED]: BookingStatusIndex.SpaStamped,
};

/** The translation keys of each answer. */
export const ANSWER_TEXTS = {
  approve: {
    question: 'mesg_ApproveBooking_Confirmation',
    named: 'txt_BookingRequestApproved',
    done: 'mesg_RequestApprovedSuccess',
    failed: 'mesg_RequestApprovedFailed',
  },
  reject: {
    question: 'mesg_RejectBooking_Confirmation',
    named: 'txt_BookingRequestRejected',
    done: 'mesg_RequestRejectSuccess',
    failed: 'mesg_RequestRejectFailed',
  },
} as const;

/** How an answer is sent. A request that doesn't say what it asks for can't be approved. */
export function answerCall(record: BookingTransaction, kind: AnswerKind): AnswerCall | undefined {
  if (!record.IsApprovalRequest) {
    const Status = kind === 'approve' ? BookingStatus.IN_PROGRESS : Number(record.Status);
    return { call: 'approveCancelRequest', Status };
  }
  if (kind === 'reject')
    return sameId(record.Status, BookingStatus.PRE_RESERVED)
      ? { call: 'cancelBooking' }
      : { call: 'approveBooking', Status: BookingStatusIndex.Deny };
  const Status = APPROVED_AS[Number(record.SubStatus)];
  return Status ? { call: 'approveBooking', Status } : undefined;
}

/** What the user is told once the answer was accepted: the service's message, unless that is only "SUCCESS". */
export function successText(
  { SubStatus }: BookingTransaction,
  kind: AnswerKind,
  message: string | undefined,
  words: Wording,
): string {
  if (message && message !== 'SUCCESS') return message;
  const name = requestedName(SubStatus, words);
  const { named, done } = ANSWER_TEXTS[kind];
  return name ? fillText(words.translate(named), { 0: name }) : words.translate(done);
}
