import { type Ballot, BallotUnitStatus } from './ballot';
import type { Ballots } from './ballots';
import { moment } from './calendar';
import { dice, idOf } from './chance';
import type { Lead } from './lead';
import type { Project } from './project';
import type { Unit } from './unit';
import { UnitStatus } from './unit-status';

/** The queue of Harbour One's #05-02: one that bought, two that wait, one that has stepped back. */
const QUEUE: [buyer: string, agent: string, status?: number][] = [
  ['Yara Said', 'Ann Lee', BallotUnitStatus.BOUGHT],
  ['Dana Koh', 'Ann Lee'],
  ['Omar Aziz', 'Ann Lee', BallotUnitStatus.NOT_BUYING],
  ['Theo Marsh', 'Ben Tan'],
];

const LONGEST_QUEUE = 5;

/** How many ballots the projects of these numbers have. */
const COUNTS: Partial<Record<number, number>> = { 5: 45, 6: 3, 7: 20 };

/** The ballots of a project at the start. Their numbers begin with the project's: B-5001 is the first of the fifth. */
export function addBallots(
  ballots: Ballots,
  project: Project,
  units: () => Unit[],
  leads: readonly Lead[],
): void {
  const add = (n: number, values: Partial<Ballot>) =>
    ballots.add(project, {
      number: `B-${project.number * 1000 + n}`,
      fields: {
        PaymentMethod: String(1 + (n % 2)),
        PaymentReference: String(400_120 + n),
        SalesRep: values.agentName ?? '',
      },
      ...values,
    });

  if (project.number === 1) {
    const wanted = units().filter((one) => one.name === '#05-02' && one.buildingName === 'Tower A');
    QUEUE.forEach(([buyer, agentName, status], i) => {
      const buyers = leads.filter(({ name }) => name === buyer).slice(0, 1);
      const ballot = add(i + 1, { buyers, agentName, created: moment(i - 6, 11, 15) });
      ballots.claim(ballot, wanted).forEach((claim) => (claim.status = status));
    });
  }

  const count = COUNTS[project.number];
  if (!count) return;
  const roll = dice(`DEMO/ballots of ${project.number}`);
  const free = units().filter(({ status }) => status === UnitStatus.AVAILABLE);
  // The project's own leads first; the others are taken from the end, away from the special cases.
  const people = [...leads.filter((lead) => lead.project === project), ...[...leads].reverse()];
  for (let n = 1; n <= count; n++) {
    const created = moment(Math.floor((n - count) / 4) - 1, 10, n);
    const agentName = people[n - 1]?.agent?.name ?? 'Ann Lee';
    const cheque = { id: idOf('file', 700_000 + project.number * 100 + n), type: 'pdf' };
    const ballot = add(n, {
      buyers: people.slice(n - 1, n).concat(n % 3 === 1 ? people.slice(n + 60, n + 61) : []),
      documents: [{ ...cheque, template: 'ballot-cheque', time: created, by: agentName }],
      event: project.number === 7 ? 1 + (n % 2) : undefined,
      agentName,
      created,
    });
    if (project.number === 7) continue;
    const open = free.filter(({ priorities }) => priorities.length < LONGEST_QUEUE).slice(0, 24);
    const choices = Array.from({ length: 1 + (n % 3) }, () => roll.pick(open));
    const [first] = ballots.claim(ballot, choices);
    if (first && n % 7 === 0) first.status = BallotUnitStatus.NOT_BUYING;
  }
}
