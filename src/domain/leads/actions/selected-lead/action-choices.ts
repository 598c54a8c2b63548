import { TitleCasePipe } from '@angular/common';
import { sameId } from '#core/functions/ids';
import type { FieldOption } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { LeadStage, NamedEntry } from '#core/models/locale-settings';
import type { CustomMessageItem } from '#core/models/service-response';
import type { Lead } from '../../lead';

/** The present stage or status of some leads, and those that they may move to. */
export interface Targets {
  /** The one that all leads have can't be chosen. */
  options: FieldOption[];
  /** The name of the present one. */
  from: string;
  /** The next one; none for leads that have different ones. */
  preset?: Id;
}

/** The settings' entries as the choices of a select. */
export function asOptions(
  entries: readonly (NamedEntry & { IconClass?: string })[],
): FieldOption[] {
  return entries.map(({ Id, Name, IconClass }) => ({ Value: Id, Label: Name, IconClass }));
}

/** The stages as choices. Their names are in lower case. */
export function stageOptions(stages: readonly LeadStage[]): FieldOption[] {
  const titleCase = new TitleCasePipe();
  return asOptions(stages.map((stage) => ({ ...stage, Name: titleCase.transform(stage.Name) })));
}

/** The value that all leads have in a field, "" when none has any; undefined when they differ. */
export function sharedValue(
  leads: readonly Lead[],
  field: 'StageId' | 'StatusId' | 'AgentId' | 'AssignmentText',
): Id | undefined {
  const [first = '', ...others] = leads.map((lead) => lead[field] ?? '');
  return others.every((value) => sameId(value, first)) ? first : undefined;
}

/** The stages or statuses as the targets of these leads. */
export function targetsOf(
  options: readonly FieldOption[],
  leads: readonly Lead[],
  field: 'StageId' | 'StatusId',
): Targets {
  const current = sharedValue(leads, field);
  const index = options.findIndex(({ Value }) => sameId(Value, current));
  return {
    options: options.map((option, at) => ({ ...option, disable: at === index })),
    from: options[index]?.Label ?? (leads.length > 1 ? 'Multiple' : 'Single'),
    preset: current === undefined ? undefined : (options[index + 1] ?? options[0])?.Value,
  };
}

/** The names of the leads' agents, as a text. */
export function currentAgentName(leads: readonly Lead[]): string {
  if (leads.length > 1) return String(sharedValue(leads, 'AssignmentText') ?? 'Multiple');
  return leads[0]?.AgentName || (leads[0]?.AssignmentText ?? '');
}

/** Whether the check's messages leave any lead that can be changed. */
export function leavesLeadsToChange(messages: readonly CustomMessageItem[]): boolean {
  return !messages.length || !!messages.find(({ Type }) => !Type)?.Collection?.length;
}
