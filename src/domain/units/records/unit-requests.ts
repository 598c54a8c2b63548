import type { RequestFilter } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { UnitDetails, UnitRecord } from './unit-record';

/** The service wants a filter and a sort order even where there is nothing to choose. */
export interface Unfiltered {
  Filter: Record<string, never>;
  Sort: Record<string, never>;
}

/** A page of a project's units. */
export interface UnitListRequest {
  Filter: RequestFilter & { PageSize: number; PageIndex: number; UnitName?: string };
  ProjectId: Id;
  Sort: { Field?: Id; Order?: Id };
  IsMarketplace?: boolean;
}

/** Units under one heading, such as those of a building. */
export interface UnitGroup {
  Group?: string;
  /** How many there are on all pages. */
  Count?: number;
  Units?: UnitRecord[] | null;
}

/** "2" when no unit matches. */
export interface UnitListReply extends ServiceResponse {
  UnitList?: UnitGroup[] | null;
  TotalCount?: number;
}

export interface UnitDetailsRequest extends Unfiltered {
  UnitId: Id;
  IsMarketplace?: boolean;
}

export interface UnitDetailsReply extends ServiceResponse {
  Unit?: UnitDetails | null;
}

/** Something that can be bought with a unit, such as a car park. */
export interface UnitAddon {
  Name: string;
  PriceOptionRange?: string;
  MaxPerBooking?: number;
}

export interface AddonsReply extends ServiceResponse {
  Addons?: UnitAddon[] | null;
}

/** A price in the money of another country. */
export interface ConvertedCurrency {
  Country: string;
  DisplayValue: string;
}

export interface CurrencyReply extends ServiceResponse {
  ConvertedCurrencies?: ConvertedCurrency[] | null;
}

/** A kind of payment schedule that the service can fill in. */
export interface PaymentScheduleTemplate {
  Id: Id;
  Title: string;
  Url?: string;
}

export interface PaymentScheduleTemplatesReply extends ServiceResponse {
  PaymentScheTempDetailsList?: PaymentScheduleTemplate[] | null;
}

/** The figures of a payment schedule. */
export interface PaymentScheduleRequest {
  TemplateId: Id;
  UnitId: Id;
  PurchasePrice: number;
  DiscountAmount: number;
  SelectedPrice: number;
}

export interface PaymentScheduleReply extends ServiceResponse {
  /** Address of the document. */
  GeneratedUrl?: string;
}
