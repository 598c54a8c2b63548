import { callDirection } from '#core/functions/texts';
import type { CallLogDetails, LeadTask, TaskActivity } from '#core/models/lead-task';
import type { AudioData } from '#shared/ui/audio/audio.component';

/** What the player shows of a call that is logged against a task, or against none yet. */
export function audioOfActivity({
  Id,
  CreatedByName,
  CreatedOn,
  Details,
}: TaskActivity): AudioData {
  const [createdBy, createdOn] = [CreatedByName ?? undefined, CreatedOn ?? undefined];
  return { id: String(Id), createdBy, createdOn, ...callOf(Details) };
}

/** The same for an activity of the task detail; the title is used if the log has no direction. */
export function audioOfEntry(entry: LeadTask, title: string): AudioData {
  const { Id, Details, CreatedBy: CreatedByName, CreateDateTimeText: CreatedOn } = entry;
  return { title, ...audioOfActivity({ Id, Details, CreatedByName, CreatedOn }) };
}

function callOf(details: string | null | undefined): AudioData {
  const log = readCallLog(details);
  if (!log) return {};
  return { tag: log.CallStatus, url: log.AudioUrl, title: callDirection(log.Direction ?? '') };
}

/** Activities other than recorded calls have a plain text in its place. */
function readCallLog(details: string | null | undefined): CallLogDetails | null {
  try {
    const log: unknown = JSON.parse(details ?? '');
    return typeof log === 'object' ? log : null;
  } catch {
    return null;
  }
}
