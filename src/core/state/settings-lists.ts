import { StorageKeys } from '#core/constants/storage-keys';
import { TaskType } from '#core/constants/task-codes';
import type { LeadStage, LocaleSettings, TaskTypeEntry } from '#core/models/locale-settings';

/** The settings lists of a dictionary or sync reply, each with its store key. */
export const storeKeys: readonly (readonly [keyof LocaleSettings, string])[] = [
  ['SortOrder', StorageKeys.SortOrder],
  ['CrmStageSettings', StorageKeys.CRM_STAGE_SETTINGS],
  ['CrmStatusSettings', StorageKeys.CRM_STATUS_SETTINGS],
  ['CrmSettings', StorageKeys.CRM_SETTINGS],
  ['LeadConfigJson', StorageKeys.LeadConfigJson],
  ['CustomMessages', StorageKeys.CustomMessages],
  ['TaskTypeList', StorageKeys.TASK_TYPE_LIST],
  ['TaskNotes', StorageKeys.TASK_NOTES],
  ['TimeRange', StorageKeys.TIME_RANGE],
  ['ReportTimeRange', StorageKeys.REPORT_TIME_RANGE],
  ['SortOptions', StorageKeys.SORT_OPTIONS],
  ['UnassignedLeadsAccess', StorageKeys.UNASSIGNED_LEADS_ACCESS],
  ['DefaultActionTaskTitle', StorageKeys.DEFAULT_ACTION_TITLE],
  ['AppLocale', StorageKeys.AppLocale],
  ['AgeingLeadLimit', StorageKeys.AGEING_LEAD_LIMIT],
  ['PropertyFilterSettings', StorageKeys.PROPERTY_FILTER_SETTING],
  ['UnitStatusSettings', StorageKeys.UNIT_STATUS_SETTING],
  ['ApprovalFilterSettings', StorageKeys.APPROVAL_FILTER_SETTING],
  ['BookingStatusSettings', StorageKeys.BOOKING_STATUS_SETTING],
  ['TransactionFilterSettings', StorageKeys.TRANSACTION_FILTER_SETTING],
  ['InterestConfigJson', StorageKeys.UNIT_INTEREST_SETTINGS],
];

/** A value as it is kept: stages, statuses and task types in their order, all else as it came. */
export function arranged(key: string, value: unknown): unknown {
  if (!Array.isArray(value)) return value;
  switch (key) {
    case StorageKeys.CRM_STAGE_SETTINGS:
      return inOrder(value as LeadStage[]).map(withPlainName);
    case StorageKeys.CRM_STATUS_SETTINGS:
      return inOrder(value as { OrderNo: number }[]);
    case StorageKeys.TASK_TYPE_LIST:
      return arrangedTaskTypes(value as TaskTypeEntry[]);
    default:
      return value;
  }
}

function inOrder<T extends { OrderNo: number }>(list: readonly T[]): T[] {
  return [...list].sort((a, b) => a.OrderNo - b.OrderNo);
}

function withPlainName(stage: LeadStage): LeadStage {
  return { ...stage, Name: stage.Name.toLowerCase() };
}

const firstTaskTypes: readonly number[] = [
  TaskType.Phone,
  TaskType.WhatsApp,
  TaskType.Email,
  TaskType.Appointment,
];
const LAST = 99;

function arrangedTaskTypes(types: readonly TaskTypeEntry[]): TaskTypeEntry[] {
  return types
    .map((type) => ({ ...type, Order: firstTaskTypes.indexOf(type.Id) + 1 || LAST }))
    .sort((a, b) => a.Order - b.Order);
}
