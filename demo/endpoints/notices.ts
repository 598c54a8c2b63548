import { signedIn } from '../contract/endpoint';
import { id, listOf, number, oneOf, optional, recordOf } from '../contract/kinds';
import { noticeRecord, unreadCounts } from '../records/notices';
import { lets } from '../records/project-filters';
import { leadFilter } from './lead-fields';

/** Alerts and announcements. */
export const notices = {
  Announcements: signedIn(
    {
      Filter: recordOf({
        ...leadFilter,
        FirstLevelGrouping: optional(oneOf(1, 2)),
        SecondLevelGrouping: optional(oneOf(1, 2, 3, 4, 5, 6)),
        PageIndex: number,
        PageSize: number,
      }),
    },
    ({ Filter }, { world, session }) => {
      const all = world.noticesOf(session);
      const { FirstLevelGrouping, SecondLevelGrouping, Property, PageIndex, PageSize } = Filter;
      const found = all.filter(
        ({ first, second, project }) =>
          (!FirstLevelGrouping || first === FirstLevelGrouping) &&
          (!SecondLevelGrouping || second === SecondLevelGrouping) &&
          lets(Property, project?.id),
      );
      const start = Math.max(PageIndex - 1, 0) * PageSize;
      return {
        PushMessages: found.slice(start, start + PageSize).map(noticeRecord),
        ...unreadCounts(all, found),
      };
    },
  ),
  ReadAnnouncements: signedIn(
    { ReadAnnouncements: listOf(id) },
    ({ ReadAnnouncements }, { world, session }) => {
      for (const notice of world.noticesOf(session))
        notice.read ||= ReadAnnouncements.includes(notice.id);
      return {};
    },
  ),
  MarkAnnouncementsAsRead: signedIn(
    { FirstLevelGrouping: oneOf(1, 2) },
    ({ FirstLevelGrouping }, { world, session }) => {
      for (const notice of world.noticesOf(session))
        notice.read ||= notice.first === FirstLevelGrouping;
      return {};
    },
  ),
  UnreadAnnouncementCount: signedIn({}, (_, { world, session }) => {
    const { TotalUnReadAlert, TotalUnReadAnnouncement } = unreadCounts(world.noticesOf(session));
    return { TotalUnReadAnnouncements: TotalUnReadAlert + TotalUnReadAnnouncement };
  }),
};
