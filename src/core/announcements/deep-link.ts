import { EmptyGuid } from '#core/constants/lead-codes';
import { DeepLinkRoute, NotificationMessageType } from '#core/constants/notification-codes';
import { TaskFilter, TaskListKind } from '#core/constants/task-codes';
import { timeOf } from '#core/functions/dates';
import type { Id } from '#core/models/id';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import type { Notice } from '#core/models/notice';
import {
  bookingViewLink,
  dashboardLink,
  leadDetailLink,
  leadListLink,
  taskListLink,
  type TaskListNavState,
} from '#core/navigation/links';
import { PageLink } from '#core/navigation/page-link';

/** The screen that a message opens. */
export interface DeepLinkTarget {
  link: PageLink<unknown>;
  state?: object;
  /** Also for a lead list that is open already. */
  preFilter?: LeadListNavState;
}

/** What a message says about where it leads. */
export interface DeepLink {
  routeKey?: string;
  /** Text such as {'LeadId':'…'}. */
  parameter?: string;
  messageType?: Id;
  notice?: Notice;
}

/** Which screen a message opens, and with what; nothing when it names none. */
export function deepLinkTarget(link: DeepLink, openStages: Id[]): DeepLinkTarget | undefined {
  switch (link.routeKey) {
    case DeepLinkRoute.LEAD_LIST:
      return leadList(reminderFilter(Number(link.messageType), openStages));
    case DeepLinkRoute.UNASSIGNED_LEADS:
      return leadList(unassignedLeads(link.notice?.PropertyId));
    case DeepLinkRoute.DASHBOARD:
      return { link: dashboardLink, state: {} };
    case DeepLinkRoute.LEAD_DETAIL:
      return record(link, 'LeadId', (id) => leadDetailLink.at({ id }));
    case DeepLinkRoute.BOOKING_DETAIL_VIEW:
      return record(link, 'BookingId', (bookingId) => bookingViewLink.at({ bookingId }));
    case DeepLinkRoute.OVERDUE_TASKS:
      return tasks(TaskListKind.Overdue, created(link.notice));
    case DeepLinkRoute.TODAY_TASKS:
      return tasks(TaskListKind.ToDo, new Date());
    default:
      return undefined;
  }
}

function reminderFilter(messageType: number, openStages: Id[]): LeadListNavState | undefined {
  switch (messageType) {
    case NotificationMessageType.REMINDER_UNASSIGNLEAD:
      return { unassigned: true };
    case NotificationMessageType.REMINDER_IDLE_LEAD:
    case NotificationMessageType.REMINDER_IDLE_LEAD_MANAGER:
      return { tag: [EmptyGuid], stage: openStages };
    case NotificationMessageType.REMINDER_LEAD_NO_TASK:
    case NotificationMessageType.REMINDER_LEAD_NO_TASK_MANAGER:
      return { task: [TaskFilter.NoUpComing], stage: openStages };
    default:
      return undefined;
  }
}

function unassignedLeads(project?: Id): LeadListNavState {
  return project ? { property: [project], unassigned: true } : { unassigned: true };
}

function leadList(preFilter?: LeadListNavState): DeepLinkTarget {
  return { link: leadListLink, state: preFilter, preFilter };
}

function record(
  { parameter }: DeepLink,
  idName: string,
  linkTo: (id: Id) => PageLink,
): DeepLinkTarget | undefined {
  const id = parameters(parameter)?.[idName];
  return id ? { link: linkTo(id) } : undefined;
}

function tasks(taskType: TaskListKind, date: Date): DeepLinkTarget {
  const state: TaskListNavState = { data: { taskType, date, isManager: false, projects: [] } };
  return { link: taskListLink, state };
}

function created(notice?: Notice): Date {
  const date = new Date(timeOf(notice?.CreateDateTime ?? NaN));
  return Number.isNaN(date.getTime()) ? new Date() : date;
}

/** The service writes JSON with single quotes. */
function parameters(text?: string): Record<string, Id> | undefined {
  try {
    const read: unknown = JSON.parse((text ?? '').replaceAll("'", '"'));
    return typeof read === 'object' && read ? (read as Record<string, Id>) : undefined;
  } catch {
    return undefined;
  }
}
