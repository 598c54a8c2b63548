import { EmptyGuid } from '#core/constants/lead-codes';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { SelectedFilter } from '#core/models/selected-filter';
import type { Lead } from '#domain/leads/lead';

type Values = readonly (Id | null | undefined)[];

/** What a lead's record tells of the filter's categories. It doesn't tell its sources' ids, nor whether a task is overdue. */
const valuesOf: Partial<Record<keyof SelectedFilter, (lead: Lead) => Values>> = {
  Tag: ({ Tags, Idle }) => [...(Tags ?? []).map(({ Id }) => Id), Idle ? EmptyGuid : null],
  Stage: ({ StageId }) => [StageId],
  Status: ({ StatusId }) => [StatusId],
  Property: ({ PropertyId }) => [PropertyId],
  Agent: ({ AgentId }) => [AgentId || EmptyGuid],
  LeadQualification: ({ leadQualificationStatus }) => [leadQualificationStatus],
};

/**
 * Whether a change has taken a lead out of a filter. The service alone knows the whole rule, and it has let the old
 * record through: so only a value counts that was chosen and has gone.
 */
export function hasLeft(filter: SelectedFilter, old: Lead, changed: Lead): boolean {
  return Object.entries(valuesOf).some(([category, read]) => {
    const chosen = filter[category as keyof SelectedFilter] ?? [];
    const isChosen = (lead: Lead) =>
      read(lead).some((value) => chosen.some((id) => sameId(id, value)));
    return isChosen(old) && !isChosen(changed);
  });
}
