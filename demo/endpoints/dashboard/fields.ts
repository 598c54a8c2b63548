import type { Call } from '../../contract/endpoint';
import {
  choice,
  type Fields,
  flag,
  nullable,
  number,
  optional,
  recordOf,
  text,
} from '../../contract/kinds';
import type { Lead } from '../../records/lead';
import { type LeadFilter, passes } from '../../records/lead-filter';
import type { Person } from '../../records/people';
import type { Project } from '../../records/project';
import { lets } from '../../records/project-filters';
import { leadFilter, leadsOf, pageOf } from '../lead-fields';

/** The lead filter with a widget's own fields in it. */
export const filterWith = <F extends Fields>(fields: F) => recordOf({ ...leadFilter, ...fields });

export const paging = { PageIndex: optional(number), PageSize: optional(number) };
export const period = { Period: optional(choice) };
/** The app sends the whole entry of its stored list. */
const sortOption = recordOf({
  Name: optional(text),
  Field: optional(choice),
  Order: optional(text),
  IsDefault: optional(flag),
});
export const sorting = { Sort: optional(nullable(sortOption)) };

/** One page of rows; without a size, or with -1, the first page has all. */
export function paged<T>(rows: T[], filter: { PageIndex?: number; PageSize?: number }): T[] {
  const { PageIndex = 1, PageSize = -1 } = filter;
  return pageOf(rows, PageIndex, PageSize > 0 ? PageSize : rows.length);
}

/** Rows that come best first, or by name where the sort order's `Field` is 1. */
export function inOrder<T>(
  rows: T[],
  sort: { Field?: string | number } | null | undefined,
  nameOf: (row: T) => string,
): T[] {
  if (String(sort?.Field) !== '1') return rows;
  return [...rows].sort((a, b) => nameOf(a).localeCompare(nameOf(b)));
}

/** Exactly the leads that the lead list shows this user for a filter. */
export const leadsIn = (call: Call, filter: LeadFilter): Lead[] =>
  leadsOf(call)
    .seenBy(call.session.person)
    .filter((lead) => passes(lead, filter));

/** The agents of the user's team that a filter lets through. */
export const agentsIn = ({ world, session }: Call, filter: LeadFilter): Person[] =>
  world.teamOf(session).filter(({ agent }) => lets(filter.Agent, agent));

/** The projects that the filter offers and lets through. */
export const projectsIn = ({ world, session }: Call, filter: LeadFilter): Project[] =>
  world
    .projectsOf(session.organisation)
    .slice(0, 8)
    .filter(({ id }) => lets(filter.Property, id));
