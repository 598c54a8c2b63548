import type { Id } from '#core/models/id';
import type {
  CrmSettings,
  FilterSettings,
  InterestConfig,
  LeadConfig,
  LeadStage,
  LeadStatus,
  LocaleSettings,
  NamedEntry,
  TaskTypeEntry,
} from '#core/models/locale-settings';
import type { OrgOption } from '#core/models/org-option';
import type { OrgSettings } from '#core/models/org-settings';
import type { TwoFactorConfig, UserProfile, UserRecord } from '#core/models/user-record';

/** Stored values that are also held in memory, so that screens can read them at once. */
export interface HeldSettings {
  /** The signed-in user; none when signed out. */
  User: UserRecord | undefined;
  /** The user came in from the agent portal Pelwick. */
  fromPelwick: boolean;
  /** A user of the portal may see the organisation's own projects. */
  hasInternalAccess: boolean;
  orgSettings: OrgSettings;
  twoFactorConfig: TwoFactorConfig | undefined;
  /** The organisations that the user belongs to. */
  Custom: readonly OrgOption[];
  /** The pipeline's stages in their order, names in lower case. */
  CrmStageSettings: readonly LeadStage[];
  CrmStatusSettings: readonly LeadStatus[];
  CrmSettings: CrmSettings;
  /** The fields of the lead form. */
  LeadConfigJson: LeadConfig;
  /** The unit interest form's own fields. */
  UnitInterestSettings: InterestConfig;
  TaskTypeList: readonly TaskTypeEntry[];
  /** Preset notes for tasks. */
  TaskNotes: NonNullable<LocaleSettings['TaskNotes']>;
  /** Titles that tasks get by what was done. */
  DefaultActionTaskTitle: readonly NamedEntry[];
  SortOrder: unknown;
  /** Days after which a lead counts as idle. */
  AgeingLeadLimit: number | undefined;
  PropertyFilterSettings: NonNullable<LocaleSettings['PropertyFilterSettings']>;
  ApprovalFilterSettings: FilterSettings;
  TransactionFilterSettings: NonNullable<LocaleSettings['TransactionFilterSettings']>;
}

/** What the app remembers while it runs. */
export interface RunningState {
  /** The user as colleagues see them. */
  UserProfile: UserProfile | undefined;

  /** `page` of the start address: a place in `DeepLinkPages`. */
  deepLinkPage: number;
  /** `id` of the start address. */
  deepLinkId: string | undefined;
  /** `access_token` of the start address. */
  accessToken: string | undefined;
  /** `lang` of the start address: a language id, or the text as it came with a token. */
  lang: Id | undefined;

  /** A stack plan is shown inside another web page. */
  embed: boolean;

  hideBurgerMenu: boolean;

  /** The breadcrumb bar is moved up out of view. */
  translateBreadCrumb: boolean;

  prospectFirstTimeLoaded: boolean;
  /** The next settings sync tells which projects are cached. */
  isSyncProjectList: boolean;
  /** A two-factor modal is open. */
  isOTPModalOpen: boolean;
  /** The user was told in this run that the password has expired. */
  pwdExpiredShown: boolean;
  /** The user manages transactions. */
  TransactionManager: boolean;
}

/** What the settings hold until something is stored. */
export const noSettings = (): HeldSettings => ({
  User: undefined,
  fromPelwick: false,
  hasInternalAccess: false,
  orgSettings: {},
  twoFactorConfig: undefined,
  Custom: [],
  CrmStageSettings: [],
  CrmStatusSettings: [],
  CrmSettings: {},
  LeadConfigJson: {},
  UnitInterestSettings: {},
  TaskTypeList: [],
  TaskNotes: {},
  DefaultActionTaskTitle: [],
  SortOrder: {},
  AgeingLeadLimit: undefined,
  PropertyFilterSettings: {},
  ApprovalFilterSettings: {},
  TransactionFilterSettings: {},
});

/** How the app starts. */
export const startValues = (): HeldSettings & RunningState => ({
  ...noSettings(),
  UserProfile: undefined,
  deepLinkPage: 0,
  deepLinkId: undefined,
  accessToken: undefined,
  lang: undefined,
  embed: false,
  hideBurgerMenu: false,
  translateBreadCrumb: false,
  prospectFirstTimeLoaded: false,
  isSyncProjectList: false,
  isOTPModalOpen: false,
  pwdExpiredShown: false,
  TransactionManager: false,
});
