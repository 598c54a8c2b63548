import { moment } from './calendar';
import { hasInterestCases, interestsIn } from './interest-cases';
import type { People } from './people';
import type { Plan, Unit } from './unit';
import { UnitStatus } from './unit-status';

export const HOLD_TIME = 30 * 60_000;

/** The units of Harbour One's first tower that each show one thing. */
function harbourCases(units: Unit[], people: People): void {
  const ann = people.byName('ann@demo.test');
  const ben = people.byName('ben@demo.test');
  const cara = people.byName('cara@demo.test');
  const free = { status: UnitStatus.AVAILABLE };
  const cases: Record<string, Partial<Unit>> = {
    '#05-02': free,
    '#06-02': {
      status: UnitStatus.ON_HOLD,
      hold: { agent: ann.agent, agentName: ann.name, until: Date.now() + HOLD_TIME },
    },
    '#06-03': { status: UnitStatus.ON_HOLD, hold: { agent: ben.agent, agentName: ben.name } },
    '#07-01': { status: UnitStatus.NOT_RELEASED },
    '#08-01': { ...free, tags: ['Corner', 'High ceiling', 'Pool view', 'Two balconies'] },
    '#08-02': { ...free, remarks: 'Show this one first: the kitchen is already in.' },
    '#08-03': { ...free, floorplan: '' },
    '#08-04': {
      ...free,
      othersInterest: 'Two other buyers are interested in this unit.',
    },
    '#08-05': { ...free, caveatPrice: true },
    '#09-01': { ...free, bookingRefusal: 'This unit is kept for the show flat.' },
    '#09-02': { ...free, priceChange: '202' },
    '#09-03': { ...free, priceChange: '201' },
    '#11-01': { inactive: true },
  };
  for (const unit of units) {
    if (hasInterestCases(unit)) unit.interests = interestsIn(unit.name);
    if (unit.buildingName === 'Tower A') Object.assign(unit, cases[unit.name]);
    if (unit.buildingName !== 'Tower A' && /^(#03-01|Lot 9)$/.test(unit.name)) unit.inactive = true;
    // Her booking of it is still in progress.
    if (unit.buildingName === 'Tower B' && unit.name === '#09-04')
      unit.hold = { agent: cara.agent, agentName: cara.name };
    // So that the small towers have a sale too.
    if (/^Tower [DEF]$/.test(unit.buildingName) && unit.name === '#02-02')
      unit.status = UnitStatus.SOLD;
    if (unit.floorplan === 'V6') unit.status = UnitStatus.SOLD;
  }
}

/** Linden Court: a price to check sums by hand, and a second project with a unit on hold by Ann. */
function lindenCases(units: Unit[], people: People): void {
  const ann = people.byName('ann@demo.test');
  const named = (name: string) => units.find((unit) => unit.name === name);
  Object.assign(named('#07-02') ?? {}, {
    price: 1000,
    status: UnitStatus.RESERVED,
  });
  Object.assign(named('#03-01') ?? {}, {
    status: UnitStatus.ON_HOLD,
    hold: { agent: ann.agent, agentName: ann.name, until: moment(1, 18) },
  });
}

/** Sets the single units that have something to show, once the bulk is made. */
export function setCases(plans: Plan[], project: number, people: People): void {
  const units = plans.flatMap((plan) => plan.rows.flat()).filter((unit) => unit !== null);
  const colleagues = people.all.filter((person) => person.about === 'colleague');
  const held = units.filter((unit) => unit.status === UnitStatus.ON_HOLD);
  held.forEach((unit, i) => {
    const by = colleagues[i % colleagues.length];
    if (by) unit.hold = { agent: by.agent, agentName: by.name };
  });
  if (project === 1) harbourCases(units, people);
  if (project === 4) lindenCases(units, people);
  for (const unit of units) if (unit.status !== UnitStatus.ON_HOLD) unit.hold = undefined;
}
