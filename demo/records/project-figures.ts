import type { Building, Project } from './project';
import { UNIT_TYPES, type UnitType, VILLA, priceOf } from './unit';

/** Kinds of home in a building. */
const typesIn = (building: Building): UnitType[] =>
  building.houses ? [VILLA] : UNIT_TYPES.slice(0, Math.min(building.stacks, 6));

/** The lowest price of a project and the home it is for, worked out without creating its units. */
export function cheapest(project: Project): { price: number; area: number } | undefined {
  return project.buildings
    .filter(({ floors }) => floors > 0)
    .flatMap((building) =>
      typesIn(building).map((type) => ({
        price: priceOf(project, type, building.houses ? 0 : 1),
        area: type.area,
      })),
    )
    .sort((a, b) => a.price - b.price)[0];
}

const unitsIn = ({ floors, stacks, hole }: Building): number => {
  const places = Array.from({ length: floors * stacks }, (_, i) => i);
  return places.filter((i) => !hole?.(Math.floor(i / stacks) + 1, (i % stacks) + 1)).length;
};

/** How many units a project has, worked out without creating them. */
export const unitCount = (project: Project): number =>
  project.buildings.reduce((sum, building) => sum + unitsIn(building), 0);
