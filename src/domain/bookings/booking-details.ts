import type { BookingAction } from '#core/constants/booking-codes';
import type { AddonPriceType, AddonType } from '#core/constants/price-codes';
import type { DocumentSlot } from '#core/models/document-slot';
import type { FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { RecordField } from '#core/models/record-field';
import type { ReissueSummary } from '#core/models/reissue';
import type { ServiceResponse } from '#core/models/service-response';
import type { DiscountItem } from '#domain/pricing/discounts';
import type { Flag } from './book-form-config';

/** A unit with its booking. */
export interface BookingDetailObject extends ServiceResponse {
  /** Empty, or without an id, while the unit has no booking. */
  BookingDetails?: BookingDetails | null;
  UnitDetail?: UnitDetail | null;
  BookingHistory?: BookingHistoryItem[] | null;
  Documents?: DocumentSlot[] | null;
  Addons?: BookingAddons | null;
  /** What the user may do next: `Edit` in the form, `View` in the booking view. */
  Buttons?: { Edit?: BookingButton[] | null; View?: BookingButton[] | null } | null;
  SearchDetails?: SearchDetails | null;
}

/** A booking. The values of the project's configured fields are beside these, by field name. */
export interface BookingDetails extends FormValues {
  Id: Id;
  PropertyId?: Id;
  /** A `BookingStatus`, as a number or a text. */
  Status?: Id;
  /** A `PendingRequestKind`. */
  SubStatus?: number;
  /** The name of the status. */
  BookingStatus?: string;
  /** A short record, without summary, buyers and documents. */
  IsLite?: boolean;
  Buyers?: BookingBuyer[] | null;

  OriginalUnitPrice?: number;
  OriginalUnitPriceFormat?: string;
  /** The label of the unit's price from which the booking started. */
  PriceUsed?: string;
  FormatPrice?: string;
  /** The unit's price, less discounts, plus add-ons. */
  TransactionPrice?: number;
  TransactionPriceFormat?: string;
  /** All discounts together; it may exceed those that are listed. */
  Discount?: number;
  Discounts?: DiscountItem[] | null;
  AddonsBooked?: BookedAddon[] | null;

  /** The amount, where the deposit doesn't come in parts. */
  Deposit?: number | string | null;
  /** The value of a `PaymentMethod`. */
  DepositMode?: Id | null;
  /** 0 when the deposit is paid online. */
  IsDepositOffline?: number;
  Payments?: BookingPayment[] | null;
  /** The deposit's reference number. */
  T6?: string | null;
  /** The deposit's bank. */
  T7?: string | null;
  /** The day on which the deposit was paid. */
  PaymentSectionD1?: string | null;
  OnlinePaymentRequestStatus?: Id | null;
  OnlinePaymentRequestDateTime?: string | null;
  OnlinePaymentCompletedTime?: string | null;
  OnlineMethod?: string | null;

  SalesRepId?: Id | null;
  SalesRepName?: string | null;
  SalesRepId2?: Id | null;
  SalesRepName2?: string | null;
  /** The other agency that sold the unit. */
  MAgencyId?: Id | null;
  MAgencyName?: string | null;
  /** The ballot from which the booking came. */
  BallotDetailId?: Id | null;
  BallotNumber?: string | null;

  RequestDateTime?: string | null;
  ReserveDate?: string | null;
  /** When it was sold. */
  BookDate?: string | null;
  /** When the agreement was signed. */
  SpaDate?: string | null;
  /** When the agreement was stamped. */
  SpDate?: string | null;

  AllowEdit?: boolean;
  AllowDiscountEdit?: boolean;
  AllowSoldDateEdit?: boolean;
  AllowReservedDateEdit?: boolean;
  AllSPASignDateEdit?: boolean;
  AllowSPDateEdit?: boolean;
  ShowSPASign?: boolean;
  ShowSPStamp?: boolean;
  ShowBookingLog?: boolean;
  ReissueDates?: ReissueSummary | null;
}

/** One of up to three buyers, with the values of the configured buyer fields. */
export interface BookingBuyer extends FormValues {
  Id?: Id | null;
  RepeatBuyer?: Flag;
}

/** A part of a deposit, with the values of the configured payment fields. */
export interface BookingPayment extends FormValues {
  Id?: Id;
  BookingPaymentId?: Id;
  Amount?: number | string | null;
  /** Its place among the parts, from 1. */
  OrderNo?: number;
  PaymentDoc?: PaymentDocument | null;
}

/** The proof of a payment. */
export interface PaymentDocument {
  Id?: string;
  /** The stored file's name without its ending. */
  Title?: string;
  DocType?: string;
  Date?: string;
  SubTitle?: string;
  IsImage?: boolean;
}

/** The unit that is being booked. */
export interface UnitDetail {
  Id: Id;
  PropertyId: Id;
  /** Among them "Name" and "StatusId". */
  Fields?: UnitDetailField[] | null;
  UnitDiscounts?: DiscountItem[] | null;
  /** How long the unit stays on hold for this user; no limit when absent or 0. */
  UnitHoldStatusDet?: { SecondsLeft?: number | null } | null;
}

/** A price or another value of that unit. */
export interface UnitDetailField extends RecordField {
  /** A `UnitFieldKind`; other numbers mark fields that aren't shown. */
  FieldType: number;
  Label?: string;
  /** Ready to show. */
  Value?: string | null;
  /** The amount of a price. */
  Value2?: number | null;
  /** Of a price: the number that is sent as `PriceUsed`. */
  Order?: number;
}

/** A step of the timeline. */
export interface BookingHistoryItem {
  Title: string;
  SubTitle?: string | null;
  Footer?: string | null;
  /** 2 the current step, 3 pending, 4 rejected, any other done. */
  Point: number;
}

/** An action that the service offers. */
export interface BookingButton {
  Type: BookingAction;
  Label: string;
  IsPrimary: Flag;
}

/** What the buyer is shown of a reservation. */
export interface SearchDetails {
  /** The reservation's reference, such as "R-0007". */
  BookingId?: string;
  StatusInfo?: string;
  Buyer1Email?: string;
}

/** What can be bought with the unit. */
export interface BookingAddons {
  Addons?: AddonSetting[] | null;
  /** The price of an add-on of the type `SpecifyPrice` may be typed. */
  AllowSpecifyPrice?: boolean;
  /** What a new booking starts with. */
  PreAssigned?: BookedAddon[] | null;
}

/** An add-on that may be booked. */
export interface AddonSetting {
  Id: Id;
  Name: string;
  Type: AddonType;
  PriceType: AddonPriceType;
  Price?: number | null;
  Options?: AddonOption[] | null;
  /** How many lines of one booking may have it; no limit when 0 or less. */
  MaxPerBooking?: number;
}

/** One of an add-on's choices. */
export interface AddonOption {
  Id: Id;
  Name: string;
  Price?: number | null;
  FormatPrice?: string | null;
}

/** An add-on on a booking. */
export interface BookedAddon {
  /** The id of the line, once it is stored. */
  Id?: Id | null;
  AddonId: Id;
  AddonOptionId?: Id | null;
  Price?: number | null;
  DisplayName?: string;
  DisplayOptionName?: string | null;
  FormatPrice?: string | null;
}
