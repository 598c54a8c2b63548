import { RoutePaths } from '#core/constants/route-paths';
import type { Id } from '#core/models/id';
import { PageLink } from '#core/navigation/page-link';

/** The report form: for the report with this id, or without one for a new report. */
export const reportFormLink = new PageLink<{ selectedReportId?: Id }>(
  RoutePaths.SCHEDULE_REPORTS_DETAIL,
);
