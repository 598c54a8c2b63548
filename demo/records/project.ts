import { dice, idOf } from './chance';
import { INDONESIA, MALAYSIA, type Market, SINGAPORE } from './market';
import { MARKETPLACE, OWN_PROJECTS, type ProjectRow, SMALL_PROJECTS } from './project-names';

/** A tower, or rows of houses. */
export interface Building {
  name: string;
  floors: number;
  stacks: number;
  houses?: true;
  /** A place in the tower without a unit. */
  hole?: (floor: number, stack: number) => boolean;
}

/** A project in the demo's own format; the endpoints convert it to the service's. */
export interface Project {
  id: string;
  number: number;
  organisation: string;
  name: string;
  kind: string;
  location: string;
  street: string;
  tenure: string;
  line: string;
  developer: string;
  market: Market;
  /** Its price level; Harbour One has 1. */
  level: number;
  buildings: Building[];
  /** Share of units that are still for sale at the start. */
  free: number;
  featured: boolean;
  pictures: number;
  /** Which building the pictures show. */
  face: number;
  /** Another developer's listing. */
  listing: boolean;
  /** The own project that a listing stands for. */
  standsFor?: string;
  launch: number;
  ready: number;
}

const tower = (name: string, floors: number, stacks: number): Building => ({
  name,
  floors,
  stacks,
});
const houses = (name: string, rows: number, lots: number): Building => ({
  name,
  floors: rows,
  stacks: lots,
  houses: true,
});

/** The price level of a district. */
const LEVELS: Record<string, number> = {
  Central: 1.12,
  'Harbour East': 1.05,
  Riverside: 0.98,
  'South Bay': 0.94,
  'Garden Ring': 0.86,
  'North Hill': 0.8,
  'West Vale': 0.74,
};

const HARBOUR_ONE: Building[] = [
  tower('Tower A', 20, 6),
  { ...tower('Tower B', 12, 4), hole: (floor, stack) => floor > 10 && stack > 2 },
  tower('Tower C', 8, 3),
  ...['D', 'E', 'F'].map((letter) => tower(`Tower ${letter}`, 5, 2)),
  houses('Garden Villas', 3, 10),
  tower('Sky Deck', 0, 0),
];

/** What sets single projects of DEMO apart, by number; the marketplace lists the first two with the same facts. */
const SPECIAL: Record<number, Partial<Project>> = {
  1: { buildings: HARBOUR_ONE, pictures: 5, level: 1, launch: -410, ready: 819 },
  2: {
    market: MALAYSIA,
    buildings: [tower('North Wing', 12, 6), tower('South Wing', 8, 4)],
    free: 0.55,
    level: 0.96,
    launch: -356,
    ready: 1332,
  },
  3: {
    market: INDONESIA,
    buildings: [houses('Terrace', 3, 12), tower('Grove House', 5, 4)],
    free: 0.4,
  },
  4: { buildings: [tower('Tower 1', 10, 6), tower('Tower 2', 10, 4)], free: 0.3 },
  5: { buildings: [tower('Opal East', 15, 6)], free: 0.65 },
  6: { buildings: [tower('Fern A', 9, 5), tower('Fern B', 9, 5)], free: 1, launch: 60 },
  7: { buildings: [tower('Warehouse 1', 6, 5), tower('Warehouse 2', 6, 5)], free: 0.5 },
  8: { buildings: [], launch: 110 },
  9: { buildings: [tower('Sixty Sky', 60, 20)], free: 0.45 },
  10: {
    buildings: 'ABCDEFGHIJ'.split('').map((letter) => tower(`Tower ${letter}`, 50, 10)),
    free: 0.35,
  },
  11: { pictures: 0, buildings: [houses('The Lane', 3, 4)] },
  12: { pictures: 1 },
  13: { pictures: 7, buildings: [houses('The Gables', 1, 7)] },
  14: { buildings: [houses('The Mews', 2, 6)] },
};
const FEATURED = [1, 2, 5, 13, 20, 21, 22];
/** Houses that suit a project's name, by its number: low ones for rows of houses, a tall one for sixty floors. */
const FACES: Record<number, number> = {
  ...{ 1: 13, 2: 17, 3: 103, 4: 20, 5: 21, 6: 24, 7: 3, 9: 111, 10: 109, 13: 4, 14: 15 },
  ...{ 26: 86, 34: 106, 40: 80, 45: 12, 501: 13, 502: 17, 510: 102, 513: 7 },
};

function project(
  row: ProjectRow,
  number: number,
  organisation: string,
  more: Partial<Project>,
): Project {
  const [name, kind, location, street, tenure, line] = row;
  const roll = dice(`${organisation}/project ${number}`);
  return {
    id: idOf('project', number),
    number,
    organisation,
    name,
    kind,
    location,
    street,
    tenure,
    line,
    developer: 'Demo Homes',
    market: SINGAPORE,
    level: (LEVELS[location] ?? 1) + roll.whole(-5, 5) / 100,
    buildings: [tower('Tower 1', 4, 3)],
    free: roll.whole(15, 80) / 100,
    featured: false,
    pictures: roll.whole(3, 5),
    face: FACES[number] ?? number + 30,
    listing: false,
    launch: roll.whole(-700, -30),
    ready: roll.whole(300, 1500),
    ...more,
  };
}

const own = () =>
  OWN_PROJECTS.map((row, i) => {
    const number = i + 1;
    return project(row, number, 'DEMO', {
      featured: FEATURED.includes(number),
      ...SPECIAL[number],
    });
  });

const listings = () =>
  MARKETPLACE.map(([...row], i) => {
    const developer = row.pop() ?? '';
    const number = 501 + i;
    return project(row as unknown as ProjectRow, number, 'marketplace', {
      developer,
      listing: true,
      featured: i < 7,
      buildings: [tower('Tower 1', 8, 4)],
      face: FACES[number] ?? number - 415,
      ...(i < 2 && { ...SPECIAL[i + 1], standsFor: idOf('project', i + 1) }),
    });
  });

/** The smaller organisations, each with a thousand project numbers of its own. */
const SMALL = ['MINI', 'STOCK', 'AGENCY', 'SAFE', 'CALLS', 'VIEW', 'qdr'];
const small = (organisation: string, place: number) =>
  SMALL_PROJECTS.map((row, i) =>
    project(row, (place + 1) * 1000 + i + 1, organisation, {
      featured: i === 0,
      buildings: [tower('Tower 1', 8, 4), tower('Tower 2', 6, 3)],
      face: 60 + place * 3 + i,
    }),
  );

/** Every project of every organisation, and the marketplace. */
export const makeProjects = (): Project[] => [...own(), ...listings(), ...SMALL.flatMap(small)];
