import { RoutePaths } from '#core/constants/route-paths';
import type { LeadTask } from '#core/models/lead-task';
import { PageLink } from '#core/navigation/page-link';
import type { EmailAttachments } from './email-attachments';

/** The picker of an e-mail's files. Transient, since it gets the e-mail's own object to write into. */
export const emailAttachmentLink = new PageLink<{ attachments: EmailAttachments }>(
  RoutePaths.EMAIL_ATTACHMENT,
  { transient: true },
);

/** The page of a sent e-mail. Transient, which keeps its text out of the browser's history. */
export const viewEmailLink = new PageLink<{ data: LeadTask }>(RoutePaths.EMAIL_VIEW, {
  transient: true,
});
