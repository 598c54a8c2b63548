import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';

/** A search among the units that a buyer may be interested in. */
export interface AvailableUnitsRequest {
  Filter: { UnitName: string };
  ProjectId: Id;
  Sort: Record<string, never>;
  IsMarketplace: boolean;
}

export interface AvailableUnit {
  UnitId: Id;
  UnitName?: string;
  UnitType?: string;
  UnitArea?: string;
  UnitPriority?: number;
}

export interface AvailableUnitsReply extends ServiceResponse {
  ListAvailUnits?: AvailableUnit[] | null;
}

/** A buyer's interest, as a unit lists it. */
export interface UnitInterestEntry {
  UnitInterestId: Id;
  BuyerName?: string;
  AgentName?: string;
  CreateDateTimeFormatted?: string;
}

/** The interests that give a unit the same priority. */
export interface UnitInterestGroup {
  GroupOderText?: string;
  GroupData?: UnitInterestEntry[] | null;
}

export interface UnitInterestListReply extends ServiceResponse {
  ListUnitInterest?: UnitInterestGroup[] | null;
}

/** A ballot that names a unit. */
export interface UnitPriorityEntry {
  BallotId: Id;
  BallotNumber?: string;
  BuyerName?: string;
  AgentName?: string;
  CreateDateTimeFormatted?: string;
  UnitPriority: number;
  Status?: number | null;
  StatusText?: string;
}

export interface UnitPriorityListReply extends ServiceResponse {
  UnitPriorities?: UnitPriorityEntry[] | null;
}

/** An interest, as a lead lists it. */
export interface LeadUnitInterest {
  UnitInterestId: Id;
  UnitId: Id;
  UnitName?: string;
  UnitType?: string;
  UnitArea?: string;
  UnitPrice?: string;
  PriorityText?: string;
  UnitInterestSubText?: string;
}

export interface LeadUnitInterestsReply extends ServiceResponse {
  UnitInterestList?: LeadUnitInterest[] | null;
}

/** An interest to save. The organisation configures the fields of the buyer and of the interest. */
export interface UnitInterestRequest {
  /** In the order of the buyer's priorities; null leaves one open. */
  Units: (Id | null)[];
  Buyers: Record<string, unknown>[];
  InterestFields: Record<string, unknown>;
}

/** "100" when a buyer with this phone number exists. */
export interface SavedInterestReply extends ServiceResponse {
  Id?: Id;
}

/** A saved interest; its configured fields are beside these. */
export interface UnitInterestDetail {
  Id: Id;
  PropertyId?: Id;
  UnitId?: Id;
  AgentId?: Id;
  AgentName?: string;
  HeaderText?: string;
  BuyerData?: Record<string, unknown> | null;
  ListUnitName?: { UnitId: Id; UnitName: string }[] | null;
  /** The stored document's id and file ending. */
  DocumentId?: string | null;
  DocumentUploadTime?: string;
  DocumentUploadedBy?: string;
  [field: string]: unknown;
}

export interface UnitInterestDetailReply extends ServiceResponse {
  UnitInterestDetail?: UnitInterestDetail | null;
}
