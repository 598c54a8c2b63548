import { type Ballot, BallotUnitStatus, type Claim } from './ballot';
import { idOf } from './chance';
import type { Project } from './project';
import type { Unit } from './unit';

/** The one store of ballots. It keeps the queues of the units in step. */
export class Ballots {
  private list: Ballot[] = [];
  private last = 0;

  /** The ballots of a project, the oldest first. */
  of(project: Project | undefined): Ballot[] {
    return this.list.filter((ballot) => ballot.project === project);
  }

  find(id: unknown): Ballot | undefined {
    return this.list.find((ballot) => ballot.id === id);
  }

  add(project: Project, values: Partial<Ballot>): Ballot {
    const empty = { number: '', fields: {}, documents: [], buyers: [], claims: [], agentName: '' };
    const id = idOf('ballot', ++this.last);
    const ballot = { id, project, created: Date.now(), ...empty, ...values };
    this.list.push(ballot);
    return ballot;
  }

  /** Sets the units that a ballot asks for. It keeps its place in a queue that it stood in, and joins the others last. */
  claim(ballot: Ballot, units: Unit[]): Claim[] {
    const before = ballot.claims;
    for (const { unit } of before.filter(({ unit }) => !units.includes(unit)))
      unit.priorities = unit.priorities.filter((claim) => claim.ballot !== ballot);
    ballot.claims = [...new Set(units)].map((unit) => {
      const claim = before.find((one) => one.unit === unit) ?? { ballot, unit };
      if (!before.includes(claim)) unit.priorities.push(claim);
      return claim;
    });
    return ballot.claims;
  }

  /** A unit was booked, by a ballot or without one: nobody in its queue waits any more. */
  booked(unit: Unit, ballotId?: string | null): void {
    const { BOUGHT, SOLD_TO_OTHER } = BallotUnitStatus;
    for (const claim of unit.priorities)
      claim.status = claim.ballot.id === ballotId ? BOUGHT : (claim.status ?? SOLD_TO_OTHER);
  }

  remove(ballot: Ballot): void {
    this.claim(ballot, []);
    this.list = this.list.filter((other) => other !== ballot);
  }
}
