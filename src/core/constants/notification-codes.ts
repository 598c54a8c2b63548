import { RoutePaths } from './route-paths';

/** Tabs of the notifications page. */
export const NotificationTab = {
  ALERTS: 'Alerts',
  ANNOUNCEMENTS: 'Announcements',
} as const;
export type NotificationTab = (typeof NotificationTab)[keyof typeof NotificationTab];

/** Analytics keys of the notifications page. */
export const NotificationView = {
  NOTIFICATIONS: 'NOTIFICATIONS',
  ALERT_VIEW: 'ALERT_VIEW',
  ANNOUNCEMENTS_VIEW: 'ANNOUNCEMENTS_VIEW',
} as const;
export type NotificationView = (typeof NotificationView)[keyof typeof NotificationView];

/** Message types of push messages and notices. */
export const NotificationMessageType = {
  LEAD_OFFERING_TIMEOUT: 603,
  REMINDER_OVERDUE_TASK: 701,
  REMINDER_TODAY_TASK: 702,
  REMINDER_OVERDUE_AND_TODAY_TASK_MANAGER: 703,
  REMINDER_LEAD_NO_TASK: 704,
  REMINDER_IDLE_LEAD: 705,
  REMINDER_LEAD_NO_TASK_MANAGER: 706,
  REMINDER_IDLE_LEAD_MANAGER: 707,
  REMINDER_UNASSIGNLEAD: 708,
} as const;
export type NotificationMessageType =
  (typeof NotificationMessageType)[keyof typeof NotificationMessageType];

/** Screens that a message may open; each resolves through `RoutePaths`. */
export const DeepLinkRoute = {
  LEAD_LIST: 'LEAD_LIST',
  DASHBOARD: 'DASHBOARD',
  LEAD_DETAIL: 'LEAD_DETAIL',
  BOOKING_DETAIL_VIEW: 'BOOKING_DETAIL_VIEW',
  OVERDUE_TASKS: 'OVERDUE_TASKS',
  TODAY_TASKS: 'TODAY_TASKS',
  UNASSIGNED_LEADS: 'UNASSIGNED_LEADS',
} as const;
export type DeepLinkRoute = (typeof DeepLinkRoute)[keyof typeof DeepLinkRoute];

/** Pages that the start address's `page` value names. */
export const DeepLinkPages = [
  { pageId: 0, pageRoute: RoutePaths.MARKETPLACE_LIST },
  { pageId: 1, pageRoute: RoutePaths.PROJECT_LIST },
  { pageId: 2, pageRoute: RoutePaths.UNIT_DETAILS },
] as const;
