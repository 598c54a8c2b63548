import { type Call, signedIn } from '../contract/endpoint';
import {
  type Fields,
  choice,
  flag,
  id,
  listOf,
  number,
  oneOf,
  optional,
  recordOf,
  text,
} from '../contract/kinds';
import type { Unit } from '../records/unit';
import { passes } from '../records/unit-filter';
import { UnitStatus } from '../records/unit-status';
import { refuse } from './account-rules';
import { listedUnit, unitDetails, withoutNames } from './unit-record';

const choices = optional(listOf(choice));
const range = optional(recordOf({ Min: optional(number), Max: optional(number) }));

/** What lists and plans of units can be narrowed by. */
export const unitFilterFields = {
  UnitTag: choices,
  Status: choices,
  Building: choices,
  Floorplan: choices,
  UnitType: choices,
  Bedrooms: choices,
  Bathrooms: choices,
  BallotEvent: choices,
  Price: range,
  Area: range,
  ShowOnlyAvailableUnit: optional(flag),
} satisfies Fields;

/** An empty record that some requests carry. */
export const nothing = recordOf({});

const SORTS: Record<string, (unit: Unit) => number> = {
  '2': (unit) => unit.price,
  '3': (unit) => unit.type.area,
};

/** Inside its building, each unit by the sort option; the first option keeps the floors' order. */
function sorted(
  units: Unit[],
  { Field, Order }: { Field: string | number; Order: string | number },
) {
  const value = SORTS[String(Field)] ?? (() => 0);
  const way = String(Order) === '1' ? 1 : -1;
  const buildings = [...new Set(units.map((unit) => unit.building))];
  return [...units].sort(
    (a, b) =>
      buildings.indexOf(a.building) - buildings.indexOf(b.building) || way * (value(a) - value(b)),
  );
}

/** One page of a list, under the names of all its buildings: those without a unit here stay empty. */
function page(units: Unit[], size: number, index: number) {
  const start = Math.max(index - 1, 0) * size;
  const here = units.slice(start, start + size);
  const buildings = [...new Set(units.map((unit) => unit.building))];
  return buildings.map((building) => {
    const all = units.filter((unit) => unit.building === building);
    return {
      Group: all[0]?.buildingName ?? '',
      Count: all.length,
      Units: here.filter((unit) => unit.building === building).map(listedUnit),
    };
  });
}

const about = (UnitId: string, { world, session }: Call) => world.unit(UnitId, session);
const GONE = 'This unit is not there any more.';

/** The unit list, a unit's page, and holds. */
export const units = {
  getunitinfolist: signedIn(
    {
      ProjectId: id,
      Filter: recordOf({
        ...unitFilterFields,
        PageSize: number,
        PageIndex: number,
        UnitName: text,
      }),
      Sort: recordOf({ Field: choice, Order: choice }),
      IsMarketplace: optional(flag),
    },
    ({ ProjectId, Filter, Sort }, { world, session }) => {
      const project = world.project(ProjectId, session);
      const found = project ? world.units.of(project).filter((unit) => passes(unit, Filter)) : [];
      if (!found.length) return { Code: '2', Message: 'No units found.', TotalCount: 0 };
      return {
        TotalCount: found.length,
        UnitList: page(sorted(found, Sort), Filter.PageSize, Filter.PageIndex),
      };
    },
  ),
  getunitdetails: signedIn(
    { UnitId: id, Filter: nothing, Sort: nothing, IsMarketplace: optional(flag) },
    ({ UnitId }, call) => {
      const unit = about(UnitId, call);
      const { person, prospect } = call.session;
      if (!unit) return { Code: '2', Message: GONE };
      const Unit = unitDetails(unit, person, call.world.units.heldBy(person).length);
      return { Unit: prospect ? withoutNames(Unit) : Unit };
    },
  ),
  unitstatusupdate: signedIn(
    {
      UnitId: id,
      StatusId: oneOf(UnitStatus.ON_HOLD, UnitStatus.AVAILABLE, UnitStatus.NOT_RELEASED),
    },
    ({ UnitId, StatusId }, call) => {
      const unit = about(UnitId, call);
      if (!unit || call.session.prospect) return refuse(GONE);
      const outcome = call.world.units.setStatus(unit, StatusId, call.session.person);
      return 'refused' in outcome ? refuse(outcome.refused) : { Message: outcome.done };
    },
  ),
  UpdateUnitInfo: signedIn({ UnitId: id, Remarks: text }, ({ UnitId, Remarks }, call) => {
    const unit = about(UnitId, call);
    if (!unit || call.session.prospect) return refuse(GONE);
    if (Remarks.length > 140) return refuse('A remark may have 140 characters.');
    call.world.units.remark(unit, Remarks);
    return { Message: 'The remark is saved.' };
  }),
};
