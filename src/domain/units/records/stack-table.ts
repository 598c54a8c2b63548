import type { RequestFilter } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { UnitRecord } from './unit-record';

/** A building's units by floor and stack. */
export interface StackTable {
  /** One row for each floor, one place in it for each stack; null where there is no unit. */
  Units?: (UnitRecord | null)[][] | null;
  FloorNames?: { Key: string }[] | null;
  StackNames?: { Key: string }[] | null;
}

/** One of a project's buildings. */
export interface TowerRecord extends StackTable {
  Id: Id;
  Name?: string;
}

/** Asks for one plan, or without `SiteplanId` for all towers. */
export interface StackPlanTableRequest {
  Filter: RequestFilter;
  PropertyId: Id;
  SiteplanId?: Id;
  IsMarketplace?: boolean;
}

/** The table of the plan that was asked for, or all towers. "2" when there is nothing to draw. */
export interface StackPlanTableReply extends ServiceResponse, StackTable {
  /** Seconds between polls. */
  RefreshFrequency?: number;
  UnitStackPlans?: TowerRecord[] | null;
}
