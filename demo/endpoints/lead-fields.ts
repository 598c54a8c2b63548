import type { Call } from '../contract/endpoint';
import { choice, listOf, nullable, number, optional, text } from '../contract/kinds';
import type { Leads } from '../records/leads';
import type { Person } from '../records/people';
import { refuse } from './account-rules';

const chosen = optional(nullable(listOf(choice)));

/** The lists of the lead filter, which the dashboard and the notices send too. */
export const leadFilter = {
  Tag: chosen,
  Stage: chosen,
  Status: chosen,
  Task: optional(nullable(listOf(number))),
  Property: chosen,
  Agent: chosen,
  Source: chosen,
  Campaign: chosen,
  LeadQualification: chosen,
};

/** A stage, status or project, which a lead may lack: it is sent back as the record had it. */
export const perhaps = optional(nullable(text));

/** The leads of the organisation that asks. */
export const leadsOf = ({ world, session }: Call): Leads => world.leadsOf(session.organisation);

/** Who gets a lead, by the id that a form sends; the portal's user may have leads, too. */
export const agentWith = (id: unknown, { world, session }: Call): Person | undefined =>
  world.people.all.find(
    ({ agent, organisations }) => agent === id && organisations.includes(session.organisation.code),
  );

/** The reply about a lead that was deleted, or never was. */
export const NO_LEAD = refuse('This lead no longer exists.');

/** One page of a list; pages count from 1. */
export const pageOf = <T>(list: T[], index: number, size = 10): T[] =>
  list.slice((index - 1) * size, index * size);
