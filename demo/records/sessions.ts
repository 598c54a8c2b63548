import { createHash } from 'node:crypto';
import { type Organisation } from './organisation';
import type { People, Person } from './people';

/** Who asks, and in which organisation. */
export interface Session {
  person: Person;
  organisation: Organisation;
  /** A buyer who looks around without an account. */
  prospect: boolean;
}

/**
 * The token of a sign-in. It follows from the account, so that a restart of the demo signs nobody out;
 * a password change makes a new one and ends the old.
 */
export const tokenOf = (person: Person, organisation: Organisation): string =>
  createHash('sha256')
    .update(`${person.signIn}/${organisation.code}/${person.passwordsChanged}/${person.password}`)
    .digest('hex');

/** The session behind a user name and a token, unless one of them is wrong. */
export function sessionOf(
  people: People,
  organisations: Map<string, Organisation>,
  { UserName, Password, OrgName }: Record<string, unknown>,
): Session | undefined {
  const person = people.all.find((p) => p.signIn === String(UserName).toLowerCase());
  const organisation = organisations.get(String(OrgName));
  if (!person || !organisation || !person.organisations.includes(organisation.code))
    return undefined;
  return tokenOf(person, organisation) === Password
    ? { person, organisation, prospect: false }
    : undefined;
}
