import { type Call, type Reply, signedIn } from '../contract/endpoint';
import {
  type BodyOf,
  flag,
  id,
  nullable,
  number,
  oneOf,
  optional,
  recordOf,
  text,
} from '../contract/kinds';
import { momentOf } from '../records/calendar';
import { type Activity, type Lead, type Task, TaskType, newTask, openTasks } from '../records/lead';
import { refuse } from './account-rules';
import { NO_LEAD, leadsOf, perhaps } from './lead-fields';
import { NOT_ALLOWED, hasRight } from './rights';
import { NO_TASK } from './tasks';

const HOUR = 3_600_000;

const taskForm = {
  Type: number,
  BuyerId: id,
  PropertyId: perhaps,
  Title: perhaps,
  Details: perhaps,
  Date: optional(text),
  StartTime: optional(text),
  EndTime: perhaps,
  TaskAction: optional(nullable(number)),
  Duplicate: optional(flag),
  Bookmarked: optional(flag),
  Completed: optional(flag),
  ActivityId: optional(id),
};
type TaskForm = BodyOf<typeof taskForm>;

const CROWDED = {
  Code: '1',
  Error: {
    Code: '103',
    Message: 'Too many tasks within one hour.',
    CustomMessages: [
      {
        Title: 'A busy hour',
        Body: 'You have three tasks within this hour.',
        Footer: 'Save this one too?',
      },
    ],
  },
};

/** Whether three other tasks of the lead's agent start within an hour of this one. */
function crowded(start: number, task: Task, lead: Lead, call: Call): boolean {
  const near = leadsOf(call)
    .all.filter(({ agent }) => agent === lead.agent)
    .flatMap(openTasks)
    .filter((other) => other.id !== task.id && Math.abs(other.start - start) < HOUR);
  return near.length >= 3;
}

/** Writes a task or note form into a task; returns the refusal if it can't. */
function fill(task: Task, form: TaskForm, lead: Lead, call: Call): Reply | undefined {
  const { Date: day = '', StartTime = '', EndTime } = form;
  const start = form.Type === TaskType.NOTE ? undefined : momentOf(day, StartTime);
  const end = start && EndTime ? momentOf(day, EndTime) : undefined;
  if (Number.isNaN(start) || Number.isNaN(end)) return refuse('The date or time can’t be read.');
  if (start && start !== task.start && !form.Duplicate && crowded(start, task, lead, call))
    return CROWDED;
  lead.updated = Date.now();
  if (start && form.Completed && !task.completed) lead.contacted = lead.updated;
  Object.assign(task, {
    type: form.Type,
    title: form.Title ?? '',
    details: form.Details ?? '',
    start,
    end,
    bookmarked: !!form.Bookmarked,
    completed: form.Completed ? (task.completed ?? lead.updated) : undefined,
    updated: lead.updated,
  } satisfies Partial<Task>);
  return undefined;
}

/** Puts a contact under its task, or under a completed task of its own. */
export function logContact(activity: Activity, lead: Lead, call: Call, taskId?: string): void {
  const { type, title, time, by } = activity;
  lead.updated = Date.now();
  lead.contacted = Math.max(time, lead.contacted ?? 0);
  const task = lead.tasks.find((one) => one.id === taskId);
  if (task) return void task.activities.unshift(activity);
  const done = { title, by, start: time, completed: lead.updated, activities: [activity] };
  lead.tasks.push(newTask(leadsOf(call).entryId(), type, { ...done, logged: true }));
}

/** Removes a call from the unlinked ones and logs it. */
function link(callId: string, lead: Lead, call: Call, taskId?: string): Reply {
  const unlinked = lead.unlinkedCalls.find((one) => one.id === callId);
  if (!unlinked) return refuse('This call is linked already.');
  lead.unlinkedCalls = lead.unlinkedCalls.filter((one) => one !== unlinked);
  logContact(unlinked, lead, call, taskId);
  return { Message: 'The call was linked.' };
}

