import { sameId } from '#core/functions/ids';
import type { FieldSetting } from '#core/models/field-setting';
import type { LeadStatus } from '#core/models/locale-settings';
import type { Lead, ReassignAgent } from '#domain/leads/lead';
import { forProjects, withProjectTies } from '#domain/leads/project-ties';

/** The fields whose choices belong to projects. */
const BY_PROJECT = ['SourceId', 'CampaignId'];

/** The fields with the choices that aren't part of the configuration. Throws when a choice's projects can't be read. */
export function withChoices(
  fields: readonly FieldSetting[],
  agents: readonly ReassignAgent[],
  statuses: readonly LeadStatus[],
): FieldSetting[] {
  const choicesOf = ({ FieldName, SelectionValues }: FieldSetting) => {
    if (FieldName === 'AgentId')
      return agents.map(({ Id, FullName }) => ({ Value: Id, Label: FullName }));
    if (FieldName === 'StatusId' && statuses.length)
      return statuses.map(({ Id, Name, IconClass }) => ({ Value: Id, Label: Name, IconClass }));
    return BY_PROJECT.includes(FieldName) ? SelectionValues?.map(withProjectTies) : SelectionValues;
  };
  return fields.map((field) => ({ ...field, SelectionValues: choicesOf(field) }));
}

/** The agents, including the lead's own, so that an edit shows them even if they get no further leads. */
export function withAgentOf(
  { AgentId, AgentName }: Partial<Lead>,
  agents: readonly ReassignAgent[],
): readonly ReassignAgent[] {
  const isListed = agents.some(({ Id }) => sameId(Id, AgentId));
  return AgentId && AgentName && !isListed
    ? [...agents, { Id: AgentId, FullName: AgentName }]
    : agents;
}

/** A field of `withChoices` as it is offered for a project; without one, all sources and campaigns are. */
export function forProject(field: FieldSetting, projectId: string): FieldSetting {
  return projectId && BY_PROJECT.includes(field.FieldName)
    ? forProjects(field, [projectId])
    : field;
}
