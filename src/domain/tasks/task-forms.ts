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

/**
 * A task as it was read again, with what only its card may tell: the detail can lack what belongs to the lead. The lead
 * itself knows its stage better than a card, which may have been drawn before the last move.
 */
export function withCard(now: LeadTask, card: LeadTask, lead?: TaskLead): LeadTask {
  const { BuyerStageId, BuyerStatusId } = now.BuyerStageId || lead ? now : card;
  return {
    ...now,
    BuyerStageId,
    BuyerStatusId,
    Bookmarked: now.Bookmarked ?? card.Bookmarked,
    PropertyId: card.PropertyId ?? now.PropertyId,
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

/** When a task is due. Its day and times only make sense together. */
type TaskSchedule = Pick<TaskForm, 'Date' | 'StartTime' | 'EndTime'>;

/** A task in the parts that are saved as a whole. */
export type TaskParts = Omit<TaskForm, keyof TaskSchedule> & { schedule: TaskSchedule };

export function taskPartsOf({ Date, StartTime, EndTime, ...others }: TaskForm): TaskParts {
  return { ...others, schedule: { Date, StartTime, EndTime } };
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

/** What a completion changes, in the parts that others may have changed, too. */
export type OutcomeParts = Pick<TaskCompletion, 'Details'> & TaskCompletion['StageStatusDetails'];

/** The outcome that a completion sends. Ids are texts, whatever the settings have. */
export function outcomeOf({ Details, StageStatusDetails }: TaskCompletion): OutcomeParts {
  const { StageId, StatusId } = StageStatusDetails;
  return { ...StageStatusDetails, StageId: String(StageId), StatusId: String(StatusId), Details };
}

/** A task's outcome as it is stored. Before the completion, its remark is that of the plan. */
export interface StoredOutcome {
  isCompleted: boolean;
  parts: OutcomeParts;
}

export function storedOutcomeOf(task: LeadTask, lead?: TaskLead): StoredOutcome {
  const completion = { ...completionOf(task, lead), Details: task.Details ?? '' };
  return { isCompleted: !!task.IsCompleted, parts: outcomeOf(completion) };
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
