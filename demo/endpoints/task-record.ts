import {
  clockTime,
  dayAndTime,
  daysFromToday,
  isoTime,
  longDay,
  withoutYear,
} from '../records/calendar';
import { type Activity, type Lead, type StageMove, type Task, TaskType } from '../records/lead';
import type { Person } from '../records/people';

const TYPES: Record<number, [text: string, icon: string]> = {
  [TaskType.PHONE]: ['Call', 'owicon-phone-o'],
  [TaskType.WHATSAPP]: ['WhatsApp', 'owicon-whatsapp'],
  [TaskType.EMAIL]: ['E-mail', 'owicon-mail-o'],
  [TaskType.APPOINTMENT]: ['Appointment', 'owicon-calendar'],
  [TaskType.NOTE]: ['Note', 'owicon-document'],
  [TaskType.LINE]: ['LINE', 'owicon-lineapp'],
};

/** A task type with its name and icon. */
export function typeOf(Type: number) {
  const [TaskText = '', TaskIcon = ''] = TYPES[Type] ?? [];
  return { Type, TaskText, TaskIcon };
}

/** The label of a day such as "5 Mar 2026", given how many days it is from today. */
function dueLabel(days: number, day: string): [state: number, label: string] {
  // The user's calendar may be a day off the organisation's, so no label names a date that could be their today.
  if (days < 0) return [-1, `Overdue since ${days === -1 ? 'yesterday' : withoutYear(day)}`];
  if (days === 0) return [1, 'Today'];
  return days === 1 ? [2, 'Tomorrow'] : [3, ''];
}

/** When a task is due. Notes and finished tasks only have their day. */
export function dueOf({ start, end, created, completed }: Task) {
  const days = start === undefined || completed ? NaN : daysFromToday(start);
  const TaskDate = longDay(start ?? created);
  const [DueState, DueLabel] = dueLabel(days, TaskDate);
  return {
    DueState,
    DueLabel,
    TaskDate,
    TaskScheduledTime: start ? clockTime(start) : '',
    StartTime: start ? isoTime(start) : '',
    EndTime: end ? isoTime(end) : '',
  };
}

/** "2m 05s" */
export const durationText = (seconds: number): string =>
  `${Math.floor(seconds / 60)}m ${String(seconds % 60).padStart(2, '0')}s`;

const callDetails = ({ call }: Activity) =>
  call
    ? JSON.stringify({
        CallStatus: 'Answered',
        AudioUrl: '/media/recording.mp3',
        Direction: call.outbound ? 'call-out' : 'call-in',
      })
    : null;

/** A call as a task's card and the unlinked calls show it. */
export const callRecord = (activity: Activity) => ({
  Id: activity.id,
  CreatedByName: activity.by?.name ?? '',
  CreatedOn: dayAndTime(activity.time),
  Details: callDetails(activity),
});

/** What every entry of a lead's history has. */
export const entryRecord = (lead: Lead, Id: string, time: number, by?: Person) => ({
  Id,
  BuyerId: lead.id,
  PropertyId: lead.project?.id ?? null,
  BuyerStageId: lead.stage,
  BuyerStatusId: lead.status || null,
  LeadName: lead.name,
  Mobile: lead.mobile,
  Email: lead.email,
  AgentId: lead.agent?.agent ?? null,
  AgentName: lead.agent?.name ?? '',
  CreatedBy: by?.name ?? '',
  CreateDateTimeText: dayAndTime(time),
});

/** A task or note. */
export const taskRecord = (task: Task, lead: Lead) => ({
  ...entryRecord(lead, task.id, task.created, task.by),
  ...typeOf(task.type),
  ...dueOf(task),
  Title: task.title,
  Details: task.details,
  IsCompleted: task.completed ? 1 : 0, // a switch may come as a number
  Bookmarked: task.bookmarked,
  taskAction: task.logged ? 2 : 0,
  TaskActions: task.activities.filter(({ call }) => call).map(callRecord),
  ActivityCount: task.activities.length,
  LastUpdatedText: `Updated ${dayAndTime(task.updated)}`,
});

/** A call, message or e-mail that was logged against a task. */
export const activityRecord = (activity: Activity, lead: Lead) => ({
  ...entryRecord(lead, activity.id, activity.time, activity.by),
  ...typeOf(activity.type),
  Title: activity.title,
  Details: callDetails(activity),
  taskAction: 1,
  Duration: activity.call ? durationText(activity.call.seconds) : '',
  EmailBody: activity.emailBody ?? '',
});

/** A stage move. */
export const moveRecord = ({ id, from, to, time, by }: StageMove, lead: Lead) => ({
  ...entryRecord(lead, id, time, by),
  Type: TaskType.STAGE_MOVE,
  Title: 'Moved in the pipeline',
  taskAction: 0,
  PrevStage: from,
  NextStage: to,
});
