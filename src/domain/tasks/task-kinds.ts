import { PIPELINE_UPDATE, TaskType } from '#core/constants/task-codes';
import { sameId } from '#core/functions/ids';
import type { LeadTask } from '#core/models/lead-task';

type Typed = Pick<LeadTask, 'Type'>;

/** Whether an entry has one of these types. The dashboard's lists send a type as text. */
export function hasType({ Type }: Typed, ...types: number[]): boolean {
  return types.some((type) => sameId(type, Type));
}

export function isNote(entry: Typed): boolean {
  return hasType(entry, TaskType.NotesUpdate);
}

/** Whether an entry is the record of a stage move. */
export function isPipelineUpdate(entry: Typed): boolean {
  return hasType(entry, PIPELINE_UPDATE);
}

/** Whether an entry is something to do, with a title and a tick. */
export function isTask(entry: Typed): boolean {
  return !isNote(entry) && !isPipelineUpdate(entry);
}

/** Whether a task is of one of the types that the task form makes. */
export function isDatedTask(entry: Typed): boolean {
  return hasType(entry, TaskType.Email, TaskType.Appointment, TaskType.WhatsApp, TaskType.Phone);
}
