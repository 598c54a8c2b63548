import type { RequestFilter } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { UnitField } from '#domain/units/records/unit-record';

/** A position on a plan, in pixels of its picture at the natural size. */
export interface PlanPoint {
  X: number;
  Y: number;
}

/** The position of a shape's pin or badge. */
export interface Anchor extends PlanPoint {
  width?: number;
}

/** A rectangle from its top left corner, a polygon, or a circle around its centre. */
export type SitePlanShape =
  | (PlanPoint & { Type: 'R'; Width: number; Length: number; Center?: Anchor | null })
  | { Type: 'P'; Points?: readonly PlanPoint[] | null; Radius?: number }
  | (PlanPoint & { Type: 'C'; Radius?: number });

/** What a spot opens. */
export const SpotKind = { PHOTO: '1', VIDEO: '2', TOUR: '3' } as const;

/** Media that belong to a place on the plan. */
export interface SitePlanSpot {
  /** A `SpotKind`. */
  PT: Id;
  Url?: readonly string[] | null;
}

/** An item on a plan: a link to another plan, else a unit, else a spot, else a plain area. */
export interface SitePlanMapItem {
  Link?: { SPId?: Id | null } | null;
  /** The unit's id. */
  Id?: Id | null;
  Spot?: SitePlanSpot | null;
  Shapes?: readonly SitePlanShape[] | null;
  /** Neither drawn nor tappable. */
  Inactive?: boolean | number;
  Color?: string | null;
  /** Two hexadecimal digits of opacity. */
  Alpha?: string | null;
  InterestCount?: number | null;
  UnitStatusId?: Id;
  Name?: string;
  UnitType?: string;
  Fields?: UnitField[] | null;
}

/** A picture of a project's site with the items on it. */
export interface SitePlanRecord extends ServiceResponse {
  Id: Id;
  /** "Siteplan", "Image" and "Landed-Image" each draw units their own way. */
  Type?: string;
  ImageUrl?: string;
  /** In the order of drawing; null when there is only the picture. */
  MapJson?: readonly SitePlanMapItem[] | null;
  ShowInterest?: boolean;
  /** Seconds between updates while the socket is down. */
  RefreshFrequency?: number;
}

/** The body of all three requests about a plan. */
export interface SitePlanQuery {
  Filter: RequestFilter;
  PropertyId: Id;
  SiteplanId: Id;
  IsMarketplace?: boolean;
}

/** A unit of a plan that passes the filter. */
export interface PlanUnit extends Pick<
  SitePlanMapItem,
  'Inactive' | 'Name' | 'UnitType' | 'Fields'
> {
  Id: Id;
  StatusId?: Id;
}

export interface PlanUnitsReply extends ServiceResponse {
  Units?: PlanUnit[] | null;
}

/** The present status of a plan's unit. */
export interface UnitUpdate {
  Id: Id;
  InterestCount?: number | null;
  UnitStatusId?: Id;
}

export interface PlanUpdateReply extends ServiceResponse {
  UnitUpdates?: UnitUpdate[] | null;
}
