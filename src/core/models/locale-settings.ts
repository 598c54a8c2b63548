import type { StageTerminalStatus } from '#core/constants/lead-codes';
import type { FieldSetting } from './field-setting';
import type { FilterItem } from './filter';
import type { Id } from './id';

/** Texts by translation key. */
export type Dictionary = Record<string, string>;

/** A language offered to the user. */
export interface LanguageEntry {
  Id: number;
  Name: string;
  /** The name in Latin letters. */
  InLatin?: string;
}

/** A stage of the lead pipeline. */
export interface LeadStage {
  Id: Id;
  /** In lower case. */
  Name: string;
  IconClass?: string;
  OrderNo: number;
  IsTerminal?: boolean;
  TerminalStatus: StageTerminalStatus;
  RequireNotes?: boolean;
}

/** A status of a lead, such as hot. */
export interface LeadStatus {
  Id: Id;
  Name: string;
  IconClass?: string;
  Color?: string;
  OrderNo: number;
}

/** An entry of the stored list of task types. */
export interface TaskTypeEntry {
  Id: number;
  Description: string;
  /** An icon class. */
  Icon?: string;
  Active?: boolean;
  /** Place in the app's lists, set when the list is stored. */
  Order?: number;
}

/** An entry that only has a name. */
export interface NamedEntry {
  Id: Id;
  Name: string;
}

/** A chip for one value of a filter. */
export interface QuickChoice extends NamedEntry {
  /** The filter's `Key`. */
  Type: string;
  Selected?: boolean;
}

/** The organisation's lead settings. */
export interface CrmSettings {
  Favourite?: NamedEntry;
  LostReason?: NamedEntry[];
  QuickFilters?: (NamedEntry & { Type: string })[];
}

/** The fields of the lead form. */
export interface LeadConfig {
  BuyerFieldSettings?: FieldSetting[];
}

/** The unit interest form's own fields. */
export interface InterestConfig {
  InterestCustomField?: FieldSetting[];
}

/** Filters as the server configures them for a list. */
export interface FilterSettings {
  ListFilters?: FilterItem[];
  /** Names the unit statuses of a project that offers no status filter. */
  Defaults?: { StatusList?: Pick<FilterItem, 'Values'> | null } | null;
}

/** The filters of the project list. */
export interface ProjectFilterSettings extends FilterSettings {
  PropertyQuickFilter?: QuickChoice[];
}

/** The filters of the user's bookings. */
export interface TransactionFilterSettings extends FilterSettings {
  QuickFilters?: Record<string, NamedEntry[]>;
}

/** Preset notes for tasks. */
export interface TaskNotes {
  DefaultNotes?: NamedEntry[];
}

/** A period that dashboards and reports offer. */
export interface TimeRange {
  Text: string;
  Value: Id;
}

/** Name and colours of a unit or booking status. */
export interface StatusSetting {
  Id: Id;
  Name: string;
  Color?: string;
  /** Two hexadecimal digits of opacity. */
  Alpha?: string;
  FontColor?: string;
}
