/*
 * Counts units by status and shapes the counts into charts, one for each project, unit type or
 * building. `chartOf` builds a chart from any set of units, and the two endpoints differ in how
 * they choose and order those sets.
 */
import { signedIn } from '../../contract/endpoint';
import { number, optional } from '../../contract/kinds';
import type { Unit } from '../../records/unit';
import { UNIT_STATUSES, UnitStatus } from '../../records/unit-status';
import { refuse } from '../account-rules';
import { counted, groupsOf, percent } from './counting';
import { filterWith, projectsIn } from './fields';

/**
 * A status without units still gets its entry, so charts have the same statuses in the same order
 * and can be compared.
 */
function chartOf(units: Unit[], Title: string, GroupId: string, GroupType: string) {
  return {
    InventoryStatusData: UNIT_STATUSES.map(({ Id, Name, Color }, place) => {
      // The ids in `UNIT_STATUSES` are text, so the unit's status is converted before the
      // comparison.
      const { length } = units.filter(({ status }) => String(status) === Id);
      // Rounded, so 1 unit of 300 gives 0. The text then says "<1%" to set it apart from no units,
      // and `UnitPercentageValue` keeps the exact 0.33.
      const share = percent(length, units.length);
      return {
        UnitCount: length,
        UnitPercentage: length && !share ? '<1%' : `${share}%`,
        UnitPercentageValue: (100 * length) / (units.length || 1),
        StatusText: Name,
        DetailText: [counted(length, 'unit')],
        Color,
        StatusDisplayOrder: place + 1,
      };
    }),
    InventoryStatusExtraData: {
      Title,
      Subtitle: counted(units.length, 'unit'),
      GroupId,
      GroupType,
    },
  };
}

const available = (units: Unit[]) =>
  units.filter(({ status }) => status === UnitStatus.AVAILABLE).length;

/** The units by status. */
export const inventory = {
  GetInventoryStatus: signedIn(
    { Filter: filterWith({ Limit: optional(number) }) },
    ({ Filter }, call) => {
      // Projects with the most available units come first, so a `Limit` cuts off those with the
      // fewest. Without a limit, `slice` keeps them all, and `TotalChartItems` is the number
      // before the cut.
      const projects = projectsIn(call, Filter)
        .map((project) => ({ project, units: call.world.units.of(project) }))
        .sort((a, b) => available(b.units) - available(a.units));
      return {
        ListInventoryStatusCharts: projects
          .slice(0, Filter.Limit)
          .map(({ project, units }) => chartOf(units, project.name, project.id, 'Project')),
        TotalChartItems: projects.length,
      };
    },
  ),
  GetInventoryStatusForProperty: signedIn(
    { Filter: filterWith({}) },
    ({ Filter }, { world, session }) => {
      // Looks at the first project of the filter and ignores further ones.
      const project = world.project(Filter.Property?.[0], session);
      if (!project) return refuse('This project no longer exists.');
      const units = world.units.of(project);
      // Types run from the smallest area to the largest, while buildings keep the order in which
      // the units first mention them. A unit is in one chart of each list.
      return {
        CurrentProjectName: project.name,
        ListInventoryStatusByTypeCharts: groupsOf(units, ({ type }) => type)
          .sort(([a], [b]) => a.area - b.area)
          .map(([{ name }, own]) => chartOf(own, name, name, 'UnitType')),
        ListInventoryStatusByBlockCharts: groupsOf(units, ({ building }) => building).map(
          ([id, own]) => chartOf(own, own[0]?.buildingName ?? '', id, 'Block'),
        ),
      };
    },
  ),
};
