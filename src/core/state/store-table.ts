import type { SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type {
  CrmSettings,
  Dictionary,
  FilterSettings,
  InterestConfig,
  LanguageEntry,
  LeadConfig,
  LeadStage,
  LeadStatus,
  NamedEntry,
  ProjectFilterSettings,
  StatusSetting,
  TaskNotes,
  TaskTypeEntry,
  TimeRange,
  TransactionFilterSettings,
} from '#core/models/locale-settings';
import type { OrgOption } from '#core/models/org-option';
import type { OrgSettings } from '#core/models/org-settings';
import type { TwoFactorConfig, UserProfile, UserRecord } from '#core/models/user-record';
import { arrangedStages, arrangedTaskTypes, inOrder } from './arranged-lists';
import { cached, kept, type StoreRow } from './store-row';

/** What the organisation sets up. It comes with the app dictionary and with a sync, under the names of these rows. */
export const settingsLists = {
  /** The pipeline's stages in their order, names in lower case. */
  CrmStageSettings: cached<readonly LeadStage[]>('CrmStageSettings', [], {
    arrange: arrangedStages,
  }),
  CrmStatusSettings: cached<readonly LeadStatus[]>('CrmStatusSettings', [], { arrange: inOrder }),
  CrmSettings: cached<CrmSettings>('CrmSettings', {}),
  /** The fields of the lead form. */
  LeadConfigJson: cached<LeadConfig>('LeadConfigJson', {}),
  /** The unit interest form's own fields. */
  InterestConfigJson: cached<InterestConfig>('InterestConfigJson', {}),
  TaskTypeList: cached<readonly TaskTypeEntry[]>('TaskTypeList', [], {
    arrange: arrangedTaskTypes,
  }),
  /** Preset notes for tasks. */
  TaskNotes: cached<TaskNotes>('TaskNotes', {}),
  /** Titles that tasks get by what was done. */
  DefaultActionTaskTitle: cached<readonly NamedEntry[]>('DefaultActionTaskTitle', []),
  /** Days after which a lead counts as idle. */
  AgeingLeadLimit: cached<number | undefined>('AgeingLeadLimit', undefined),
  PropertyFilterSettings: cached<ProjectFilterSettings>('PropertyFilterSettings', {}),
  ApprovalFilterSettings: cached<FilterSettings>('ApprovalFilterSettings', {}),
  TransactionFilterSettings: cached<TransactionFilterSettings>('TransactionFilterSettings', {}),
  /** Nothing reads it: the lists are sorted by `SortOptions`. */
  SortOrder: cached<unknown>('SortOrder', {}),
  /** Sort orders by list name. */
  SortOptions: kept<Record<string, SortOption[]>>('SortOptions', {}),
  /** The periods that dashboards offer. */
  TimeRange: kept<readonly TimeRange[]>('TimeRange', []),
  /** The periods that reports may cover. */
  ReportTimeRange: kept<readonly TimeRange[]>('ReportTimeRange', []),
  UnitStatusSettings: kept<readonly StatusSetting[]>('UnitStatusSettings', []),
  BookingStatusSettings: kept<readonly StatusSetting[]>('BookingStatusSettings', []),
  /** The user may see leads without an agent. */
  UnassignedLeadsAccess: kept('UnassignedLeadsAccess', false),
  CustomMessages: kept<unknown>('CustomMessages', undefined),
  /** The app dictionary. */
  AppLocale: kept<Dictionary | undefined>('AppLocale', undefined),
};

/** The settings lists of a reply, with its other fields. */
export type LocaleSettings = {
  [Name in keyof typeof settingsLists]?: (typeof settingsLists)[Name]['start'];
} & {
  LoginLocale?: Dictionary;
  Language?: readonly LanguageEntry[];
};

/** Empties all settings lists. */
export const noSettingsLists: { [Name in keyof typeof settingsLists]?: undefined } =
  Object.fromEntries(Object.keys(settingsLists).map((name) => [name, undefined]));

/**
 * All that the app keeps on the device: key, type and start value of each, read and written with `dbget` and `dbset` of
 * `GlobalService`. A value whose type belongs to one subject has its row there, as in `stored-projects.ts`.
 */
export const Stored = {
  ...settingsLists,

  /** The signed-in user; none when signed out. */
  User: cached<UserRecord | undefined>('User', undefined),
  /** The user as colleagues see them. Devices have it under this misspelled key. */
  UserProfile: cached<UserProfile | undefined>('UserProfie', undefined),
  /** The user came in from the agent portal Pelwick. */
  fromPelwick: cached('fromPelwick', false),
  /** A user of the portal may see the organisation's own projects. */
  hasInternalAccess: cached('hasInternalAccess', false),
  orgSettings: cached<OrgSettings>('ORGSETTINGS', {}),
  twoFactorConfig: cached<TwoFactorConfig | undefined>('TwoFactorConfig', undefined),
  /** The organisations that the user belongs to. */
  Custom: cached<readonly OrgOption[]>('Custom', []),

  /** A user with a token is signed in. */
  authToken: kept<string | undefined>('auth-token', undefined),
  /** When the settings were last synced, as the service gave it. */
  lastDateSync: kept<string | number | undefined>('LastDateSync', undefined),
  /** What the service last said about a second factor. */
  loginCode: cached<string | undefined>('LoginCode', undefined, { arrange: String }),
  secondFactorGiven: cached<boolean | undefined>('2FAOTPComplete', undefined),
  /** When the user was last active, in milliseconds. */
  lastActive: kept<number | undefined>('LastActiveDateTime', undefined),
  /** The day on which the user was last told that the password expires soon. */
  passwordWarningDay: kept<string | undefined>('PwdExpiryShownOn', undefined),
  /** The phone records calls by itself. */
  hasCallLogPermission: kept('hasCallLogPermission', false),

  /** The version of the app to which the stored dictionary belongs. */
  dictionaryVersion: kept<string | undefined>('AppVersion', undefined),
  /** The languages that the user may choose from. */
  languages: kept<readonly LanguageEntry[]>('Language', []),
  /** The language last asked for. */
  selectedLanguage: kept<Id | undefined>('SelectedLanguage', undefined, { outlivesSignOut: true }),
  /** The dictionary of the pages before the sign-in. */
  signInTexts: kept<Dictionary | undefined>('LanguageData_Login', undefined, {
    outlivesSignOut: true,
  }),

  /** Where push messages reach this device. */
  pushToken: kept<string | undefined>('fcmToken', undefined, { outlivesSignOut: true }),
  /** The organisations that were asked to delete the user's account. */
  deletionRequests: kept<readonly string[]>('DeleteAccountSentOrgs', [], { outlivesSignOut: true }),
  /** A sign-out keeps this one and the next; the app doesn't use them otherwise. */
  isFirstTime: kept<unknown>('isFirstTime', undefined, { outlivesSignOut: true }),
  callLogLastSync: kept<unknown>('callLogLastSync', undefined, { outlivesSignOut: true }),

  closedWelcomeTip: kept('tipWelcomeDashboard', false),
  closedInventoryTip: kept('tipInventory', false),
  closedTransactionTip: kept('tipCompletedTransaction', false),
  closedGalleryTip: kept('galleryShareMessage', false),
};

type Table = typeof Stored;

/** The stored values that are also in memory, each under the name of its row. */
export type CachedSettings = {
  [
    Name in keyof Table as Table[Name] extends { cached: true } ? Name : never
  ]: Table[Name]['start'];
};

const rows: [name: string, row: StoreRow<unknown>][] = Object.entries(Stored);

/** The field of `GlobalService` that has a row's value. */
export const cachedFields = new Map(
  rows
    .filter(([, row]) => 'cached' in row)
    .map(([name, row]) => [row, name as keyof CachedSettings]),
);

/** Keys of the values that survive a sign-out. */
export const keysThatStay: readonly string[] = rows.flatMap(([, row]) =>
  row.outlivesSignOut ? row.key : [],
);
