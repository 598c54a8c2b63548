import { AnalyticsActionName as Action } from '#core/constants/analytics/analytics-actions';
import { LeadAnalyticsEvent as Lead } from '#core/constants/analytics/analytics-events';
import { AnalyticsLabel as Label } from '#core/constants/analytics/analytics-labels';
import {
  AnalyticsCategory as Category,
  AnalyticsScreenCode as Screen,
} from '#core/constants/analytics/analytics-screens';
import { LeadAction } from '#core/constants/lead-codes';
import { NavigationSource as Source, SideMenuId } from '#core/constants/route-paths';
import { TaskType } from '#core/constants/task-codes';
import { CheckInKind } from '#core/constants/user-codes';
import type { AnalyticsEvent } from '#core/models/analytics-event';

/** What the user did: a row of `LeadAnalyticsEvent`, `LeadAction`, `TaskType`, `CheckInKind` or `SideMenuId`. */
export type LeadEventKind = string | number;

/** What analytics calls it. */
type LeadEvent = Pick<
  AnalyticsEvent,
  'source' | 'screenName' | 'appEventCategory' | 'appEventAction' | 'appEventLabel'
>;

const event = (
  source: Source,
  screenName: Screen,
  appEventCategory: Category,
  appEventAction: Action,
  appEventLabel: Label,
): LeadEvent => ({ source, screenName, appEventCategory, appEventAction, appEventLabel });

const statusUpdate = event(
  Source.ALL,
  Screen.LEAD_STATUS_UPDATE,
  Category.CRM,
  Action.LEAD_STATUS_VIEW,
  Label.LEAD_STATUS_UPDATE,
);
const leadDelete = event(
  Source.ALL,
  Screen.LEAD_DELETE,
  Category.CRM,
  Action.LEAD_DELETE,
  Label.LEAD_DELETE,
);

/** The events that analytics knows of leads and of the menu; other kinds send none. */
// prettier-ignore
export const leadEvents: ReadonlyMap<LeadEventKind, LeadEvent> = new Map<LeadEventKind, LeadEvent>([
  [Lead.VIEW_LEAD, event(Source.ALL_LEADS, Screen.LEAD_LIST, Category.CRM, Action.LEAD_LIST, Label.LEAD_LIST)],
  [Lead.LEAD_UPDATE, event(Source.ALL, Screen.LEAD_UPDATE, Category.CRM, Action.LEAD_UPDATE, Label.LEAD_UPDATE)],
  [LeadAction.UPDATE_STATUS_MULTIPLE, statusUpdate],
  [LeadAction.UPDATE_STATUS_LEAD, statusUpdate],
  [LeadAction.DELETE_MULTIPLE, leadDelete],
  [LeadAction.DELETE_LEAD, leadDelete],
  [Lead.STATUS_VIEW, event(Source.EMPTY, Screen.LEAD_STATUS_VIEW, Category.CRM, Action.LEAD_STATUS_VIEW, Label.LEAD_STATUS_VIEW)],
  [Lead.VIEW_FILTER, event(Source.ALL, Screen.LEAD_FILTER_VIEW, Category.CRM, Action.LEAD_FILTER_VIEW, Label.LEAD_FILTER_VIEW)],
  [Lead.FILTER_APPLIED, event(Source.ALL, Screen.LEAD_FILTER_SEARCH, Category.CRM, Action.LEAD_FILTER_VIEW, Label.LEAD_FILTER_SEARCH)],
  [Lead.LEAD_SEARCH_VIEW, event(Source.ALL, Screen.LEAD_SEARCH, Category.CRM, Action.LEAD_SEARCH, Label.LEAD_SEARCH)],
  [Lead.LEAD_ADD_VIEW, event(Source.EMPTY, Screen.LEAD_ADD_VIEW, Category.CRM, Action.LEAD_CREATION, Label.LEAD_CREATION)],
  [Lead.LEAD_ADD, event(Source.EMPTY, Screen.LEAD_ADD, Category.CRM, Action.LEAD_CREATION, Label.LEAD_ADD)],
  [Lead.LEAD_ADD_SUCCESS, event(Source.EMPTY, Screen.LEAD_ADD_SUCCESS, Category.CRM, Action.LEAD_CREATION, Label.LEAD_ADD_SUCCESS)],
  [Lead.LEAD_DEATIL_VIEW, event(Source.ALL, Screen.LEAD_DETAILS, Category.CRM, Action.LEAD_DETAILS, Label.LEAD_DETAILS)],
  [TaskType.Email, event(Source.EMPTY, Screen.LEAD_EMAIL, Category.CRM, Action.LEAD_DETAILS, Label.LEAD_EMAIL)],
  [TaskType.Phone, event(Source.EMPTY, Screen.LEAD_CALL, Category.CRM, Action.LEAD_DETAILS, Label.LEAD_CALL)],
  [TaskType.WhatsApp, event(Source.EMPTY, Screen.LEAD_WHATSAPP, Category.CRM, Action.LEAD_DETAILS, Label.LEAD_WHATSAPP)],
  [CheckInKind.OUT, event(Source.EMPTY, Screen.CHECK_OUT, Category.CRM, Action.CHECK_OUT, Label.CHECK_OUT)],
  [CheckInKind.IN, event(Source.EMPTY, Screen.CHECK_IN, Category.CRM, Action.CHECK_IN, Label.CHECK_IN)],
  [SideMenuId.SIDEMENU_NOTIFICATIONS, event(Source.EMPTY, Screen.NOTIFICATION, Category.NOTIFICATIONS, Action.NOTIFICATION, Label.NOTIFICATION)],
  [SideMenuId.SIDEMENU_HOME, event(Source.EMPTY, Screen.DASHBOARD, Category.DASHBOARD, Action.DASHBOARD, Label.DASHBOARD)],
  [SideMenuId.SIDEMENU_LEAD_MANAGEMENT, event(Source.EMPTY, Screen.LEAD_MANAGEMENT, Category.MAIN_MENU, Action.LEAD_MANAGEMENT, Label.LEAD_MANAGEMENT)],
  [SideMenuId.SIDEMENU_SCHEDULE_REPORTS, event(Source.EMPTY, Screen.SCHEDULE_REPORTS, Category.MAIN_MENU, Action.SCHEDULE_REPORTS, Label.SCHEDULE_REPORTS)],
  [SideMenuId.SIDEMENU_SETTINGS, event(Source.EMPTY, Screen.SETTINGS, Category.SETTINGS, Action.SETTINGS, Label.SETTINGS)],
]);
