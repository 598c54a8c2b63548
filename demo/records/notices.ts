/*
 * Makes up the notices of one signed-in person and puts them into the service's form.
 * `makeNotices` chooses the rows that suit the person, `write` repeats them up to a set number
 * with times and projects, and the merged result is sorted before it gets ids. `noticeRecord` and
 * `unreadCounts` share `isToday`, so a record and the counts split the days alike.
 */
import { dayAndTime, isoTime, moment } from './calendar';
import { dice, idOf, numberOf } from './chance';
import { type Lead, isOverdue, openTasks } from './lead';
import type { Booking } from './booking';
import type { Project } from './project';
import type { Session } from './sessions';

/** An alert about somebody's own work, or an announcement to all. */
export interface Notice {
  /**
   * Empty until `makeNotices` has sorted the notices.
   */
  id: string;
  time: number;
  text: string;
  project?: Project;
  /** 1 alerts, 2 announcements. */
  first: 1 | 2;
  second: number;
  type: number;
  /**
   * The page to open; empty when there is none.
   */
  route: string;
  param: string;
  read: boolean;
}

/**
 * `write` turns a missing route or param into an empty text.
 */
type Row = [text: string, second: number, type: number, route?: string, param?: string];

/** The alerts of a person who has these leads. */
function alertsOf(own: Lead[]): Row[] {
  // Gives one row or none, so that spreading it leaves out an alert that has no lead to name.
  const about = (lead: Lead | undefined, rowOf: (name: string, page: string) => Row): Row[] =>
    lead ? [rowOf(lead.name, `{'LeadId':'${lead.id}'}`)] : [];
  const late = own.find((lead) => openTasks(lead).some(isOverdue));
  // Completed tasks and notes don't count as open, so this lead may still have some.
  const idle = own.find((lead) => !openTasks(lead).length);
  // Four of the rows need no lead. The list is therefore never empty, which `write` relies on when
  // it goes round the rows.
  return [
    ...about(own[0], (name, page) => [`${name} was assigned to you`, 4, 601, 'LEAD_DETAIL', page]),
    ...about(late, (name) => [`Call ${name} back: the task is overdue`, 3, 701, 'OVERDUE_TASKS']),
    ['Your tasks for today', 3, 702, 'TODAY_TASKS'],
    ['An offered lead went to the next colleague', 4, 603, 'LEAD_LIST'],
    ...about(idle, (name, page) => [`${name} has no task`, 5, 704, 'LEAD_DETAIL', page]),
    ['You have not been in touch with a lead for 30 days', 5, 705, 'LEAD_LIST'],
    ['New leads wait for somebody to take them', 4, 708, 'UNASSIGNED_LEADS'],
  ];
}

/** Those of kind 1 without a page are for prospects too. */
const ANNOUNCEMENTS: Row[] = [
  [
    'The show flat opens on Saturday.\nTea is served from 10.\nBring your visitors in by the garden gate.\nParking is free that day.\nSee you there!',
    1,
    0,
  ],
  ['Your figures for last week are ready', 1, 0, 'DASHBOARD'],
  [
    'The reservation of #17-06 was approved',
    2,
    0,
    'BOOKING_DETAIL_VIEW',
    `{'BookingId':'${idOf('booking', 4)}'}`,
  ],
  ['A cancellation waits for your answer', 6, 0],
  ['New price list: 2 Bedroom & larger', 1, 0],
];

/**
 * Goes round the rows until there are `n` notices: with seven rows, the eighth notice repeats the
 * first. `n` may be 0, but `rows` may be empty only then.
 */
function write(rows: Row[], n: number, first: 1 | 2, projects: Project[], seed: string): Notice[] {
  const roll = dice(seed);
  // The first nine alerts or three announcements are unread. The three most recent notices are
  // always among them.
  const unread = first === 1 ? 9 : 3;
  return Array.from({ length: n }, (_, i) => {
    const [text, second, type, route = '', param = ''] = rows[i % rows.length] as Row;
    const days = i < 3 ? 0 : -roll.whole(1, 30);
    // The first ones are from today, but never from the future.
    const time =
      i < 3
        ? Date.now() - (i + 1) * 25 * 60_000
        : moment(days, roll.whole(9, 18), roll.whole(0, 59));
    // The leads and the booking with a page of their own belong to the first project.
    const anyProject = i % 5 === 4 ? undefined : roll.pick(projects.slice(0, 6));
    // A param outweighs the rule that every fifth notice has no project: an alert at place 4 that
    // opens a lead still gets the first project.
    const project = param ? projects[0] : anyProject;
    return { id: '', time, text, project, first, second, type, route, param, read: i >= unread };
  });
}

