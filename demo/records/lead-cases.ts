import { moment } from './calendar';
import { type Dice, dice, idOf } from './chance';
import { type Lead, newLead } from './lead';
import type { Person } from './people';
import type { Project } from './project';

const MINUTE = 60_000;

/** A lead of Ann's team: its project by number (0 none), its agent by first name ("" none). */
type Row = [project: number, agent: string, stage: string, more?: Partial<Lead>];

const named = (name: string, more: Partial<Lead> = {}): Partial<Lead> => ({
  name,
  email: `${name.toLowerCase().replace(' ', '.')}@x.test`,
  ...more,
});

const dana = (more: Partial<Lead>): Partial<Lead> => ({
  name: 'Dana Koh',
  mobile: '+65 81234567',
  email: 'dana@x.test',
  fields: {
    BirthDate: '1988-03-05T00:00:00',
    Address1: '12 Lantern Quay',
    Nationality: 1,
    HeardFrom: 7,
    Wishes: '1,3',
    Budget: 1800000,
  },
  ...more,
});

/** The leads with a purpose, in the order of their numbers. */
const cases = (): Row[] => [
  [
    1,
    'Ann',
    'S3',
    dana({
      status: 'T1',
      qualification: 0,
      created: moment(-8, 9),
      enquiries: [
        { source: 1, campaign: 1, time: moment(-8, 9) },
        { source: 3, campaign: 2, time: moment(-70, 15) },
        { source: 5, time: moment(-88, 11) },
      ],
    }),
  ],
  [1, 'Ann', 'S1', named('Nils Berg', { enquiries: [], qualification: 3 })],
  [1, 'Ann', 'S1', named('Mia Chua', { favourite: true, status: 'T1' })],
  [1, 'Ann', 'S2', named('Omar Aziz', { created: moment(-60, 10), contacted: moment(-35, 11) })],
  [1, 'Ann', 'S1', named('Rosa Vega', { blocked: 'Another agency registered this buyer first.' })],
  [1, 'Ben', 'S1', named('Theo Marsh', { status: '', created: moment(-33, 10) })],
  [1, 'Ann', 'S1', named('Uma Rao', { mobile: '', email: '' })],
  [0, 'Ann', 'S1', named('Vera Kim')],
  [
    1,
    'Ann',
    'S1',
    named('Wen Hao', { mobile: '+65 9123 4567', enquiries: [{ source: 5, time: moment(-20) }] }),
  ],
  [1, 'Ann', 'S4', named('Yara Said', { repeatBuyer: true })],
  [1, 'Ann', 'S2', named('Zoe Quek', { refusedForInterests: true })],
  // Not on the first page of a list.
  [1, 'Ann', 'S1', { name: 'Lee <b>Bold</b>', email: 'lee.bold@x.test', updated: moment(-30) }],
  [2, 'Ann', 'S2', dana({ status: 'T2', qualification: 3 })],
  [4, 'Ann', 'S5', dana({ status: 'T1', qualification: 1, booked: true })],
];

const times = <T>(count: number, value: T): T[] => Array<T>(count).fill(value);

/** What fills the team up to 60 leads: 25 new, 25 ongoing, 4 won and 6 lost. */
function teamRows(roll: Dice): Row[] {
  const unassigned = [1, 1, 2, 3, 4, 5, 6].map((project): Row => [project, '', 'S1']);
  const projects = [11, 6, 5, 4, 5, 4, 4].flatMap((count, i) => times(count, i + 1));
  const stages = [10, 7, 5, 4, 3, 4, 6].flatMap((count, i) => times(count, `S${i + 1}`));
  let lost = 0;
  const assigned = stages.map((stage, i): Row => {
    const project = projects.splice(roll.whole(0, projects.length - 1), 1)[0] ?? 1;
    const agent = ['Ben', 'Cara', 'Ben', 'Ann', 'Ben', 'Cara'][i % 6] ?? '';
    const reason = stage === 'S7' && ++lost <= 4 ? `R${lost}` : undefined;
    return [project, agent, stage, reason ? { lost: { reason, remarks: 'May ask again.' } } : {}];
  });
  return [...unassigned, ...assigned];
}

/** Four leads in Harbour One for each agent outside the team; the last agent has no open one. */
const otherRows = (others: Person[], roll: Dice): Row[] =>
  others.flatMap(({ name }, n) =>
    times(4, name).map((agent, i): Row => {
      const stage = n === others.length - 1 ? 6 + (i % 2) : i ? roll.whole(1, 7) : 2;
      return [1, agent, `S${stage}`];
    }),
  );

