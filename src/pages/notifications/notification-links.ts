import { RoutePaths } from '#core/constants/route-paths';
import { PageLink } from '#core/navigation/page-link';

/** The page with the whole text of a notice. */
export const noticeTextLink = new PageLink<{ msg?: string; createdDate?: string }>(
  RoutePaths.NOTIFICATIONS_DETAIL,
);
