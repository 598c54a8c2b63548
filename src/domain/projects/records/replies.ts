import type { Id } from '#core/models/id';
import type { FilterSettings } from '#core/models/locale-settings';
import type { ServiceResponse } from '#core/models/service-response';
import type { MediaFields, ProjectRecord } from './project-record';

/** Which project a request is about. */
export interface ProjectQuery {
  PropertyId: Id;
  IsMarketplace?: boolean;
}

export interface ProjectListReply extends ServiceResponse {
  PropertyList?: ProjectRecord[] | null;
}

export type MediaReply = ServiceResponse & MediaFields;

export interface UnitFilterReply extends ServiceResponse {
  FilterSettings?: FilterSettings | null;
}

export interface PropertySyncReply extends ServiceResponse {
  /** Absent when nothing has changed. */
  Property?: ProjectRecord | null;
  /** 1: the record brings its media. */
  MediaUpdateMode?: number;
}

export interface ProjectCheckReply extends ServiceResponse {
  PropertyId?: Id;
  TrackPropertyId?: Id | null;
}

/** Ids of the projects that pass a filter. */
export interface ProjectFilterReply extends ServiceResponse {
  PropertyIdResults?: Id[] | null;
}

/** The marketplace's projects of one region. */
export interface MarketplaceGroup {
  /** "Feature" for the featured projects. */
  Key: string;
  Title?: string;
  PropertyList?: readonly ProjectRecord[] | null;
}

export interface MarketplaceReply extends ServiceResponse {
  PropertyGroups?: MarketplaceGroup[] | null;
}

export interface MarketplaceFilterReply extends ServiceResponse {
  MKFilters?: FilterSettings | null;
}

/** How many units of one type are free. */
export interface UnitSummary {
  UnitType: string;
  /** The type's id in unit filters. */
  UnitTypeValue?: Id;
  AllUnits?: number;
  AvailableUnits?: number;
  AvailableUnitPercentage?: number;
  AvailableUnitDesc?: { Text?: string; Color?: string; Icon?: string } | null;
  Area?: string;
  /** How many floor plans there are. */
  Floorplans?: number;
  Price?: string;
}

export interface UnitSummaryReply extends ServiceResponse {
  UnitSummaryList?: UnitSummary[] | null;
  /** Prospects see how many units are free. */
  ViewStatus?: boolean;
}
