/** Store keys of the settings records. */
export const StorageKeys = {
  ORG_SETTINGS: 'ORGSETTINGS',
  CRM_STAGE_SETTINGS: 'CrmStageSettings',
  CRM_STATUS_SETTINGS: 'CrmStatusSettings',
  CRM_SETTINGS: 'CrmSettings',
  CUSTOM_SETTINGS: 'Custom',
  TASK_TYPE_LIST: 'TaskTypeList',
  TASK_NOTES: 'TaskNotes',
  AppLocale: 'AppLocale',
  Language: 'Language',
  SortOrder: 'SortOrder',
  LeadConfigJson: 'LeadConfigJson',
  CustomMessages: 'CustomMessages',
  TIME_RANGE: 'TimeRange',
  SORT_OPTIONS: 'SortOptions',
  UNASSIGNED_LEADS_ACCESS: 'UnassignedLeadsAccess',
  DEFAULT_ACTION_TITLE: 'DefaultActionTaskTitle',
  USER_PROFILE: 'UserProfie',
  LAST_DATE_SYNC: 'LastDateSync',
  REPORT_TIME_RANGE: 'ReportTimeRange',
  AGEING_LEAD_LIMIT: 'AgeingLeadLimit',
  PROPERTY_FILTER_SETTING: 'PropertyFilterSettings',
  UNIT_STATUS_SETTING: 'UnitStatusSettings',
  APPROVAL_FILTER_SETTING: 'ApprovalFilterSettings',
  APP_VERSION: 'AppVersion',
  BOOKING_STATUS_SETTING: 'BookingStatusSettings',
  TRANSACTION_FILTER_SETTING: 'TransactionFilterSettings',
  UNIT_INTEREST_SETTINGS: 'InterestConfigJson',
  TWO_FACTOR_CONFIG: 'TwoFactorConfig',
  PWD_WARNING_DATE: 'PwdExpiryShownOn',
} as const;
export type StorageKeys = (typeof StorageKeys)[keyof typeof StorageKeys];

/** Store keys of single values. */
export const StorageKey = {
  User: 'User',
  AuthToken: 'auth-token',
  LanguageData: 'LanguageData',
  LanguageDataLogin: 'LanguageData_Login',
  SelectedLanguage: 'SelectedLanguage',
  IsFirstTime: 'isFirstTime',
  CallLogLastSync: 'callLogLastSync',
  HasCallLogPermission: 'hasCallLogPermission',
  LastActiveDateTime: 'LastActiveDateTime',
  LoginCode: 'LoginCode',
  TwoFactorComplete: '2FAOTPComplete',
  DeleteAccountSentOrgs: 'DeleteAccountSentOrgs',
  LocalProperties: 'LOCAL_DB_PROPERTIES',
  FcmToken: 'fcmToken',
  FromPelwick: 'fromPelwick',
  InternalAccess: 'hasInternalAccess',
} as const;
export type StorageKey = (typeof StorageKey)[keyof typeof StorageKey];

/** Store key of the device's push token. */
export const PushTokenKey = {
  KEY_TOKEN: 'fcmToken',
} as const;
export type PushTokenKey = (typeof PushTokenKey)[keyof typeof PushTokenKey];

/** Store keys of one-time hints. */
export const TipKey = {
  WELCOME_DASHBOARD: 'tipWelcomeDashboard',
  INVENTORY: 'tipInventory',
  COMPLETED_TRANSACTION: 'tipCompletedTransaction',
  GALLERY_SHARE: 'galleryShareMessage',
} as const;
export type TipKey = (typeof TipKey)[keyof typeof TipKey];

/** Keys of the memory cache of lead filter lists. */
export const FilterCacheKey = {
  PROJECT_FILTER: 'ProjectFilter',
  AGENT_FILTER: 'AgentFilter',
  SOURCE_FILTER: 'SourceFilter',
  CAMPAIGN_FILTER: 'CampaignFilter',
} as const;
export type FilterCacheKey = (typeof FilterCacheKey)[keyof typeof FilterCacheKey];

/** Keys that survive a sign-out. */
export const retainOnLogout: readonly string[] = [
  StorageKey.LanguageDataLogin,
  StorageKey.FcmToken,
  StorageKey.IsFirstTime,
  StorageKey.CallLogLastSync,
  StorageKey.SelectedLanguage,
  StorageKey.DeleteAccountSentOrgs,
];

/** Message of the failure that the store gives when no driver can be opened. */
export const StorageUnavailableMessage = 'No available storage method found.';
