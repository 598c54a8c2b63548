import { ResponseCode } from '#core/constants/response-code';
import { sameId } from '#core/functions/ids';
import { answered, hasCode, RefusedError } from '#core/functions/reply-codes';
import type { LeadTask } from '#core/models/lead-task';
import type { TaskGroup, TaskListReply } from '#domain/leads/task-requests';

/** The groups that the page knows by their `Key`. */
export const GroupKey = { TODO: 0, PREVIOUS_INTEREST: 3, DAY: 4 } as const;

/** A group with the entries of all its pages so far. */
export interface LoadedGroup extends TaskGroup {
  Key: number;
  Tasks: readonly LeadTask[];
}

/**
 * The groups of a reply; none for code "2". It throws for a refusal, so that it fails a load, just as a missing reply
 * does.
 */
export function groupsOf(reply: TaskListReply): LoadedGroup[] {
  const { Code, Error, TaskLists } = answered(reply, 'TaskLists');
  if (hasCode({ Code }, ResponseCode.ZERO_STATE)) return [];
  if (Error) throw new RefusedError(reply);
  return (TaskLists ?? []).map((group) => ({
    ...group,
    Key: group.Key ?? GroupKey.TODO,
    Tasks: group.Tasks ?? [],
  }));
}

/** Whether a group has this key, which may come as a text. */
export function hasKey(group: TaskGroup, key: number): boolean {
  return sameId(group.Key, key);
}

/**
 * Adds a page of tasks to the existing groups, by key. A task that has moved onto the next page in the meantime isn't
 * repeated.
 */
export function mergeTasks(
  existing: readonly LoadedGroup[],
  page: readonly LoadedGroup[],
): LoadedGroup[] {
  const known = new Set(existing.flatMap(({ Tasks }) => Tasks.map(({ Id }) => Id)));
  const news = page.map((group) => ({
    ...group,
    Tasks: group.Tasks.filter(({ Id }) => !known.has(Id)),
  }));
  return merge(existing, news, ({ Key }) => String(Key)).sort(
    (a, b) => (a.Order ?? 0) - (b.Order ?? 0),
  );
}

/** Adds a page of the life cycle; a day may continue from the page before. */
export function mergeEvents(
  existing: readonly LoadedGroup[],
  page: readonly LoadedGroup[],
): LoadedGroup[] {
  return merge(existing, page, (group) =>
    hasKey(group, GroupKey.DAY) ? `day ${group.Title}` : String(group.Key),
  );
}

function merge(
  existing: readonly LoadedGroup[],
  page: readonly LoadedGroup[],
  nameOf: (group: LoadedGroup) => string,
): LoadedGroup[] {
  const groups = new Map(existing.map((group) => [nameOf(group), group]));
  for (const more of page) {
    const group = groups.get(nameOf(more));
    const joined = group && { ...group, Count: more.Count, Tasks: [...group.Tasks, ...more.Tasks] };
    groups.set(nameOf(more), joined ?? more);
  }
  return [...groups.values()];
}
