import type { TransactionListType } from '#core/constants/booking-codes';
import type { RequestFilter, SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { BookingLogEntry } from '#domain/bookings/booking-requests';

/** A booking, a request on one, or a unit on hold, as the lists send it. */
export interface BookingTransaction {
  /** A unit on hold has none. */
  BookingId?: Id | null;
  PropertyId: Id;
  UnitId: Id;
  UnitName: string;
  ProjectName?: string;
  BuyerName?: string | null;
  FormattedPrice?: string | null;
  AgentName?: string | null;
  AgentName2?: string | null;
  SubmittedBy?: string | null;
  /** A `BookingStatus`; of a unit on hold its `UnitStatus`. */
  Status: Id;
  /** A `PendingRequestKind`. */
  SubStatus?: Id | null;
  TransactionDate?: string | null;
  /** On the approval lists: false when the request is for a cancellation. */
  IsApprovalRequest?: boolean;
  /** The latest request, or its answer. */
  AuditLog?: Pick<BookingLogEntry, 'UnitStatus' | 'StatusAction' | 'Detail'> | null;
}

/** The same, with what its card shows. */
export interface ShownTransaction extends BookingTransaction {
  FormattedDate: string;
  Color?: { Background?: string; Font?: string };
  StatusText?: string;
  /** On the approval lists: what is asked for. */
  RequestText?: string;
  /** On the transaction lists: the state of the latest request, and what it asked for. */
  RequestStatus?: { ApprovalRequestStatusText: string; StatusText: string };
  /** The card names the sales representatives. */
  IsManager?: boolean;
}

/** How a list is sorted and narrowed. */
export interface ListQuery {
  Sort?: SortOption;
  Filter?: RequestFilter;
}

/** Without a `ListType`, ongoing and completed transactions come together. */
export interface TransactionQuery extends ListQuery {
  ListType?: TransactionListType;
}

/** A list, or one page of it. An empty one has the code "2" and a `Message`. */
export interface TransactionsReply extends ServiceResponse {
  BookingData?: BookingTransaction[] | null;
  /** How many there are on all pages. */
  Count?: number;
  /** The booking status that counts as completed. */
  CompletedStatus?: Id;
}
