import { HomeQuickAction } from '#core/constants/dashboard-codes';
import type { TaskListKind } from '#core/constants/task-codes';
import { sameId } from '#core/functions/ids';
import { answered } from '#core/functions/reply-codes';
import type { LeadTask } from '#core/models/lead-task';
import type { CustomMessage } from '#core/models/service-response';
import type { AgentTaskCountReply, AgentTaskRow, DashboardTasksReply } from '../lead-figures';
import { isZeroState, needed } from './verdicts';

/** The first of the overdue tasks, or of a day's. */
export interface TaskList {
  tasks: LeadTask[];
  /** How many there are in all. */
  count: number;
  title?: string;
  /** Set when the service says that there are none: its message, and whether it suggests adding a lead. */
  zeroState?: { message?: CustomMessage; suggestsNewLead: boolean };
}

/** The list of a kind; it throws for a failing code, and for a success without lists. */
export function taskList(reply: DashboardTasksReply, kind: TaskListKind): TaskList {
  if (isZeroState(answered(reply))) {
    const first = reply.TaskLists?.at(0);
    const suggestsNewLead = sameId(first?.Key, HomeQuickAction.AddNewLead);
    const zeroState = { message: reply.CustomMessage, suggestsNewLead };
    return { tasks: [], count: 0, title: first?.Title, zeroState };
  }
  const list = needed(reply, reply.TaskLists).find(({ Key }) => sameId(Key ?? 0, kind));
  return { tasks: list?.Tasks ?? [], count: Number(list?.Count ?? 0), title: list?.Title };
}

/** The first of the agents who have overdue tasks, and how many do; it throws for a failing code. */
export function overdueAgents(reply: AgentTaskCountReply): { rows: AgentTaskRow[]; count: number } {
  if (isZeroState(answered(reply))) return { rows: [], count: 0 };
  return { rows: needed(reply, reply.AgentTaskDetail), count: reply.Count ?? 0 };
}