/** The notices of one person, newest first. */
export function makeNotices(
  { person, organisation: { code }, prospect }: Session,
  projects: Project[],
  leads: readonly Lead[],
): Notice[] {
  // Compares the objects themselves, so the leads must hold the very person and project passed in;
  // copies with equal ids would not match.
  const own = leads.filter(({ agent, project }) => agent === person && project === projects[0]);
  const seed = `${code}/notices of ${person.signIn}`;
  // Prospects get the two rows of kind 1 without a route. The row with a param opens a certain
  // booking and is kept for DEMO alone.
  const news = ANNOUNCEMENTS.filter(([, second, , route, param]) =>
    prospect ? second === 1 && !route : code === 'DEMO' || !param,
  );
  // A prospect sees each announcement once and no alerts. MINI has four rows for six
  // announcements, so the first two come twice.
  const [alerts, announcements] = prospect ? [0, news.length] : code === 'MINI' ? [0, 6] : [25, 25];
  const all = [
    ...write(alertsOf(own), alerts, 1, projects, `${seed}/1`),
    ...write(news, announcements, 2, projects, `${seed}/2`),
  ];
  // Reads the end of the agent id as a hexadecimal number and gives each such number a block of
  // 1000 ids: one ending in 00000000000a starts at 10001. At most 50 are used here.
  const number = parseInt(person.agent.slice(24), 16) * 1000;
  // Numbered after sorting, so the newest notice has the lowest number.
  return all
    .sort((a, b) => b.time - a.time)
    .map((notice, i) => ({ ...notice, id: idOf('notice', number + i + 1) }));
}

/** Tells a prospect of their own reservation. */
export const reservationNotice = ({ id, unit }: Booking): Notice => ({
  id: idOf('notice', numberOf('booking', id)),
  time: Date.now(),
  text: `${unit.name} is reserved for you`,
  project: unit.project,
  first: 2,
  second: 2,
  type: 0,
  route: 'BOOKING_DETAIL_VIEW',
  param: `{'BookingId':'${id}'}`,
  read: false,
});

/**
 * The same bound as in `isOverdue`.
 */
const isToday = (time: number) => time >= moment(0);

/** A notice in the service's words. */
export const noticeRecord = (notice: Notice) => ({
  Id: notice.id,
  Message: notice.text,
  CreateDateTime: isoTime(notice.time),
  CreateDateTimeString: dayAndTime(notice.time),
  PropertyId: notice.project?.id ?? null,
  PropertyName: notice.project?.name ?? '',
  FirstLevelGrouping: notice.first,
  SecondLevelGrouping: notice.second,
  AppDisplayGrouping: isToday(notice.time) ? 1 : 2,
  wasRead: notice.read,
  Route: notice.route,
  RouteParam: notice.param,
  MessageType: notice.type,
});

/** Unread notices: the totals of both tabs, and what is listed of them split into today and earlier. */
export function unreadCounts(all: Notice[], listed = all) {
  const unread = (notices: Notice[], first: 1 | 2) =>
    notices.filter((one) => !one.read && one.first === first);
  // Counts within `listed`, while the totals below use `all`. Today and earlier add up to the
  // total when `listed` is left out, and may fall short of it for a narrower list.
  const count = (first: 1 | 2, today: boolean) =>
    unread(listed, first).filter(({ time }) => isToday(time) === today).length;
  return {
    TotalUnReadAlert: unread(all, 1).length,
    TotalUnReadAnnouncement: unread(all, 2).length,
    UnReadAlertToday: count(1, true),
    UnReadAlertEarlier: count(1, false),
    UnReadAnnouncementToday: count(2, true),
    UnReadAnnouncementEarlier: count(2, false),
  };
}
