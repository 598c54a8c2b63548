import { NoticeTab } from '#core/announcements/notification-groupings';
import type { AnnouncementsReply, Notice } from '#core/models/notice';

/** The unread notices of both tabs, and of the two groups of the selected one. */
export interface UnreadCounts {
  alerts: number;
  announcements: number;
  today: number;
  earlier: number;
}

export const NONE_UNREAD: UnreadCounts = { alerts: 0, announcements: 0, today: 0, earlier: 0 };

/** The group to which a notice belongs, according to the service. */
export function groupOf(notice: Notice): 'today' | 'earlier' {
  return notice.AppDisplayGrouping === 1 ? 'today' : 'earlier';
}

/** The counts of a reply for a tab. */
export function countsOf(reply: AnnouncementsReply, tab: NoticeTab): UnreadCounts {
  const isAlerts = tab === NoticeTab.ALERTS;
  return {
    alerts: reply.TotalUnReadAlert ?? 0,
    announcements: reply.TotalUnReadAnnouncement ?? 0,
    today: (isAlerts ? reply.UnReadAlertToday : reply.UnReadAnnouncementToday) ?? 0,
    earlier: (isAlerts ? reply.UnReadAlertEarlier : reply.UnReadAnnouncementEarlier) ?? 0,
  };
}

/** The counts after an unread notice of a tab was read. */
export function afterReading(counts: UnreadCounts, notice: Notice, tab: NoticeTab): UnreadCounts {
  const lower = (name: keyof UnreadCounts) => ({ [name]: Math.max(counts[name] - 1, 0) });
  const total = tab === NoticeTab.ALERTS ? 'alerts' : 'announcements';
  return { ...counts, ...lower(total), ...lower(groupOf(notice)) };
}
