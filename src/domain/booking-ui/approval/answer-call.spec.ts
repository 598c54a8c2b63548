import { answerCall, type AnswerKind, successText } from './answer-call';
import type { BookingTransaction } from './booking-transaction';
import type { Wording } from './transaction-display';

const [RESERVED, SOLD] = [441850000, 441850001];
const record = (Status: number | string, SubStatus: number, IsApprovalRequest?: boolean) =>
  ({ Status, SubStatus, IsApprovalRequest }) as BookingTransaction;

describe('answerCall', () => {
  it.each<[BookingTransaction, AnswerKind, string | undefined, number?]>([
    [record(2, 2, true), 'approve', 'approveBooking', 1],
    [record(2, 3, true), 'approve', 'approveBooking', 2],
    [record(SOLD, 4, true), 'approve', 'approveBooking', 4],
    [record(441850010, 5, true), 'approve', 'approveBooking', 5],
    [record(RESERVED, 0, true), 'approve', undefined],
    [record('2', 3, true), 'reject', 'cancelBooking'],
    [record(RESERVED, 3, true), 'reject', 'approveBooking', 6],
    [record(SOLD, 1, false), 'approve', 'approveCancelRequest', 1],
    [record(String(RESERVED), 1), 'reject', 'approveCancelRequest', RESERVED],
  ])('sends %j, %s as %s', (request, kind, call, Status) => {
    expect(answerCall(request, kind)).toEqual(call && { call, Status });
  });
});

describe('successText', () => {
  const words: Wording = {
    bookingStatuses: [{ Id: String(SOLD), Name: 'Sold' }],
    unitStatuses: [],
    datePattern: '',
    translate: (key) => `${key} {0}`,
  };

  it.each<[number, AnswerKind, string, string]>([
    [3, 'approve', 'SUCCESS', 'txt_BookingRequestApproved Sold'],
    [3, 'reject', '', 'txt_BookingRequestRejected Sold'],
    [3, 'approve', 'Well done', 'Well done'],
    [1, 'reject', 'SUCCESS', 'mesg_RequestRejectSuccess {0}'],
  ])('words request %i, %s, "%s"', (subStatus, kind, message, text) => {
    expect(successText(record(2, subStatus), kind, message, words)).toBe(text);
  });
});
