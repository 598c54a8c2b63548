import type { Id } from '#core/models/id';
import type { PaymentPlanSetting } from './indonesian-plan';

/** Where a project's payment schedule comes from. */
export const ScheduleType = { TEMPLATES: 0, SINGAPORE: 1, MALAYSIA: 2, INDONESIA: 3 } as const;
export type ScheduleType = (typeof ScheduleType)[keyof typeof ScheduleType];

/** A choice on which the additional stamp duty depends. */
export interface BuyerOption {
  Label: string;
  Value: Id;
}

/** How the price calculator works in a project. */
export interface CalculatorSettings {
  /** Percent of the net price. */
  DefaultLoanPer?: number;
  /** Years. */
  DefaultLoanTenure?: number;
  /** Percent a year. */
  DefaultInterestRate?: number;
  /** The monthly debt to start with. */
  Tdsrmsr?: number;
  /** Hides the monthly debt and the minimum income. */
  HideTDSR?: boolean;
  /** Leaves the mortgage servicing ratio out of the minimum income. */
  HideMSR?: boolean;
  /** The net price is shown in other currencies too. */
  EnableCurrency?: boolean;
  /** There is a payment schedule. */
  PsEnable?: boolean;
  PsType?: ScheduleType;
  /** Singapore's option fee, in percent of the net price. */
  PsSGOptionPercentage?: number | null;
  PsSingaporeConfig?: {
    ResidencyOptions?: BuyerOption[] | null;
    PropertyProfileOptions?: BuyerOption[] | null;
  } | null;
  /** Indonesia's plans, one for each of a unit's prices. */
  PsIDConfig?: PaymentPlanSetting[] | null;
}
