/** Kinds of tasks and activities. */
export const TaskType = {
  Email: 2,
  Appointment: 11,
  WhatsApp: 12,
  Phone: 13,
  NotesUpdate: 14,
  Line: 50,
} as const;
export type TaskType = (typeof TaskType)[keyof typeof TaskType];

/** Lists of tasks. */
export const TaskListKind = {
  Overdue: -1,
  ToDo: 0,
  Completed: 1,
} as const;
export type TaskListKind = (typeof TaskListKind)[keyof typeof TaskListKind];

/** When a task is due. */
export const DueState = {
  Overdue: -1,
  Today: 1,
  Tomorrow: 2,
  SomeDate: 3,
} as const;
export type DueState = (typeof DueState)[keyof typeof DueState];

/** Entries of the lead filter on tasks. */
export const TaskFilter = {
  Overdue: 0,
  NoUpComing: 1,
} as const;
export type TaskFilter = (typeof TaskFilter)[keyof typeof TaskFilter];

/** The `Type` of a logged stage move. The app never creates one, so it is no `TaskType`. */
export const PIPELINE_UPDATE = 18;