/** A contact that the user starts now. Only calls that the server places are recorded. */
function contactNow({ Type: type, Title }: TaskForm, call: Call): Activity {
  const { person, organisation } = call.session;
  const recorded = type === TaskType.PHONE && !!organisation.switches['ExtCallEnabled'];
  return {
    id: leadsOf(call).entryId(),
    type,
    title: Title ?? '',
    time: Date.now(),
    by: person,
    ...(recorded && { call: { outbound: true, seconds: 4 } }),
  };
}

const saved = ({ type }: Task) => ({
  Message: type === TaskType.NOTE ? 'The note was saved.' : 'The task was saved.',
});

/** Answers with `work` when the task exists. */
function withTask(taskId: string, call: Call, work: (task: Task, lead: Lead) => Reply): Reply {
  const found = leadsOf(call).findTask(taskId);
  return found ? work(found.task, found.lead) : NO_TASK;
}

const setBookmark = (bookmarked: boolean, Message: string) =>
  signedIn({ ActivityId: id }, ({ ActivityId }, call) =>
    withTask(ActivityId, call, (task) => {
      task.bookmarked = bookmarked;
      return { Message };
    }),
  );

const stageAndStatus = { BuyerId: id, StageId: perhaps, StatusId: perhaps, Remarks: perhaps };

/** Planning, logging, completing and deleting tasks and notes. */
export const taskChanges = {
  AddTask: signedIn(
    { ...taskForm, Taskaction: optional(oneOf(0, 1)), TaskActionId: optional(id) },
    (form, call) => {
      const lead = leadsOf(call).find(form.BuyerId);
      if (!lead) return NO_LEAD;
      if (form.TaskActionId) return link(form.TaskActionId, lead, call);
      if (form.Taskaction === 1) {
        logContact(contactNow(form, call), lead, call, form.ActivityId);
        return {};
      }
      if (!hasRight(call.session, 'AllowEditProspect')) return NOT_ALLOWED;
      const task = newTask(leadsOf(call).entryId(), form.Type, { by: call.session.person });
      const refusal = fill(task, form, lead, call);
      if (!refusal) lead.tasks.push(task);
      return refusal ?? saved(task);
    },
  ),
  UpdateTask: signedIn({ Id: id, ...taskForm }, (form, call) =>
    withTask(form.Id, call, (task, lead) => fill(task, form, lead, call) ?? saved(task)),
  ),
  DeleteTask: signedIn({ BuyerId: id, Id: id }, ({ Id }, call) =>
    withTask(Id, call, (task, lead) => {
      lead.tasks = lead.tasks.filter((one) => one !== task);
      return { Message: `The ${task.type === TaskType.NOTE ? 'note' : 'task'} was deleted.` };
    }),
  ),
  MarkTaskComplete: signedIn(
    {
      Id: id,
      Details: text,
      StageStatusDetails: recordOf({ ...stageAndStatus, LeadStageId: perhaps }),
    },
    ({ Id, Details, StageStatusDetails: { StageId, StatusId, Remarks } }, call) =>
      withTask(Id, call, (task, lead) => {
        if (lead.blocked && StageId && StageId !== lead.stage) return refuse(lead.blocked);
        task.completed = task.updated = lead.updated = lead.contacted = Date.now();
        task.details = Details.trim() || task.details;
        lead.status = StatusId || lead.status;
        const lost = { reason: Remarks || undefined, remarks: Details };
        if (StageId) leadsOf(call).move(lead, StageId, call.session.person, lost);
        return { Message: 'The task is done.' };
      }),
  ),
  MarkTaskAsPending: signedIn(
    { Id: id, Details: text, StageStatusDetails: recordOf(stageAndStatus) },
    ({ Id }, call) =>
      withTask(Id, call, (task, lead) => {
        task.completed = undefined;
        task.updated = lead.updated = Date.now();
        return { Message: 'The task is open again.' };
      }),
  ),
  AddBookmark: setBookmark(true, 'Bookmark added.'),
  RemoveBookmark: setBookmark(false, 'Bookmark removed.'),
  LinkBuyerActivity: signedIn({ Id: id, ActivityId: id }, ({ Id, ActivityId }, call) =>
    withTask(ActivityId, call, (task, lead) => link(Id, lead, call, task.id)),
  ),
};
