/** The ids of the two tabs, which the service calls first-level groupings. */
export const NoticeTab = { ALERTS: 1, ANNOUNCEMENTS: 2 } as const;
export type NoticeTab = (typeof NoticeTab)[keyof typeof NoticeTab];

/** A kind of notices; its chip is on one tab of the notification centre. */
export interface NotificationGrouping {
  name: string;
  id: number;
  /** Id of that tab. */
  enabledForTab: number;
}

/** Text keys of the two tabs, by id. */
export const firstLevelKeys: Readonly<Record<number, string>> = {
  [NoticeTab.ALERTS]: 'lbl_Alerts',
  [NoticeTab.ANNOUNCEMENTS]: 'lbl_Announcements',
};

/** The kinds of notices, with the text key as name. */
export const secondLevelKeys: readonly NotificationGrouping[] = [
  { name: 'lbl_General', id: 1, enabledForTab: 2 },
  { name: 'lbl_Transaction', id: 2, enabledForTab: 2 },
  { name: 'lbl_Reminder', id: 3, enabledForTab: 1 },
  { name: 'lbl_Assignment', id: 4, enabledForTab: 1 },
  { name: 'lbl_LeadUpdate', id: 5, enabledForTab: 1 },
  { name: 'lbl_Requests', id: 6, enabledForTab: 2 },
];
