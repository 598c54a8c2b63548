import type { FieldOption, FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';

/** A switch: the service sends 1 and 0 as well as true and false. */
export type Flag = boolean | number;

/** Whether a switch is set to off, which an absent one is not. */
export function isOff(flag: Flag | null | undefined): boolean {
  return flag === false || flag === 0;
}

/** A section of the booking form with a title of its own. */
export interface BookingSection {
  Index: number;
  Title: string;
  Fields?: FieldSetting[];
}

/** How a deposit may be paid. */
export interface PaymentMethod {
  Label: string;
  Value: Id;
  IsBankFieldRequired?: Flag;
  IsRefNumFieldRequired?: Flag;
}

/** What a project asks of deposits. */
export interface DepositConfig {
  AllowPartial?: Flag;
  MaxDeposit?: number;
  AllowUploadDocument?: Flag;
  RequireDocument?: Flag;
  PaymentMethods?: PaymentMethod[];
  AllowOnlineDeposit?: Flag;
  OfflineMethodRequired?: Flag;
  AllowOverrideDefaultDepositAmount?: Flag;
  DefaultDepositAmount?: number;
  DepositPercentage?: number;
  /** The project's own word for a deposit. */
  DepositTerm?: string;
  /** The booking status from which a deposit is needed. */
  RequiredFor?: { Status: number; SubStatus: number };
  RefRequired?: Flag;
  BankRequired?: Flag;
}

/** The booking form of a project: which fields it has, and what the user may change in it. */
export interface BookFormConfig {
  BookingConfig?: {
    BuyerFields?: FieldSetting[];
    /** Fields that all buyers of a booking share. */
    BuyerFieldsCommon?: FieldSetting[];
    BuyerCustomSectionSetting?: BookingSection[];
    SummaryTransctionFields?: FieldSetting[];
    SummaryCustomSectionSetting?: BookingSection[];
    BookingPaymentSetting?: FieldSetting[];
    ShowManageAddons?: Flag;
    AllowEditBookingRequestDate?: Flag;
    AllowPriceEdit?: Flag;
    AllowSalesRepChange?: Flag;
    DenyAddBuyerFromBallot?: Flag;
    DenyEditBuyerFromBallot?: Flag;
    /** Names of the buyer fields that can't be changed once a ballot has filled them. */
    ProspectConfingFields?: string[];
  };
  PropertyConfig?: {
    EnableDiscount?: Flag;
    AllowDiscountEdit?: Flag;
    /** The project's own word for add-ons. */
    ManageAddonsTerm?: string;
    AddOnSelectionLabel?: string;
    AddOnOptionSelectionLabel?: string;
    Allow2ndSalesRep?: Flag;
    OtherSellingEntities?: { Id: Id; Name: string }[];
    /** Title of the notice about other agencies. */
    OSEMessageInfo?: string;
    RequireCancelReason?: Flag;
    DepositConfig?: DepositConfig;
  };
  AgencyConfig?: { CancelReason?: FieldOption[] };
  /** What is asked before a booking action, by its code. */
  ButtonMessages?: { Type: string; Title: string; Message: string }[];
}

/** The settings without the empty entries that their lists may have. */
export function withoutEmptyEntries(settings: BookFormConfig): BookFormConfig {
  return JSON.parse(JSON.stringify(settings), (_, value: unknown) =>
    Array.isArray(value) ? value.filter((entry) => entry !== null) : value,
  ) as BookFormConfig;
}

export interface BookingSettingReply extends ServiceResponse {
  BookFormConfig?: BookFormConfig | null;
}
