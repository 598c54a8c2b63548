import { type Reply, signedIn } from '../contract/endpoint';
import {
  anyRecord,
  choice,
  flag,
  id,
  listOf,
  nullable,
  number,
  optional,
  recordOf,
  text,
} from '../contract/kinds';
import { longDay, moment } from '../records/calendar';
import { type Lead, type Task, TaskType, newTask, openTasks } from '../records/lead';
import { lets } from '../records/project-filters';
import { refuse } from './account-rules';
import { NO_LEAD, leadsOf, pageOf, perhaps } from './lead-fields';
import { lifeCycle, productivity } from './lead-history';
import { activityRecord, callRecord, taskRecord, typeOf } from './task-record';

/** The reply about a task that was deleted. */
export const NO_TASK = refuse('This task no longer exists.');

const NO_TASKS = {
  Code: '2',
  CustomMessage: { Title: 'No tasks yet', Body: 'Plan the next step, and you will be reminded.' },
};

const newestFirst = (tasks: Task[]) => [...tasks].sort((a, b) => b.updated - a.updated);

const page = (tasks: Task[], index: number, lead: Lead) => ({
  Count: tasks.length,
  Tasks: pageOf(tasks, index).map((task) => taskRecord(task, lead)),
});

/** One page of each group of a lead's tasks. */
function taskGroups(lead: Lead, wanted: (task: Task) => boolean, index: number): Reply {
  if (!lead.tasks.length && !lead.unlinkedCalls.length) return NO_TASKS;
  const isNote = ({ type }: Task) => type === TaskType.NOTE;
  const groups: [key: number, title: string, tasks: Task[]][] = [
    [0, 'To do', openTasks(lead).filter(({ start }) => start < moment(1))],
    [1, 'Upcoming', openTasks(lead).filter(({ start }) => start >= moment(1))],
    [2, 'Notes', newestFirst(lead.tasks.filter(isNote))],
    [5, 'Completed', newestFirst(lead.tasks.filter((task) => task.completed && !isNote(task)))],
  ];
  return {
    TaskLists: groups.map(([Key, Title, tasks], Order) => ({
      Key,
      Title,
      Order,
      ...page(tasks.filter(wanted), index, lead),
    })),
    UnlinkedActions: lead.unlinkedCalls.map(callRecord),
  };
}

/** One page of the notes and of what was said when tasks were completed. */
function remarks(lead: Lead, index: number): Reply {
  const written = lead.tasks.filter(
    ({ details, start, completed }) => details && (completed ?? !start),
  );
  if (!written.length) return { Code: '2' };
  return { TaskLists: [{ Key: 2, Title: 'Remarks', ...page(newestFirst(written), index, lead) }] };
}

/** Reading the tasks and the history of a lead. */
export const tasks = {
  TaskListForLead: signedIn(
    {
      BuyerId: id,
      ProjectId: perhaps,
      PageIndex: optional(number),
      Filter: recordOf({
        Type: optional(listOf(number)),
        BookMarked: optional(flag),
        LifeCycleEvents: optional(flag),
        AllRemarks: optional(flag),
        PageIndex: optional(number),
      }),
    },
    ({ BuyerId, Filter, PageIndex }, call) => {
      const lead = leadsOf(call).find(BuyerId);
      if (!lead) return NO_LEAD;
      if (Filter.AllRemarks) return remarks(lead, PageIndex ?? 1);
      if (Filter.LifeCycleEvents) return lifeCycle(lead, Filter.PageIndex ?? 1);
      const wanted = ({ type, bookmarked }: Task) =>
        lets(Filter.Type, type) && (bookmarked || !Filter.BookMarked);
      return taskGroups(lead, wanted, Filter.PageIndex ?? 1);
    },
  ),
  TaskDetails: signedIn(
    {
      Id: id,
      Filter: nullable(anyRecord),
      PageIndex: number,
      BuyerId: id,
      PropertyId: perhaps,
      TaskActions: optional(nullable(listOf(anyRecord))),
    },
    ({ Id }, call) => {
      const found = leadsOf(call).findTask(Id);
      if (!found) return NO_TASK;
      const { task, lead } = found;
      const activities = task.activities.map((activity) => activityRecord(activity, lead));
      return { Tasks: [taskRecord(task, lead), ...activities] };
    },
  ),
  GetSuggestedTask: signedIn({ BuyerId: id }, ({ BuyerId }, call) => {
    const lead = leadsOf(call).find(BuyerId);
    if (!lead) return NO_LEAD;
    const title = lead.contacted ? 'Follow up' : 'First call';
    const suggested = newTask('', TaskType.PHONE, { title, start: moment(1, 10) });
    return { Tasks: [taskRecord(suggested, lead)] };
  }),
  ExistingTasks: signedIn({ Type: number, Date: text }, ({ Type, Date: day }, call) => {
    const { length } = leadsOf(call)
      .all.filter(({ agent }) => agent === call.session.person)
      .flatMap(openTasks)
      .filter(({ type, start }) => type === Type && longDay(start) === day);
    const kind = Type === TaskType.PHONE ? 'call' : `${typeOf(Type).TaskText} task`;
    const Body = `You have ${length} ${kind}${length > 1 ? 's' : ''} on this day`;
    return length ? { CustomMessage: { Title: 'Already planned', Body } } : { Code: '2' };
  }),
  GetProductivityInfo: signedIn(
    {
      FilterByDynamicRange: flag,
      DateRange: optional(choice),
      StartDate: nullable(text),
      EndDate: nullable(text),
      FilterAgentId: nullable(id),
      BuyerId: id,
    },
    ({ BuyerId, DateRange }, call) => {
      const lead = leadsOf(call).find(BuyerId);
      return lead ? productivity(lead, Number(DateRange)) : NO_LEAD;
    },
  ),
};
