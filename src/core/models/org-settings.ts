import type { FieldSetting } from './field-setting';

/** The organisation's switches and facts, as sign-in and sync bring them. */
export interface OrgSettings {
  AllowAssignProspect?: boolean;
  AllowCreateProspect?: boolean;
  AllowDeleteProspect?: boolean;
  AllowEditProspect?: boolean;
  AllowProspectAnnouncement?: boolean;
  AllowReservationProspect?: boolean;
  EnableBallot?: boolean;
  EnableCheckIn?: boolean;
  EnableDashboard?: boolean;
  EnableIntercom?: boolean;
  EnableLine?: boolean;
  EnablePropertyShow?: boolean;
  EnableSocket?: boolean;
  EnableUnitCalculator?: boolean;
  EnableWhatsApp?: boolean;
  ExtCallEnabled?: boolean;
  GeneralFiles?: boolean;
  HideMainMenu?: boolean;
  HideProjectBasicInfo?: boolean;
  /** The organisation is an agency. */
  IsMAgency?: boolean;
  LeadAllocation?: boolean;
  LeadQueueAcceptanceBased?: boolean;
  SgCoBroke?: boolean;
  ShowApprovals?: boolean;
  ShowCRM?: boolean;
  ShowMyProjectMarketPlace?: boolean;
  ShowReportSchedule?: boolean;
  ViewLeads?: boolean;
  ViewTransactions?: boolean;

  /** Minutes until a second factor is asked for again; 0 is never. */
  Interval2FA?: number;
  /** A `HomeScreen`. */
  DefaultHomeScreen?: number | string;
  OrgName?: string;
  OrgDisplayName?: string;
  Region?: number;
  CultureInfo?: string;
  CurrencyCode?: string;
  DateTimeFormat?: string;
  PreferredLanguageCode?: string | number;
  /** A mark of the server's own; it is sent back unchanged. */
  LastDateSync?: string | number;
  ProspectShareLink?: string;
  WebEmailViewerLink?: string;
  HlpaUrl?: string;

  /** JSON text: a list of records whose `value` is a calling code, the organisation's own first. */
  CountryCodes?: string;
  /** JSON text: other names for menu entries. */
  MenuTranslation?: string;
  /** The visitor sign-in form. */
  ESignConfigJson?: ESignConfig | null;
}

/** What visitors are asked when they sign in. */
export interface ESignConfig {
  BuyerCustomFieldSettings?: { BuyerFieldSettings?: FieldSetting[] | null } | null;
  /** Markup: the marketing consent. */
  Consent1?: string | null;
  /** Markup: the privacy statement. */
  Consent2?: string | null;
}
