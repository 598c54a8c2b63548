import { type Lead, digitsOf, isIdle, isOverdue, openTasks } from './lead';
import { lets } from './project-filters';

/** Stands for "unassigned" among agents and for "idle" among tags. */
export const EMPTY_GUID = '00000000-0000-0000-0000-000000000000';

type Category =
  | 'Tag'
  | 'Stage'
  | 'Status'
  | 'Task'
  | 'Property'
  | 'Agent'
  | 'Source'
  | 'Campaign'
  | 'LeadQualification';

/** The chosen ids by category. An absent or empty list doesn't narrow. */
export type LeadFilter = Partial<Record<Category, (string | number)[] | null>>;

/** Whether one of a lead's values was chosen. */
const letsAny = (chosen: LeadFilter['Tag'], values: (string | number | false)[]) =>
  !chosen?.length || values.some((value) => lets(chosen, value));

/** Whether a lead passes every category of the filter. */
export function passes(lead: Lead, filter: LeadFilter): boolean {
  const tasks = openTasks(lead);
  return (
    letsAny(filter.Tag, [lead.favourite && 'F1', isIdle(lead) && EMPTY_GUID]) &&
    letsAny(filter.Task, [tasks.some(isOverdue) && 0, tasks.every(isOverdue) && 1]) &&
    lets(filter.Stage, lead.stage) &&
    lets(filter.Status, lead.status) &&
    lets(filter.Property, lead.project?.id) &&
    lets(filter.Agent, lead.agent?.agent ?? EMPTY_GUID) &&
    lets(filter.Source, lead.enquiries[0]?.source) &&
    lets(filter.Campaign, lead.enquiries[0]?.campaign) &&
    lets(filter.LeadQualification, lead.qualification)
  );
}

/** Whether a search text is part of the name, the e-mail address or the phone number. */
export function isFoundBy({ name, email, mobile }: Lead, search: string): boolean {
  const text = search.trim().toLowerCase();
  if (/^[+\d][\d ]+$/.test(text)) return digitsOf(mobile).includes(digitsOf(text));
  return [name, email, mobile].some((value) => value.toLowerCase().includes(text));
}

const nextStart = (lead: Lead) => openTasks(lead)[0]?.start ?? Number.MAX_SAFE_INTEGER;

/** By the `Field` of the sort options. */
const ORDERS: Record<string, (a: Lead, b: Lead) => number> = {
  1: (a, b) => a.updated - b.updated,
  2: (a, b) => a.created - b.created,
  3: (a, b) => a.name.localeCompare(b.name),
  4: (a, b) => nextStart(a) - nextStart(b),
};

/** The leads in the chosen order; without one, the last updated first. */
export function sorted(leads: Lead[], sort?: { Field?: string | number; Order?: string } | null) {
  const compare = ORDERS[sort?.Field ?? 1];
  const sign = sort?.Order === 'ASC' ? 1 : -1;
  return [...leads].sort((a, b) => sign * (compare?.(a, b) ?? 0));
}
