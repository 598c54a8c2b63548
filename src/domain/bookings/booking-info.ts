import type { BookingAction } from '#core/constants/booking-codes';
import type { FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { Flag } from './book-form-config';

/** A booking as it is sent, with the values of the configured fields. */
export interface BookingInfo extends FormValues {
  ActionCode: BookingAction;
  PropertyId: Id;
  /** The service's spelling. */
  Unitid: Id;
  Price: number;
  Discount: number;
  Discounts?: SentDiscount[];
  Addons?: SentAddon[];
  Buyers?: SentBuyer[];
  BookingDate?: string | null;
  SalesRep?: Id | null;
  SalesRep2?: Id | null;
  /** The other agency. */
  Mi?: Id | null;
  BallotDetailId?: Id | null;

  // A new booking
  /** A `BookingRequestStatus`. */
  StatusRequest?: number;
  OriginalUnitPrice?: number;
  /** Ties the documents that were uploaded beforehand to the booking. */
  ReferenceId?: string;
  /** The `Order` of the chosen price. */
  PriceUsed?: number;

  // A stored booking
  BookingId?: Id;
  /** The stored status for "UPDATE", else the `BookingRequestStatus` of the step. */
  Status?: number;
  ReserveDate?: string | null;
  SpaDate?: string | null;
  SpDate?: string | null;

  // The deposit: one, or in parts
  IsDepositOnline?: Flag;
  IsOnlineSendEmailRequest?: Flag;
  Deposit?: number | string | null;
  DepositMode?: Id | null;
  T6?: string | null;
  T7?: string | null;
  PaymentSectionD1?: string | null;
  Deposits?: SentDeposit[];
}

/** A discount with the price that it was calculated from. */
export interface SentDiscount {
  Id: Id;
  OriginalAmount: number;
  DiscountAmount: number;
}

/** An add-on line; a stored one keeps its `Id`. */
export interface SentAddon {
  Id?: Id | null;
  AddonId?: Id | null;
  AddonOptionId?: Id | null;
  Price: number;
}

/** A buyer's field values. */
export interface SentBuyer extends FormValues {
  /** From 1. */
  Index?: number;
  Id?: Id | null;
}

/** The field values of a part of the deposit. */
export interface SentDeposit extends FormValues {
  /** From 1. */
  OrderNo?: number;
  PaymentDoc?: { DocumentId: string; DocumentUploadTime?: string; IsTempFile?: boolean } | null;
}

/** The price that the user has seen, to be checked before a booking is made. */
export type PriceCheck = Pick<
  BookingInfo,
  'PropertyId' | 'Unitid' | 'Price' | 'Discount' | 'OriginalUnitPrice' | 'PriceUsed'
>;
