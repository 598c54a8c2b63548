/*
 * Answers with the open tasks of leads that have an agent, either as a count of overdue ones per
 * agent or as a list for one day or of overdue ones. Both endpoints draw on `tasksIn`, which
 * starts from the leads the user may see and sorts by start time. They count before they cut out a
 * page, so totals don't depend on the page size.
 */
import { type Call, type Reply, signedIn } from '../../contract/endpoint';
import { oneOf, optional, text } from '../../contract/kinds';
import { daysFromToday } from '../../records/calendar';
import { type DatedTask, isOpen, isOverdue, openTasks } from '../../records/lead';
import type { LeadFilter } from '../../records/lead-filter';
import { initials } from '../../records/people';
import { refuse } from '../account-rules';
import { taskRecord } from '../task-record';
import { largestGroups } from './counting';
import { filterWith, leadsIn, paged, paging } from './fields';

/**
 * These two are values of the filter's `Completed`, and `TaskList` returns them as the `Key` of
 * its list.
 */
const OVERDUE = -1;
const TO_DO = 0;
/** What an empty day suggests, as the `Key` of its list. */
const Suggestion = { ADD_LEAD: 1, VIEW_LEADS: 2 } as const;

/** The open tasks of the leads that have an agent, earliest first. */
const tasksIn = (call: Call, filter: LeadFilter, wanted: (task: DatedTask) => boolean) =>
  leadsIn(call, filter)
    .flatMap((lead) =>
      openTasks(lead).flatMap((task) =>
        lead.agent && wanted(task) ? { lead, agent: lead.agent, task } : [],
      ),
    )
    .sort((a, b) => a.task.start - b.task.start);

// The user's calendar may be a day off the organisation's, so no title names a date that the stepper under it could
// contradict.
const dayTitle = (time: number) =>
  ['Today’s tasks', 'Tomorrow’s tasks'][daysFromToday(time)] ?? 'Tasks on this day';

/**
 * Here `Key` carries a suggestion instead of the `Completed` value that a filled list has, and
 * code 2 marks the reply as empty.
 */
function emptyDay(Title: string, hasOpenLeads: boolean): Reply {
  const [Key, Body] = hasOpenLeads
    ? [Suggestion.VIEW_LEADS, 'A good day to get in touch with your open leads.']
    : [Suggestion.ADD_LEAD, 'Add a lead, and plan your first call.'];
  const CustomMessage = { Title: 'Nothing planned', Body };
  return { Code: '2', TaskLists: [{ Key, Title }], CustomMessage };
}

/** The dashboard's tasks: overdue, and of one day. */
export const dueTasks = {
  AgentTaskCount: signedIn(
    { Filter: filterWith({ ...paging, Completed: oneOf(OVERDUE) }) },
    ({ Filter }, call) => {
      // The agent with the most overdue tasks comes first. Among equals, the one with the earliest
      // task leads, because groups keep the order of the sorted tasks and sorting is stable.
      const agents = largestGroups(tasksIn(call, Filter, isOverdue), ({ agent }) => agent);
      if (!agents.length) return refuse('Nobody has overdue tasks.', '2');
      return {
        Count: agents.length,
        AgentTaskDetail: paged(agents, Filter).map(([{ agent, name, online }, tasks]) => ({
          AgentId: agent,
          AgentName: name,
          ShortName: initials(name),
          profilePic: '',
          IsOnline: online,
          OfflineSince: online ? '' : 'Offline since yesterday',
          TotalTasks: tasks.length,
        })),
      };
    },
  ),
  TaskList: signedIn(
    {
      Filter: filterWith({ ...paging, Completed: oneOf(OVERDUE, TO_DO), Schedule: optional(text) }),
    },
    ({ Filter }, call) => {
      const Key = Filter.Completed;
      // Without a schedule the list is for today. With overdue tasks the day plays no part.
      const day = Filter.Schedule ? Date.parse(Filter.Schedule) : Date.now();
      // Compares whole days, so the time of day in the schedule doesn't matter.
      const isOnDay = ({ start }: DatedTask) => daysFromToday(start) === daysFromToday(day);
      const tasks = tasksIn(call, Filter, Key === OVERDUE ? isOverdue : isOnDay);
      const Title = Key === OVERDUE ? 'Overdue tasks' : dayTitle(day);
      // Looks at the leads again, as an open lead without a task or an agent still makes viewing
      // leads the better suggestion. An empty overdue list skips this and returns with a count of
      // 0.
      if (Key === TO_DO && !tasks.length)
        return emptyDay(Title, leadsIn(call, Filter).some(isOpen));
      const Tasks = paged(tasks, Filter).map(({ task, lead }) => taskRecord(task, lead));
      return { TaskLists: [{ Key, Title, Count: tasks.length, Tasks }] };
    },
  ),
};
