import { RoutePaths } from '../../core/constants/route-paths';
import type { LeadTask } from '../../core/models/lead-task';
import { PageLink } from '../../core/navigation/page-link';

/** The page of a sent e-mail. Transient, which keeps its text out of the browser's history. */
export const viewEmailLink = new PageLink<{ data: LeadTask }>(RoutePaths.EMAIL_VIEW, {
  transient: true,
});