const words = (text: string) => text.split(' ');
const FIRST = words(
  'Adam Aisha Arjun Bella Caleb Clara Daniel Devi Ethan Farah Gavin Hazel Imran Ivy Jonas Julia Kiran Lara Lucas Mei Nadia Oscar Paula Quentin Rachel Ravi Sara Simon Tara Tomas Umar Valerie Victor Wendy Xavier Yasmin Yusuf Zara Zack Elise',
);
const FAMILY = words(
  'Abbas Ang Baker Chan Chew Costa Dass Eng Fong Gan Gomez Heng Ismail Jain Kaur Khoo Kumar Lam Leong Low Mendes Nair Neo Osman Pang Pillai Reyes Seah Shah Silva Sng Tang Teo Tham Toh Varga Wee Yap Yeoh Zhou',
);

const nameOf = (number: number) =>
  `${FIRST[number % 40]} ${FAMILY[(number * 7 + Math.floor(number / 40)) % 40]}`;

/** The buyer of the booking with this number, who is in no list of leads. */
export function buyerOf(number: number) {
  const { name, email } = named(nameOf(number + 500));
  return { Name: name, Mobile: `+65 9${1000000 + ((number * 48611) % 8000000)}`, Email: email };
}

/** The random data of the lead with this number. No name and no phone occurs twice. */
function madeUp(number: number, stage: string, roll: Dice): Partial<Lead> {
  const name = nameOf(number);
  const age = stage === 'S1' ? roll.whole(1, 20) : roll.whole(8, 90);
  const created = moment(-age, roll.whole(9, 18), roll.whole(0, 59));
  const contacted = stage === 'S1' ? undefined : moment(-roll.whole(1, Math.min(age - 1, 25)), 12);
  return named(name, {
    mobile: `+65 8${2000000 + ((number * 48611) % 7000000)}`,
    status: roll.pick(['T1', 'T2', 'T2', 'T3']),
    qualification: roll.pick([0, 0, 1, 2, 3, 3]),
    enquiries: [{ source: roll.whole(1, 4), campaign: roll.pick([2, undefined]), time: created }],
    created,
    contacted,
    updated: contacted ?? created,
    ...(stage === 'S6' && { booked: true }),
  });
}

/** The leads of an organisation as they are at the start, still without tasks. */
export function makeLeads(organisation: string, projects: Project[], agents: Person[]): Lead[] {
  const roll = dice(`${organisation}/leads`);
  const special = cases();
  const rows = rowsOf(organisation, special, agents, roll);
  const agentCalled = (called: string) =>
    organisation === 'DEMO' ? agents.find(({ name }) => name.startsWith(called)) : agents.at(-1);
  return rows.map(([project, agent, stage, more], i) =>
    newLead(idOf('lead', i + 1), {
      ...madeUp(i + 1, stage, roll),
      project: projects[project - 1],
      agent: agent ? agentCalled(agent) : undefined,
      stage,
      // Nearly all special cases lead their lists, in the order of their numbers.
      ...(i < special.length && { updated: Date.now() - (i + 1) * MINUTE }),
      ...more,
    }),
  );
}

function rowsOf(organisation: string, special: Row[], agents: Person[], roll: Dice): Row[] {
  if (organisation === 'DEMO')
    return [...special, ...teamRows(roll), ...otherRows(agents.slice(3), roll)];
  return ['AGENCY', 'SAFE', 'CALLS', 'VIEW'].includes(organisation) ? special.slice(0, 12) : [];
}

/** The lead that is offered to Ben first. */
export const OFFERED_LEAD = idOf('lead', 400);
/** The lead that is assigned directly to whoever answers an offer. */
export const GIVEN_LEAD = idOf('lead', 401);

/** The two leads in the queue. */
export function waitingLeads([harbour, quay]: Project[]): Lead[] {
  const waiting = (id: string, name: string, mobile: string, project?: Project) =>
    newLead(id, named(name, { mobile, project, enquiries: [{ source: 1, time: Date.now() }] }));
  return [
    waiting(OFFERED_LEAD, 'Iris Calder', '+65 81000400', harbour),
    waiting(GIVEN_LEAD, 'Noah Brandt', '+65 81000401', quay),
  ];
}
