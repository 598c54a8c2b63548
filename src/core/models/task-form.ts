import { Id } from './id';
import { TaskActivity } from './lead-task';

/** The body of "AddTask" and "UpdateTask" for a note. */
export interface NoteForm {
  /** Only in an update. */
  Id?: Id;
  Type: number;
  PropertyId?: Id | null;
  Title: string;
  Details: string;
  Bookmarked: boolean;
  Completed: boolean;
  BuyerId: Id;
  /** The note's id once more, when the edit starts from a task card. */
  ActivityId?: Id;
}

/** The body of "AddTask" and "UpdateTask" for a dated task. */
export interface TaskForm extends Omit<NoteForm, 'ActivityId'> {
  /** Such as "5 Mar 2026", with the English month name in every language. */
  Date: string;
  /** Local time as "HH:mm". */
  StartTime: string;
  /** Sent for every type, required only for an appointment. */
  EndTime: string;
  /** The edited task's `taskAction`; null for a new task. */
  TaskAction: number | null;
  /** True once the user has accepted the warning about too many tasks. */
  Duplicate: boolean;
}

/** The body of "MarkTaskComplete" and "MarkTaskAsPending". */
export interface TaskCompletion {
  Id: Id;
  /** The closing remark. */
  Details: string;
  /** The lead's stage and status afterwards. */
  StageStatusDetails: {
    BuyerId: Id;
    StageId: Id;
    StatusId: Id;
    /** The id of the lost reason. */
    Remarks: Id | null;
    /** The lead's present stage; only in "MarkTaskComplete". */
    LeadStageId?: Id | null;
  };
}

/** The body of "TaskDetails". */
export interface TaskDetailRequest {
  Id: Id;
  Filter: null;
  PageIndex: 1;
  BuyerId: Id;
  PropertyId?: Id | null;
  TaskActions?: TaskActivity[] | null;
}
