import { TaskType } from '#core/constants/task-codes';
import type { LeadStage, TaskTypeEntry } from '#core/models/locale-settings';

export function inOrder<T extends { OrderNo: number }>(list: readonly T[]): T[] {
  return [...list].sort((a, b) => a.OrderNo - b.OrderNo);
}

/** Stages in their order, with names in lower case. */
export function arrangedStages(stages: readonly LeadStage[]): LeadStage[] {
  return inOrder(stages).map((stage) => ({ ...stage, Name: stage.Name.toLowerCase() }));
}

const firstTaskTypes: readonly number[] = [
  TaskType.Phone,
  TaskType.WhatsApp,
  TaskType.Email,
  TaskType.Appointment,
];
const LAST = 99;

/** Task types with the most used ones first. The service may write their ids as texts. */
export function arrangedTaskTypes(types: readonly TaskTypeEntry[]): TaskTypeEntry[] {
  return types
    .map((type) => ({ ...type, Id: Number(type.Id) }))
    .map((type) => ({ ...type, Order: firstTaskTypes.indexOf(type.Id) + 1 || LAST }))
    .sort((a, b) => a.Order - b.Order);
}
