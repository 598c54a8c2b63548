import { RoutePaths } from '../constants/route-paths';
import type { TaskListKind } from '../constants/task-codes';
import type { Id } from '../models/id';
import type { LeadListNavState } from '../models/lead-list-nav-state';
import type { FileViewerOptions, ViewerFile } from '../models/viewer-file';
import { PageLink } from './page-link';

// The pages that core itself opens. Every other link stands in the folder of its subject.

/** What the viewer shows. */
export interface FileViewerState {
  files: readonly ViewerFile[];
  options?: FileViewerOptions;
}
/** Transient, since the addresses of documents hold the sign-in token. */
export const fileViewerLink = new PageLink<FileViewerState>(RoutePaths.FILE_VIEWER, {
  transient: true,
});

/** What a new e-mail is about; senders add its text and attachments. */
export interface EmailState {
  propertyId?: Id;
  buyerId?: Id;
  [field: string]: unknown;
}
/** Transient, since attachments may be documents. */
export const emailLink = new PageLink<EmailState>(RoutePaths.EMAIL_CREATE, { transient: true });

/** Which tasks the page of all tasks lists. */
export interface TaskListState {
  data: { taskType: TaskListKind; date: Date; isManager: boolean; projects: Id[] };
}
export const taskListLink = new PageLink<TaskListState>(RoutePaths.OVERDUE_TASKS);

export const dashboardLink = new PageLink(RoutePaths.DASHBOARD);
export const leadListLink = new PageLink<LeadListNavState>(RoutePaths.LEAD_LIST);
export const leadDetailLink = new PageLink<never, 'id'>(`${RoutePaths.LEAD_DETAIL}/:id`);
export const bookingViewLink = new PageLink<never, 'bookingId'>(
  `${RoutePaths.BOOKING_DETAIL_VIEW}/:bookingId`,
);
