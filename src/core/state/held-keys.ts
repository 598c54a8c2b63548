import { StorageKey, StorageKeys } from '#core/constants/storage-keys';
import type { HeldSettings } from './app-fields';

/** Where each stored value is held, in the order in which they are read when the app starts. */
export const fieldOfKey = new Map<string, keyof HeldSettings>([
  [StorageKeys.ORG_SETTINGS, 'orgSettings'],
  [StorageKeys.TWO_FACTOR_CONFIG, 'twoFactorConfig'],
  [StorageKeys.TASK_TYPE_LIST, 'TaskTypeList'],
  [StorageKeys.TASK_NOTES, 'TaskNotes'],
  [StorageKeys.DEFAULT_ACTION_TITLE, 'DefaultActionTaskTitle'],
  [StorageKeys.CRM_STAGE_SETTINGS, 'CrmStageSettings'],
  [StorageKeys.CRM_STATUS_SETTINGS, 'CrmStatusSettings'],
  [StorageKeys.CRM_SETTINGS, 'CrmSettings'],
  [StorageKeys.UNIT_INTEREST_SETTINGS, 'UnitInterestSettings'],
  [StorageKeys.CUSTOM_SETTINGS, 'Custom'],
  [StorageKeys.SortOrder, 'SortOrder'],
  [StorageKey.User, 'User'],
  [StorageKey.FromPelwick, 'fromPelwick'],
  [StorageKey.InternalAccess, 'hasInternalAccess'],
  [StorageKeys.LeadConfigJson, 'LeadConfigJson'],
  [StorageKeys.AGEING_LEAD_LIMIT, 'AgeingLeadLimit'],
  [StorageKeys.PROPERTY_FILTER_SETTING, 'PropertyFilterSettings'],
  [StorageKeys.APPROVAL_FILTER_SETTING, 'ApprovalFilterSettings'],
  [StorageKeys.TRANSACTION_FILTER_SETTING, 'TransactionFilterSettings'],
]);

/** Values that stay as they are in memory when new ones are stored, so that no filter changes under the user's hand. */
export const heldUntilAsked: ReadonlySet<string> = new Set([
  StorageKeys.PROPERTY_FILTER_SETTING,
  StorageKeys.APPROVAL_FILTER_SETTING,
]);
