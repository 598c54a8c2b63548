import type { BookingAction } from '#core/constants/booking-codes';
import type { Signatory } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import type { ReissueSummary } from '#core/models/reissue';
import type { ServiceResponse } from '#core/models/service-response';
import type { UploadedDocument } from '#domain/documents/slots';
import type { Flag } from './book-form-config';

/** Whom the user may name as sales representative; the user comes first. */
export interface SalesRepsReply extends ServiceResponse {
  AgentLists?: { Id: Id; FullName: string }[] | null;
}

/** The reply to a new or changed booking. */
export interface SavedBookingReply extends ServiceResponse {
  /** Where the deposit is paid online. */
  PaymentUrl?: string | null;
}

/** Takes or refuses a step: by `ActionCode` from the booking view, by `Status` from an approval card. */
export type ApprovalRequest = { BookingId: Id; RejectReason?: string | null } & (
  { ActionCode: BookingAction } | { Status: number }
);

/** The answer to a cancellation request: `Status` 1 approves it, any other rejects it. */
export interface CancelAnswer {
  BookingId: Id;
  Status: number;
  RejectReason?: string | null;
}

/** Why a booking is cancelled. */
export interface CancelRequest {
  BookingId: Id;
  CancelReasonId?: Id | null;
  CancelReason?: string | null;
}

/** The signatures as data URLs, by the signatory's number; empty for one who didn't sign. */
export type Signatures = Partial<Record<Signatory, string | null>>;

/** A stored version of a document. */
export interface DocumentVersion extends UploadedDocument {
  Title: string;
}

/** The versions of one slot, the current one first. */
export interface DocumentVersionsReply extends ServiceResponse {
  Documents?: DocumentVersion[] | null;
}

/** A search for buyers or ballots. */
export interface BuyerSearchRequest {
  Module: number;
  /** The buyer's number. */
  Section: number;
  Keyword: string;
  PropertyId: Id;
}

/** A buyer, or a ballot, that a search has found. */
export interface BuyerSearchItem {
  Id: Id;
  Name: string;
  Mobile?: string | null;
  Email?: string | null;
  /** 1, "1" or true for a buyer who has bought before. */
  IsRepeatBuyer?: Flag | string;
  BallotNumber?: string | null;
  BallotDetailId?: Id | null;
}

export interface BuyerSearchReply extends ServiceResponse {
  SearchResult?: BuyerSearchItem[] | null;
}

/** Whose stored values are wanted. `Type` is 1 for one buyer and 3 for the buyers of a ballot. */
export interface ProspectRequest {
  Type: number;
  PropertyId: Id;
  BuyerId: Id;
  BuyerNo: number;
}

export interface BallotProspectsRequest extends ProspectRequest {
  BallotNumber?: string | null;
  ReferenceId?: string | null;
  BookingId?: Id | null;
}

/** A stored value of a buyer. The field "RepeatBuyer" marks one who has bought before. */
export interface ProspectValue {
  Field: string;
  Value: unknown;
}

export interface ProspectReply extends ServiceResponse {
  SelectedBuyer?: ProspectValue[] | null;
}

/** The values of each buyer of a ballot, and the ballot's documents. */
export interface BallotProspectsReply extends ServiceResponse {
  SelectedBuyer?: (ProspectValue[] | null)[] | null;
  Documents?: (UploadedDocument & { TemplateId: string })[] | null;
}

export interface OnlinePaymentReply extends SavedBookingReply {
  LastSentDate?: string | null;
}

/** A request that was made on a booking, or the answer to one. */
export interface BookingLogEntry {
  /** The unit status that it was about; 1 for a cancellation. */
  UnitStatus: Id;
  /** An `ApprovalState`. */
  StatusAction: number;
  AgentName?: string;
  /** Ready to show. */
  CreatedOn?: string;
  /** The reason that was given. */
  Detail?: string | null;
}

export interface BookingLogReply extends ServiceResponse {
  BookingAuditLogs?: BookingLogEntry[] | null;
}

/** Adds a reissue after the newest one, or cancels that one. */
export type ReissueRequest = { BookingId: Id; LastId?: Id } & (
  { Action: 'ADD'; NewDate: string } | { Action: 'CANCEL' }
);

/** A booking's reissues, newest first. Code "300" brings a warning with them. */
export interface ReissueReply extends ServiceResponse, Omit<ReissueSummary, 'Header' | 'Label'> {
  ReissueDates?: { Id: Id; Title: string; Date?: string | null }[] | null;
  ReissueHeader?: string;
  CancelLabel?: string;
  PreviousLabel?: string;
}

export interface BookingSearchReply extends ServiceResponse {
  BookingId?: Id;
}
