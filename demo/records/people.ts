import { dice, idOf } from './chance';

/** Everybody's password until it is changed; printed at the start. */
export const PASSWORD = 'Norvale-1';
/** The two-factor code that is right. */
export const PIN = '123456';

/** Somebody who can sign in, and the agent that leads, holds and bookings name. */
export interface Person {
  signIn: string;
  name: string;
  agent: string;
  /** What makes this account worth a try. */
  about: string;
  organisations: string[];
  password: string;
  /** Counts password changes: each ends the tokens before it. */
  passwordsChanged: number;
  /** The second step that is still owed: 20 set up, 21 code. */
  owes?: '20' | '21';
  /** What the sync has to say about the account. */
  notice?: 'expired' | 'expires soon' | 'outdated';
  /** Agents whose work this person sees, the person first. */
  team: string[];
  queues: number;
  online: boolean;
  photo: string;
  email: Record<string, unknown>;
  push: { DisableAlerts: boolean; DisableAnnouncements: boolean; Property: string[] };
}

type Row = [
  signIn: string,
  name: string,
  organisations: string,
  about: string,
  more?: Partial<Person>,
];

const ROWS: Row[] = [
  [
    'ann@demo.test',
    'Ann Lee',
    'DEMO MINI STOCK AGENCY',
    'manager of three, several organisations (choose Demo Homes)',
  ],
  ['ben@demo.test', 'Ben Tan', 'DEMO', 'sales representative with an offered lead', { queues: 2 }],
  [
    'cara@demo.test',
    'Cara Lim',
    'DEMO',
    'sales representative, offline, two queues',
    { queues: 2, online: false },
  ],
  ['grace@demo.test', 'Grace Ong', 'DEMO', 'head of sales, sees all 24 agents'],
  ['eve@demo.test', 'Eve Sim', 'DEMO', 'her password has expired', { notice: 'expired' }],
  ['finn@demo.test', 'Finn Ho', 'DEMO', 'his password expires soon', { notice: 'expires soon' }],
  ['olga@demo.test', 'Olga Yeo', 'DEMO', 'is told that the app is too old', { notice: 'outdated' }],
  ['cho@safe.test', 'Cho Park', 'SAFE', 'has to set up two-factor sign-in', { owes: '20' }],
  ['dee@safe.test', 'Dee Wong', 'SAFE', 'is asked for a two-factor code', { owes: '21' }],
  ['ivo@agency.test', 'Ivo Marsh', 'AGENCY', 'agency that sells for developers'],
  ['gil@calls.test', 'Gil Santos', 'CALLS', 'calls go through the server'],
  ['hana@view.test', 'Hana Mori', 'VIEW', 'may look at leads, not change them'],
  ['lou@qdr.test', 'Lou Adler', 'qdr', 'other booking texts'],
];

/** The agent who signed in by the portal's token. */
export const PORTAL_TOKEN = 'portal-demo';
const VISITOR_ROW: Row = ['', 'Visitor', 'DEMO', 'prospect', { online: false }];
const PORTAL_ROW: Row = ['pat@demo.test', 'Pat Quinn', 'DEMO', 'portal user'];

const FIRST =
  'Alicia Brandon Chloe Darren Elaine Felix Gwen Hugo Irene Jasper Kelly Leon Maya Nathan Priya Ryan Sofia'.split(
    ' ',
  );
const FAMILY =
  'Chong Das Foo Goh Hassan Iyer Koh Lau Menon Ng Ooi Pereira Quek Rahim Soh Tay Voon'.split(' ');

/** A name's first letters, as on a badge. */
export const initials = (name: string): string =>
  name
    .split(/\s+/)
    .map((part) => part[0] ?? '')
    .join('')
    .slice(0, 2)
    .toUpperCase();

function person([signIn, name, organisations, about, more]: Row, n: number): Person {
  return {
    signIn,
    name,
    about,
    agent: idOf('agent', n),
    organisations: organisations.split(' '),
    password: PASSWORD,
    passwordsChanged: 0,
    team: [idOf('agent', n)],
    queues: 1,
    online: true,
    photo: '',
    email: { Signature: `${name}\n${signIn}`, ReplyTo: signIn },
    push: { DisableAlerts: false, DisableAnnouncements: false, Property: [] },
    ...more,
  };
}

/** Colleagues of the DEMO organisation who never sign in here but fill lists and rankings. */
function colleagues(): Person[] {
  const families = [...FAMILY];
  const roll = dice('DEMO/agents');
  return FIRST.map((first, i) => {
    const family = families.splice(roll.whole(0, families.length - 1), 1)[0] ?? '';
    const signIn = `${first}.${family}@demo.test`.toLowerCase();
    return person(
      [signIn, `${first} ${family}`, 'DEMO', 'colleague', { online: i % 3 > 0 }],
      101 + i,
    );
  });
}

/** Everybody, those worth a first look first. */
export interface People {
  all: Person[];
  /** The accounts that the start prints. */
  shown: Person[];
  portal: Person;
  /** The buyer who looks around without an account on this device. */
  visitorOn(device: string): Person;
  byName(signIn: string): Person;
}

/** The people as they are before anybody touched anything. */
export function makePeople(): People {
  const shown = ROWS.map((row, i) => person(row, i + 1));
  const others = colleagues();
  const portal = person(PORTAL_ROW, 90);
  const visitors = new Map<string, Person>();
  const visitorOn = (device: string) => {
    const known = visitors.get(device);
    const visitor = known ?? person(VISITOR_ROW, 1000 + visitors.size);
    visitors.set(device, visitor);
    return visitor;
  };
  const all = [...shown, ...others, portal];
  const byName = (signIn: string) => {
    const found = all.find((p) => p.signIn === signIn.trim().toLowerCase());
    if (!found) throw new Error(`Nobody is called ${signIn}`);
    return found;
  };
  const agents = [...shown.filter((p) => p.signIn.endsWith('@demo.test')), ...others];
  const grace = byName('grace@demo.test');
  grace.team = [grace, ...agents.filter((p) => p !== grace)].map((p) => p.agent);
  byName('ann@demo.test').team = ['ann', 'ben', 'cara'].map((p) => byName(`${p}@demo.test`).agent);
  byName('ann@demo.test').push.Property = [idOf('project', 4)];
  return { all, shown, portal, visitorOn, byName };
}
