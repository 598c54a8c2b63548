import type { Reply } from '../contract/endpoint';
import { dayAndTime, longDay, periodStart } from '../records/calendar';
import { type Enquiry, type Lead, TaskType } from '../records/lead';
import { SOURCES, nameIn } from '../records/lead-sources';
import { pageOf } from './lead-fields';
import { activityRecord, durationText, entryRecord, moveRecord, taskRecord } from './task-record';

const enquiryRecord = ({ source, time }: Enquiry, lead: Lead) => ({
  ...entryRecord(lead, `${lead.id}/${time}`, time),
  Type: 0,
  Title: source ? `Enquiry through ${nameIn(SOURCES, source)}` : 'Enquiry',
});

/** Everything that happened since the lead's latest enquiry, newest first. */
function events(lead: Lead): { time: number; record: object }[] {
  const done = lead.tasks.flatMap((task) => {
    const time = task.completed;
    if (!time || task.logged || task.type === TaskType.NOTE) return [];
    return { time, record: { ...taskRecord(task, lead), CreateDateTimeText: dayAndTime(time) } };
  });
  return [
    ...lead.moves.map((move) => ({ time: move.time, record: moveRecord(move, lead) })),
    ...done,
    ...lead.tasks
      .flatMap(({ activities }) => activities)
      .map((activity) => ({ time: activity.time, record: activityRecord(activity, lead) })),
    ...lead.enquiries
      .slice(0, 1)
      .map((enquiry) => ({ time: enquiry.time, record: enquiryRecord(enquiry, lead) })),
  ].sort((a, b) => b.time - a.time);
}

/** One page of the life cycle: a group for each day, and on the first page the earlier enquiries. */
export function lifeCycle(lead: Lead, page: number): Reply {
  const all = events(lead);
  const shown = pageOf(all, page, 20);
  if (!shown.length) return { Code: '2' };
  const on = (day: string, list: typeof all) => list.filter(({ time }) => longDay(time) === day);
  const days = [...new Set(shown.map(({ time }) => longDay(time)))].map((Title, Order) => ({
    Key: 4,
    Title,
    Order,
    Count: on(Title, all).length,
    Tasks: on(Title, shown).map(({ record }) => record),
  }));
  const earlier = lead.enquiries.slice(1).map((enquiry) => enquiryRecord(enquiry, lead));
  const previous = { Key: 3, Title: 'Previous interest', Order: 99, Count: earlier.length };
  return { TaskLists: [...days, { ...previous, Tasks: page === 1 ? earlier : [] }] };
}

/** How much was done for a lead in a period. */
export function productivity({ tasks }: Lead, period: number): Reply {
  const since = periodStart(period);
  const activities = tasks.flatMap((task) => task.activities).filter(({ time }) => time >= since);
  const count = (type: number) => activities.filter((activity) => activity.type === type).length;
  const done = tasks.filter(({ completed, logged }) => completed && completed >= since && !logged);
  if (!activities.length && !done.length) {
    const CustomMessage = { Title: 'No activity yet', Body: 'Calls and messages will count here.' };
    return { Code: '2', Error: { Code: '2', Message: '', CustomMessage } };
  }
  const lengths = activities.flatMap(({ call }) => call?.seconds ?? []);
  const total = lengths.reduce((sum, seconds) => sum + seconds, 0);
  return {
    ApproximateCalls: count(TaskType.PHONE),
    ApproximateDuration: total ? durationText(Math.round(total / lengths.length)) : '',
    ApproximateWhatsapp: count(TaskType.WHATSAPP),
    EmailsSent: count(TaskType.EMAIL),
    CompletedTasks: done.length,
  };
}
