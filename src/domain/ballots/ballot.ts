import type { DocumentSlot } from '#core/models/document-slot';
import type { FormValues } from '#core/models/field-setting';
import type { RequestFilter, SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';

/** A unit that a ballot asks for. */
export interface BallotUnit {
  UnitId: Id;
  UnitName?: string;
  /** The ballot's place in the unit's queue, from 1. */
  UnitPriority?: number;
  /** 1 bought, 2 sold to somebody else, 3 not buying; none while it waits. */
  Status?: number | null;
  StatusText?: string;
  /** It is the first in the unit's queue that still waits. */
  TopInQueue?: boolean;
}

/** A unit that a ballot's buyers are interested in. */
export interface BallotInterest {
  InterestId?: Id;
  UnitId: Id;
  UnitName?: string;
}

/** A buyer on a ballot; the values of the project's buyer fields are beside these. */
export interface BallotBuyer extends FormValues {
  /** The buyer's lead; none for a buyer who was typed in. */
  Id?: Id;
  PropertyId?: Id | null;
  LeadDocuments?: readonly DocumentSlot[] | null;
  /** Save the buyer although a lead has the same number. */
  Duplicate?: boolean;
}

/** A stored ballot; the values of the project's ballot fields are beside these. */
export interface Ballot extends FormValues {
  Id: Id;
  BallotNumber?: string;
  BallotDocs?: readonly DocumentSlot[] | null;
  Buyers?: readonly BallotBuyer[] | null;
  Interests?: readonly BallotInterest[] | null;
  BallotUnits?: readonly BallotUnit[] | null;
}

/** A ballot as lists show it. */
export interface BallotListItem {
  Id: Id;
  BallotNo?: string;
  CreatedOnFormatted?: string;
  EventName?: string;
  /** One text for each buyer. */
  Buyers?: readonly string[] | null;
  BallotUnits?: readonly BallotUnit[] | null;
}

/** The only ballot fields that the service takes, whatever others a project configures. */
export const SENT_FIELDS = [
  'BallotNumber',
  'PaymentMethod',
  'PaymentReference',
  'SalesRep',
  'SalesRepMobile',
  'SalesRepRegistrationNumber',
  'BallotReference',
] as const;

/** A ballot as it is sent: a whole new one, or one section of a stored one. */
export interface BallotRequest extends Partial<Record<(typeof SENT_FIELDS)[number], unknown>> {
  Id?: Id;
  PropertyId: Id;
  BallotDocs?: DocumentSlot[];
  Buyers?: BallotBuyer[];
  BuyerId?: Id;
  InterestId?: Id;
  /** The units of interest, the first choice first. */
  Units?: Id[];
  BallotUnits?: { UnitId: Id; OrderNumber: number }[];
}

/** Asks for one page of a project's ballots. */
export interface BallotListQuery {
  Filter: RequestFilter & { PageSize: number; PageIndex: number };
  PropertyId: Id;
  Sort?: SortOption;
}

export interface BallotListReply extends ServiceResponse {
  Ballots?: BallotListItem[] | null;
  /** How many match on all pages. */
  Count?: number;
}

/** The first entry is the ballot that was read or saved. */
export interface BallotReply extends ServiceResponse {
  Ballots?: Ballot[] | null;
}

export interface DocumentTemplatesReply extends ServiceResponse {
  DocumentList?: DocumentSlot[] | null;
}
