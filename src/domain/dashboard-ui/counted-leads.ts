import { TaskFilter } from '#core/constants/task-codes';
import type { Id } from '#core/models/id';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import type { SelectedFilter } from '#core/models/selected-filter';

// Each count of leads as the state that makes the lead list show exactly those leads.

/** A count of the pipeline card: the leads of a stage, those without a task, or those with a tag. */
export interface PipelineCount {
  StageId?: Id;
  TaskId?: TaskFilter;
  TagId?: Id;
  Unassigned?: boolean;
}

/** The leads of the filter's projects and agents in these stages. */
export function leadsInStages(stages: readonly Id[], filter: SelectedFilter): LeadListNavState {
  return { ...narrowedBy(filter), stage: [...stages] };
}

/** The leads behind a count of the pipeline card, which counts only those in open stages. */
export function pipelineLeads(
  { StageId, TaskId, TagId, Unassigned }: PipelineCount,
  openStages: readonly Id[],
  filter: SelectedFilter,
): LeadListNavState {
  const isStage = StageId !== undefined && TaskId === undefined && TagId === undefined;
  return {
    ...leadsInStages(isStage ? [StageId] : openStages, filter),
    ...(TaskId !== undefined && { task: [TaskId] }),
    ...(TagId !== undefined && { tag: [TagId] }),
    ...(Unassigned && { unassigned: true }),
  };
}

/** An agent's leads that have an overdue task, in the filter's projects. */
export function overdueLeads(agentId: Id, { Property }: SelectedFilter): LeadListNavState {
  return { ...narrowedBy({ Property, Agent: [agentId] }), task: [TaskFilter.Overdue] };
}

function narrowedBy({ Property, Agent }: SelectedFilter): LeadListNavState {
  return {
    ...(Property && { property: [...Property] }),
    ...(Agent?.length && { agent: [...Agent] }),
  };
}
