/** What the user wants done with a task: "checked" ticks an open one, "unchecked" reopens a done one. */
export type TaskActionItem = 'edit' | 'delete' | 'checked' | 'unchecked' | 'detail';

/** The event of a task card and of the task detail. */
export interface TaskCardAction {
  data: { data: { item: TaskActionItem; source?: 'detail' } };
}
