import { EmptyGuid } from '#core/constants/lead-codes';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { SelectedFilter } from '#core/models/selected-filter';
import type { Lead } from '#domain/leads/lead';

type Values = readonly (Id | null | undefined)[];

/**
 * The values of a lead's record for the filter's categories. It has neither its sources' ids nor whether a task is
 * overdue.
 */
const valuesOf: Partial<Record<keyof SelectedFilter, (lead: Lead) => Values>> = {
  Tag: ({ Tags, Idle }) => [...(Tags ?? []).map(({ Id }) => Id), Idle ? EmptyGuid : null],
  Stage: ({ StageId }) => [StageId],
  Status: ({ StatusId }) => [StatusId],
  Property: ({ PropertyId }) => [PropertyId],
  Agent: ({ AgentId }) => [AgentId || EmptyGuid],
  LeadQualification: ({ leadQualificationStatus }) => [leadQualificationStatus],
};

/**
 * Whether a lead no longer passes a filter after a change. Only the service knows the whole rule, and the old record
 * has passed it: so this only looks for chosen values that the lead has lost.
 */
export function hasLeft(filter: SelectedFilter, old: Lead, changed: Lead): boolean {
  return Object.entries(valuesOf).some(([category, read]) => {
    const chosen = filter[category as keyof SelectedFilter] ?? [];
    const isChosen = (lead: Lead) =>
      read(lead).some((value) => chosen.some((id) => sameId(id, value)));
    return isChosen(old) && !isChosen(changed);
  });
}
