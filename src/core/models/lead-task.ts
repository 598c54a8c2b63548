import { Id } from './id';

/** An entry of a lead's history: a task, a note, a pipeline update, or an activity logged against a task. */
export interface LeadTask {
  Id: Id;
  /** A `TaskType`, or `PIPELINE_UPDATE`. */
  Type: number;
  Title?: string | null;
  /** The remark or the note's text, which may contain markup; for a logged call, `CallLogDetails` as JSON. */
  Details?: string | null;
  /** The day as the service words it, such as "5 Mar 2026". */
  TaskDate?: string | null;
  /** Replaces `TaskDate` in some replies of "TaskDetails". */
  Date?: string | null;
  /** Local date and time, joined by "T". */
  StartTime?: string | null;
  EndTime?: string | null;
  TaskScheduledTime?: string | null;
  IsCompleted?: boolean;
  Bookmarked?: boolean;
  BuyerId: Id;
  /** When absent, the lead's project applies. */
  PropertyId?: Id | null;
  /** The lead's stage and status as recorded with the task. */
  BuyerStageId?: Id | null;
  BuyerStatusId?: Id | null;
  /** 0 or 2 for the task itself, 1 for an activity logged against one. */
  taskAction?: number | null;
  TaskActions?: TaskActivity[] | null;
  ActivityCount?: number;
  /** A `DueState`. */
  DueState?: number | null;
  DueLabel?: string | null;
  /** The icon class of the type. */
  TaskIcon?: string | null;
  /** Of a pipeline update: the stage left and the stage entered. */
  PrevStage?: Id | null;
  NextStage?: Id | null;
  CreatedBy?: string | null;
  CreateDateTimeText?: string | null;
  LastUpdatedText?: string | null;
  /** The length of a call, ready to show. */
  Duration?: string | number | null;
  /** The lead's address and number. */
  Email?: string | null;
  Mobile?: string | null;
  /** In the dashboard's lists: whose task it is, and the label of its contact button. */
  LeadName?: string | null;
  AgentId?: Id | null;
  AgentName?: string | null;
  TaskText?: string | null;
  /** The markup of a sent e-mail. */
  EmailBody?: string | null;
}

/** Something logged against a task, or a logged call that isn't linked to a task yet. */
export interface TaskActivity {
  Id: Id;
  CreatedByName?: string | null;
  CreatedOn?: string | null;
  /** For a call, `CallLogDetails` as JSON. */
  Details?: string | null;
}

/** What the telephone system recorded of a call. */
export interface CallLogDetails {
  CallStatus?: string;
  AudioUrl?: string;
  /** "call-out" is an outbound call, anything else an inbound one. */
  Direction?: string;
}
