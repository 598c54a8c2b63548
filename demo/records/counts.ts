import { UNIT_STATUSES } from './unit-status';
import type { World } from './world';

/** What people and tests rely on in the demo organisation, and what is there. */
function counts(world: World): [what: string, expected: number, found: number][] {
  const own = [...world.projects.values()].filter((project) => project.organisation === 'DEMO');
  const units = (name: string) => {
    const project = own.find((one) => one.name === name);
    return project ? world.units.of(project) : [];
  };
  const harbour = units('Harbour One');
  const linden = units('Linden Court');
  const statuses = new Set(harbour.map((unit) => String(unit.status)));
  return [
    ['own projects', 45, own.length],
    ['featured projects', 7, own.filter((project) => project.featured).length],
    ['marketplace projects', 14, world.listings.length],
    ['agents', 24, world.people.byName('grace@demo.test').team.length],
    ['units of Harbour One', 248, harbour.length],
    [
      'floor plans of Harbour One',
      30,
      new Set(harbour.map((unit) => unit.floorplan).filter(Boolean)).size,
    ],
    ['unit statuses in Harbour One', 9, UNIT_STATUSES.filter(({ Id }) => statuses.has(Id)).length],
    ['units of Linden Court', 100, linden.length],
    [
      'units of its first tower',
      60,
      linden.filter((unit) => unit.buildingName === 'Tower 1').length,
    ],
    ['units that Ann holds', 2, world.units.heldBy(world.people.byName('ann@demo.test')).length],
  ];
}

/** One sentence for each count that is wrong. */
export const wrongCounts = (world: World): string[] =>
  counts(world)
    .filter(([, expected, found]) => expected !== found)
    .map(([what, expected, found]) => `${what}: ${found} instead of ${expected}`);
