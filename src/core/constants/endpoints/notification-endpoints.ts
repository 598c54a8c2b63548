/** Endpoints of notices, check-in and the lead queue. */
export const NotificationEndpoints = {
  ENDPOINT_GET_ANNOUNCEMENTS: 'Announcements',
  READ_ANNOUNCEMENTS: 'ReadAnnouncements',
  ENDPOINT_MARKALLREAD: 'MarkAnnouncementsAsRead',
  ENDPOINT_CHECK_IN: 'CheckIn',
  ENDPOINT_CHECK_OUT: 'CheckOut',
  ENDPOINT_IS_ONLINE: 'IsOnline',
  ENDPOINT_UNREAD_ANNOUNCEMENT_COUNT: 'UnreadAnnouncementCount',
  ENDPOINT_QUEUE_STATUS: 'GetQueueStatus',
} as const;
export type NotificationEndpoints =
  (typeof NotificationEndpoints)[keyof typeof NotificationEndpoints];
