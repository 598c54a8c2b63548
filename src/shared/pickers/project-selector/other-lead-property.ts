import type { Id } from '#core/models/id';

/** A project in which the contact of a lead has a lead, the open one included. */
export interface OtherLeadProperty {
  /** The lead's id. */
  BuyerId: Id;
  PropertyId: Id;
  PropertyName: string;
  StageId?: Id;
  StatusId?: Id;
  /** The entry of the open lead. */
  Selected?: boolean;
}
