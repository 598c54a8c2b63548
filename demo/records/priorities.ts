import { moment } from './calendar';
import { idOf } from './chance';

/** What became of a ballot's claim to a unit; none while it waits. */
export const BallotUnitStatus = { BOUGHT: 1, SOLD_TO_OTHER: 2, NOT_BUYING: 3 } as const;

/** A ballot in the queue of a unit. */
export interface Priority {
  ballot: string;
  number: string;
  buyer: string;
  agentName: string;
  created: number;
  status?: number;
}

/** A queue with a ballot of each kind: one that bought, two that wait, one that has stepped back. */
export function makePriorities(): Priority[] {
  const rows: [buyer: string, agent: string, status?: number][] = [
    ['Yara Said', 'Ann Lee', BallotUnitStatus.BOUGHT],
    ['Dana Koh', 'Ann Lee'],
    ['Omar Aziz', 'Ann Lee', BallotUnitStatus.NOT_BUYING],
    ['Theo Marsh', 'Ben Tan'],
  ];
  return rows.map(([buyer, agentName, status], i) => ({
    ballot: idOf('ballot', i + 1),
    number: `B-${1001 + i}`,
    buyer,
    agentName,
    created: moment(i - 6, 11, 15),
    status,
  }));
}
