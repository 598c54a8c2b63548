import type { Claim } from './ballot';
import { dice, idOf } from './chance';
import { rounded } from './market';
import type { Building, Project } from './project';
import { UnitStatus } from './unit-status';

/** A kind of home. Its name is its id in filters, lists and charts. */
export interface UnitType {
  name: string;
  letter: string;
  bedrooms: number;
  bathrooms: number;
  area: number;
}

const type = (name: string, letter: string, bedrooms: number, bathrooms: number, area: number) => ({
  name,
  letter,
  bedrooms,
  bathrooms,
  area,
});
export const VILLA: UnitType = type('Villa', 'V', 5, 4, 240);
export const UNIT_TYPES: UnitType[] = [
  type('Studio', 'A', 0, 1, 38),
  type('1 Bedroom', 'B', 1, 1, 48),
  type('2 Bedroom', 'C', 2, 2, 67),
  type('2 Bedroom + Study', 'D', 2, 2, 74),
  type('3 Bedroom', 'E', 3, 2, 95),
  type('4 Bedroom', 'F', 4, 3, 126),
  VILLA,
];

/** Who keeps a unit for a buyer, and until when; without an end until it is released. */
export interface Hold {
  agent: string;
  agentName: string;
  until?: number;
}

/** One home. Every reply about it is written from this record. */
export interface Unit {
  id: string;
  project: Project;
  building: string;
  buildingName: string;
  name: string;
  type: UnitType;
  floorplan: string;
  floor: number;
  price: number;
  status: number;
  hold?: Hold;
  inactive: boolean;
  interests: number;
  /** The ballots that want it, the first in the queue first. */
  priorities: Claim[];
  /** Why nobody may book it. */
  bookingRefusal?: string;
  /** Its price rises while the first booking form is open; the price check then answers with this code. */
  priceChange?: '201' | '202';
  tags: string[];
  remarks: string | null;
  /** Shown on the unit's page when others are interested in it. */
  othersInterest: string;
  /** Shows a price from the register of sales. */
  caveatPrice: boolean;
}

/** A building with its units in rows, the top floor first; null where there is none. */
export interface Plan {
  id: string;
  building: Building;
  floors: string[];
  stacks: string[];
  rows: (Unit | null)[][];
}

const S = UnitStatus;
const SPREAD = [
  [S.AVAILABLE, S.AVAILABLE, S.SOLD, S.AVAILABLE, S.ON_HOLD],
  [S.RESERVED, S.SOLD, S.PRE_RESERVED, S.AVAILABLE, S.SIGNED],
  [S.STAMPED, S.NOT_RELEASED, S.AVAILABLE, S.AVAILABLE, S.MOCK_SOLD],
].flat();
const TAKEN = [
  S.SOLD,
  S.SOLD,
  S.SOLD,
  S.RESERVED,
  S.STAMPED,
  S.SIGNED,
  S.RESERVED,
  S.PRE_RESERVED,
  S.ON_HOLD,
  S.SOLD,
];

const two = (n: number) => String(n).padStart(2, '0');
const upTo = (n: number) => Array.from({ length: n }, (_, i) => i + 1);

/** Prices rise by 0.6 % a floor. */
export const priceOf = ({ market, level }: Project, { area }: UnitType, floor: number) =>
  rounded(market.step, area * market.rate * level * (1 + floor * 0.006));

function tagsOf(building: Building, floor: number, stack: number): string[] {
  if (building.houses) return ['Own garden'];
  return [
    ...(stack === 1 || stack === building.stacks ? ['Corner'] : []),
    ...(floor > building.floors * 0.75 ? ['High floor'] : []),
    ...(stack % 3 === 2 ? ['Pool view'] : []),
  ];
}

/** All units of a project, building by building. The same on every start. */
export function makePlans(project: Project): Plan[] {
  const roll = dice(`${project.organisation}/units of ${project.number}`);
  let next = project.number * 10_000 + 1;
  const status = (floor: number, stack: number): number => {
    if (project.number === 1) return SPREAD[(floor * 4 + stack * 7) % SPREAD.length] ?? S.AVAILABLE;
    return roll.roll() < project.free ? S.AVAILABLE : roll.pick(TAKEN);
  };
  const unit = (building: Building, plan: string, floor: number, stack: number): Unit => {
    const home = building.houses ? VILLA : (UNIT_TYPES[(stack - 1) % 6] ?? VILLA);
    const lot = (floor - 1) * building.stacks + stack;
    // The houses' rows count from 0 in prices and plans, the towers' floors from 1.
    const level = building.houses ? floor - 1 : floor;
    const place = building.houses ? stack - 1 : stack;
    return {
      id: idOf('unit', next++),
      project,
      building: plan,
      buildingName: building.name,
      name: building.houses ? `Lot ${lot}` : `#${two(floor)}-${two(stack)}`,
      type: home,
      floorplan: home.letter + (1 + ((level + place) % (building.houses ? 6 : 4))),
      floor: level,
      price: priceOf(project, home, level),
      status: status(level, place),
      inactive: false,
      interests: 0,
      priorities: [],
      tags: tagsOf(building, floor, stack),
      remarks: null,
      othersInterest: '',
      caveatPrice: false,
    };
  };
  return project.buildings.map((building, i) => {
    const id = idOf('plan', project.number * 100 + i + 1);
    const floors = building.houses ? upTo(building.floors) : upTo(building.floors).reverse();
    return {
      id,
      building,
      floors: floors.map(building.houses ? String : two),
      stacks: upTo(building.stacks).map(two),
      rows: floors.map((floor) =>
        upTo(building.stacks).map((stack) =>
          building.hole?.(floor, stack) ? null : unit(building, id, floor, stack),
        ),
      ),
    };
  });
}
