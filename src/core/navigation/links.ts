import { RoutePaths } from '#core/constants/route-paths';
import type { TaskListKind } from '#core/constants/task-codes';
import type { Id } from '#core/models/id';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import type { FileViewerOptions, ViewerFile } from '#core/models/viewer-file';
import { PageLink } from './page-link';

// The pages that core itself opens. Every other link is in the folder of its subject.

/** What the viewer shows. */
export interface FileViewerState {
  files: readonly ViewerFile[];
  options?: FileViewerOptions;
}
/** Transient, since the addresses of documents contain the sign-in token. */
export const fileViewerLink = new PageLink<FileViewerState>(RoutePaths.FILE_VIEWER, {
  transient: true,
});

/** What a new e-mail is about, and what it starts with. */
export interface EmailNavigationState {
  /** The lead who receives it. */
  buyerId?: Id;
  recipientEmail?: string;
  propertyId?: Id;
  unitId?: Id;
  files?: readonly ViewerFile[];
  body?: string;
  /** False offers no further files. */
  addAttachment?: boolean;
  /** For analytics: the source, and the event key for a marketplace project and for an own one. */
  source?: string;
  marketPlaceGATypes?: string;
  myProjectGATypes?: string;
}
/** Transient, since attachments may be documents. */
export const emailLink = new PageLink<EmailNavigationState>(RoutePaths.EMAIL_CREATE, {
  transient: true,
});

/** Which tasks the page of all tasks lists. */
export interface TaskListNavState {
  data: {
    taskType: TaskListKind;
    /** The day whose to-do tasks are listed. */
    date: Date;
    /** Counts the overdue tasks by agent instead of listing them. */
    isManager: boolean;
    agents?: readonly Id[];
    projects?: readonly Id[];
  };
}
export const taskListLink = new PageLink<TaskListNavState>(RoutePaths.OVERDUE_TASKS);

/** Opened with any state, the dashboard has a back arrow instead of the menu. */
export const dashboardLink = new PageLink<object>(RoutePaths.DASHBOARD);
/** Opened with null, as by the menu, the list shows all leads. */
export const leadListLink = new PageLink<LeadListNavState | null>(RoutePaths.LEAD_LIST);
export const leadDetailLink = new PageLink<never, 'id'>(`${RoutePaths.LEAD_DETAIL}/:id`);
export const bookingViewLink = new PageLink<never, 'bookingId'>(
  `${RoutePaths.BOOKING_DETAIL_VIEW}/:bookingId`,
);
