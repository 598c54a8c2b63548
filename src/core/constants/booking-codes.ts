/** Status codes of bookings. Units use some of the same numbers with other meanings. */
export const BookingStatus = {
  IN_PROGRESS: 1,
  PRE_RESERVED: 2,
  RESERVED: 441850000,
  CONTRACT: 441850001,
  SPA_SIGNED: 441850010,
  SPA_STAMPED: 441850020,
} as const;
export type BookingStatus = (typeof BookingStatus)[keyof typeof BookingStatus];

/** Actions of the booking life cycle, as buttons, requests and change events name them. */
export const BookingAction = {
  UPDATE: 'UPDATE',
  REQRESERVE: 'REQRESERVE',
  RESERVE: 'RESERVE',
  APPROVERESERVE: 'APPROVERESERVE',
  REJECTRESERVE: 'REJECTRESERVE',
  REQSOLD: 'REQSOLD',
  SOLD: 'SOLD',
  APPROVESOLD: 'APPROVESOLD',
  REJECTSOLD: 'REJECTSOLD',
  REQSPASIGN: 'REQSPASIGN',
  SPASIGN: 'SPASIGN',
  APPROVESPASIGN: 'APPROVESPASIGN',
  REJECTSPASIGN: 'REJECTSPASIGN',
  REQSPASTAMP: 'REQSPASTAMP',
  SPASTAMP: 'SPASTAMP',
  APPROVESPASTAMP: 'APPROVESPASTAMP',
  REJECTSPASTAMP: 'REJECTSPASTAMP',
  REQCANCEL: 'REQCANCEL',
  CANCEL: 'CANCEL',
  CANCELPRERESERVE: 'CANCELPRERESERVE',
  APPROVECANCEL: 'APPROVECANCEL',
  REJECTCANCEL: 'REJECTCANCEL',
  REJECTSOLD2: 'REJECTSOLD2',
} as const;
export type BookingAction = (typeof BookingAction)[keyof typeof BookingAction];

/** Actions that ask for a confirmation first. */
export const ApproveActions: readonly BookingAction[] = [
  BookingAction.APPROVERESERVE,
  BookingAction.APPROVESOLD,
  BookingAction.APPROVESPASIGN,
  BookingAction.APPROVESPASTAMP,
  BookingAction.APPROVECANCEL,
];

/** Actions that lead to the reject dialog. */
export const RejectActions: readonly BookingAction[] = [
  BookingAction.REJECTSOLD,
  BookingAction.REJECTSPASIGN,
  BookingAction.REJECTSPASTAMP,
  BookingAction.REJECTCANCEL,
  BookingAction.REJECTSOLD2,
];

/** The status that a booking request asks for. */
export const BookingRequestStatus = {
  PRE_RESERVED: 0,
  RESERVED: 1,
  SOLD: 2,
  REQUEST_SOLD: 3,
  SPA_SIGN: 4,
  SPA_STAMP: 5,
  STATUS_DENY: 6,
} as const;
export type BookingRequestStatus = (typeof BookingRequestStatus)[keyof typeof BookingRequestStatus];

/** The status sent with the answer to an approval request. */
export const BookingStatusIndex = {
  PreReserved: 0,
  Reserved: 1,
  Sold: 2,
  ReqSold: 3,
  SpaSigned: 4,
  SpaStamped: 5,
  Deny: 6,
} as const;
export type BookingStatusIndex = (typeof BookingStatusIndex)[keyof typeof BookingStatusIndex];

/** Which request of a booking waits for approval. */
export const PendingRequestKind = {
  NONE: 0,
  PENDING_REQ_CANCEL: 1,
  PENDING_REQ_RESERVATION: 2,
  PENDING_REQ_SOLD: 3,
  PENDING_REQ_SPA_SIGNED: 4,
  PENDING_REQ_SPA_STAMPED: 5,
} as const;
export type PendingRequestKind = (typeof PendingRequestKind)[keyof typeof PendingRequestKind];

/** Kinds of entries in a booking's log. */
export const ApprovalState = {
  Request: 1,
  Deny: 2,
  Approve: 3,
} as const;
export type ApprovalState = (typeof ApprovalState)[keyof typeof ApprovalState];

/** Tabs of the transactions screen. */
export const TransactionTab = {
  HOLD: 'Hold',
  ONGOING: 'Ongoing',
  COMPLETED: 'Completed',
} as const;
export type TransactionTab = (typeof TransactionTab)[keyof typeof TransactionTab];

/** Lists of transactions, as requests name them. */
export const TransactionListType = {
  ONGOING: 1,
  COMPLETED: 2,
} as const;
export type TransactionListType = (typeof TransactionListType)[keyof typeof TransactionListType];

/** The pages that show approval cards. */
export const BookingPageType = {
  Approval: 1,
  MyTransaction: 2,
} as const;
export type BookingPageType = (typeof BookingPageType)[keyof typeof BookingPageType];
