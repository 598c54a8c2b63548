import { TaskType } from '#core/constants/task-codes';
import type { Id } from '#core/models/id';
import type { LeadTask } from '#core/models/lead-task';
import type { NoteForm, TaskCompletion, TaskDetailRequest, TaskForm } from '#core/models/task-form';
import type { Lead } from '#domain/leads/lead';
import { timeOfDay } from './task-times';

/** What the task forms read of the lead. */
export type TaskLead = Pick<Lead, 'Id' | 'PropertyId' | 'StageId' | 'StatusId'>;

/** An empty task, which starts as a call. */
export function newTaskForm(PropertyId: Id | null | undefined, BuyerId: Id): TaskForm {
  return {
    ...newNoteForm({ Id: BuyerId, PropertyId }),
    Type: TaskType.Phone,
    Date: '',
    StartTime: '',
    EndTime: '',
    TaskAction: null,
    Duplicate: false,
  };
}

/** A task as its update sends it when nothing is changed. */
export function taskFormOf(task: LeadTask, lead?: TaskLead): TaskForm {
  return {
    ...commonFields(task),
    PropertyId: projectOf(task, lead),
    Date: task.TaskDate || task.Date || '',
    StartTime: timeOfDay(task.StartTime),
    EndTime: timeOfDay(task.EndTime),
    TaskAction: task.taskAction ?? null,
    Duplicate: false,
  };
}

/** These only make sense together. */
const TIMES = ['StartTime', 'EndTime'];

/**
 * A form as it is sent. What others have changed since the form was opened stays, unless the user has changed the same
 * value.
 *
 * @param shown The form as it was opened.
 * @param now The form as it would be opened now.
 */
export function withOthersChanges<Form extends object>(
  entered: Form,
  shown: Form,
  now: Form,
): Form {
  const isUntouched = (name: string) => entered[name as keyof Form] === shown[name as keyof Form];
  const latest = Object.entries(now).filter(([name]) =>
    TIMES.includes(name) ? TIMES.every(isUntouched) : isUntouched(name),
  );
  return { ...entered, ...Object.fromEntries(latest) };
}

/** An empty note on a lead. */
export function newNoteForm(lead: TaskLead): NoteForm {
  return {
    Type: TaskType.NotesUpdate,
    PropertyId: lead.PropertyId,
    Title: '',
    Details: '',
    Bookmarked: false,
    Completed: false,
    BuyerId: lead.Id,
  };
}

/** A note as its update sends it when nothing is changed. */
export function noteFormOf(note: LeadTask, lead?: TaskLead): NoteForm {
  return { ...commonFields(note), PropertyId: lead?.PropertyId ?? note.PropertyId };
}

/** The request that reopens a task, which doesn't move its lead. */
export function reopeningOf(task: LeadTask, lead?: TaskLead): TaskCompletion {
  return {
    Id: task.Id,
    Details: '',
    StageStatusDetails: {
      BuyerId: task.BuyerId,
      StageId: task.BuyerStageId || String(lead?.StageId ?? ''),
      StatusId: task.BuyerStatusId || String(lead?.StatusId ?? ''),
      Remarks: null,
    },
  };
}

/** The completion of a task before the user has entered its outcome. */
export function completionOf(task: LeadTask, lead?: TaskLead): TaskCompletion {
  const { StageStatusDetails, ...rest } = reopeningOf(task, lead);
  const LeadStageId = lead ? task.BuyerStageId || (lead.StageId ?? null) : null;
  return { ...rest, StageStatusDetails: { ...StageStatusDetails, LeadStageId } };
}

/** The request for a task with its activities. */
export function detailRequestOf(task: LeadTask, lead?: TaskLead): TaskDetailRequest {
  const { Id, BuyerId, TaskActions } = task;
  const PropertyId = projectOf(task, lead);
  return { Id, Filter: null, PageIndex: 1, BuyerId, PropertyId, TaskActions };
}

function projectOf(task: LeadTask, lead?: TaskLead): Id | null | undefined {
  return task.PropertyId || lead?.PropertyId;
}

function commonFields(entry: LeadTask): NoteForm {
  return {
    Id: entry.Id,
    Type: Number(entry.Type),
    Title: entry.Title ?? '',
    Details: entry.Details ?? '',
    Bookmarked: !!entry.Bookmarked,
    Completed: !!entry.IsCompleted,
    BuyerId: entry.BuyerId,
  };
}
