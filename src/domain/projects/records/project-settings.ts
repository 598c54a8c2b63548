import type { FieldSetting } from '#core/models/field-setting';
import type { SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { CalculatorSettings } from '#domain/pricing/calculator-settings';
import type { DiscountItem } from '#domain/pricing/discounts';

/** Sections of a project that are hidden from the user. */
export interface MenuSettings {
  /** Site and stack plans. */
  HideSP?: boolean;
  HideUnits?: boolean;
  /** Floor plans. */
  HideFP?: boolean;
  /** Files. */
  HideFl?: boolean;
  /** Contacts. */
  HideCont?: boolean;
}

/** What the organisation has set for a project. */
export interface ProjectSettings {
  /** The project is in the slider above the list. */
  HomescreenIsFeatured?: boolean;
  MenuSettings?: MenuSettings;
  /** Units are booked by ballot. */
  EnableBallotSearchInBooking?: boolean;
  EnableSitePlanExport?: boolean;
  /** The user may release units and take them back. */
  AllowSetNotRelease?: boolean;
  /** Unit details lead to the organisation's loan page. */
  EnableHlpa?: boolean;
  CalculatorSettings?: CalculatorSettings;
  /** Discounts that every unit of the project may have. */
  Discounts?: DiscountItem[] | null;
  /** Sort orders of the unit list. */
  UnitSortOptions?: SortOption[];
}

/** A switch or value of the reservation form. */
export interface ReservationFormSwitch {
  FieldName: string;
  /** "True" when a switch is on. */
  Label: string;
}

/** How a project's ballots go. */
export interface BallotConfig {
  MaxPriorityPerUnit?: number;
  MaxUnitPerBallot?: number;
  /** Buyers order the units of a ballot by priority. */
  EnableUnitPriority?: boolean;
  /** The sales launch has begun. */
  StartLaunchEvent?: boolean;
  /** The translation key of each status that a unit on a ballot can have. */
  StatusConfig?: Record<Id, string> | null;
  BallotFieldSettings?: FieldSetting[] | null;
  BuyerFieldSettings?: FieldSetting[] | null;
  /** Further choices of the ballot field "PaymentMethod". */
  PaymentType?: { Id: Id; Name: string }[] | null;
  /** Turns on the form's unit sections. */
  SectionConfig?: { FieldName: string; Required?: boolean }[] | null;
}
