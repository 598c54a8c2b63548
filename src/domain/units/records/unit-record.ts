import type { Id } from '#core/models/id';
import type { RecordField } from '#core/models/record-field';
import type { DiscountItem } from '#domain/pricing/discounts';

/** A value of a unit, as the organisation has configured it. */
export interface UnitField extends RecordField {
  Label?: string;
  /** The text to show. */
  Value?: string | null;
  /** The number behind a price. */
  Value2?: number | null;
  /** A `UnitFieldKind`; other values are for the app alone. */
  FieldType?: number;
  /** The field has a fixed place, such as the name, and isn't listed with the others. */
  StaticField?: boolean | number;
  /** 1 and 2 mark the two fields that cells and cards show. */
  Order?: Id;
  DisplayOrder?: number;
  Prefix?: string | null;
  Suffix?: string | null;
  /** A class of the icon font; on the field "Plan" of the details, the floor plan's address. */
  Icon?: string | null;
}

/** A unit as plans and lists carry it. */
export interface UnitRecord {
  Id: Id;
  /** The unit can't be opened. */
  Inactive?: boolean;
  /** How many buyers have registered their interest. */
  Interests?: number;
  Fields?: UnitField[] | null;
  // The unit list adds these.
  TagsText?: string[] | null;
  /** How many ballots name the unit. */
  UnitPriority?: number;
  /** Minutes until a hold ends. */
  HoldReleaseDuration?: number;
}

/** Who holds a unit, and how many more the user may hold. */
export interface UnitHoldStatus {
  ShowStatus?: boolean;
  ShowUnHoldButton?: boolean;
  /** Empty when the hold is the user's own. */
  AgentName?: string;
  ReleaseDate?: string;
  SecondsLeft?: number;
  TotalUnitsOnHold?: number;
  MaxHoldPerUser?: number;
}

/** All that is known of one unit. */
export interface UnitDetails extends UnitRecord {
  NumberOfUnitInterest?: number;
  OtherInterestInfo?: string;
  Remarks?: string | null;
  UnitBooked?: boolean;
  UnitHoldStatusDet?: UnitHoldStatus | null;
  DefaultDiscountPrice?: number;
  AvailableAddonsCount?: number;
  UnitDiscounts?: DiscountItem[] | null;
  BookingDiscounts?: DiscountItem[] | null;
}
