import { type Call, signedIn } from '../contract/endpoint';
import { choice, flag, id, optional, recordOf, text } from '../contract/kinds';
import { briefPrice } from '../records/market';
import type { Unit, UnitType } from '../records/unit';
import { passes, unitFilters } from '../records/unit-filter';
import { UNIT_STATUSES, UnitStatus } from '../records/unit-status';
import { planPicture } from './unit-record';
import { unitFilterFields } from './units';

const about = { PropertyId: id, IsMarketplace: optional(flag) };

const unitsOf = (PropertyId: string, { world, session }: Call): Unit[] => {
  const project = world.project(PropertyId, session);
  return project ? world.units.of(project) : [];
};
const free = (units: Unit[]) => units.filter((unit) => unit.status === UnitStatus.AVAILABLE);

/** How much of a type is left, in words. */
function availability(share: number) {
  if (!share) return { Text: 'Sold out', Color: '#b61d22', Icon: 'owicon-cancel-circled' };
  if (share < 35) return { Text: 'Selling fast', Color: '#9c5a00', Icon: 'owicon-down-circled' };
  return { Text: 'Available', Color: '#0a7d4c', Icon: '' };
}

/** "From $1.2M", or the range when there are two prices. */
function priceRange(units: Unit[]): string {
  const [first] = units;
  if (!first) return '';
  const prices = units.map((unit) => unit.price);
  const texts = [Math.min(...prices), Math.max(...prices)].map((price) =>
    briefPrice(first.project.market, price),
  );
  return [...new Set(texts)].join(' - ');
}

function summary(type: UnitType, units: Unit[]) {
  const available = free(units);
  const share = Math.round((available.length / units.length) * 100);
  return {
    UnitType: type.name,
    UnitTypeValue: type.name,
    AllUnits: units.length,
    AvailableUnits: available.length,
    AvailableUnitPercentage: share,
    AvailableUnitDesc: availability(share),
    Area: `${type.area} sqm`,
    Floorplans: new Set(units.map((unit) => unit.floorplan).filter(Boolean)).size,
    Price: available.length ? `From ${priceRange(available).split(' - ')[0]}` : '',
  };
}

/** One plan of Harbour One was never drawn. */
const picture = (unit: Unit) =>
  unit.project.number === 1 && unit.floorplan === 'V2'
    ? ''
    : planPicture(unit.floorplan, unit.type.bedrooms);

/** Plans of one type are listed together, whatever the sort option. */
const SORTS: Record<string, 'AvailableUnits' | 'TotalUnits'> = {
  '2': 'AvailableUnits',
  '3': 'TotalUnits',
};

function floorPlans(units: Unit[], sort = '') {
  const names = [...new Set(units.map((unit) => unit.floorplan).filter(Boolean))].sort();
  const plans = names.flatMap((name) => {
    const same = units.filter((unit) => unit.floorplan === name);
    const [first] = same;
    return first
      ? {
          Id: name,
          Name: name,
          Area: `${first.type.area} sqm`,
          PriceRange: priceRange(same),
          ImageUrl: picture(first),
          UnitType: first.type.name,
          AvailableUnits: free(same).length,
          TotalUnits: same.length,
        }
      : [];
  });
  const by = SORTS[sort];
  if (!by) return plans;
  return plans.sort((a, b) =>
    a.Name[0] === b.Name[0] ? b[by] - a[by] : a.Name.localeCompare(b.Name),
  );
}

/** What is derived from the units of a project: filters, types and floor plans. */
export const projectUnits = {
  getunitfiltersetting: signedIn(about, ({ PropertyId }, call) => ({
    FilterSettings: { ListFilters: unitFilters(unitsOf(PropertyId, call), UNIT_STATUSES) },
  })),
  unitsummary: signedIn(about, ({ PropertyId }, call) => {
    const units = unitsOf(PropertyId, call);
    const types = [...new Set(units.map((unit) => unit.type))];
    return {
      ViewStatus: true,
      UnitSummaryList: types.map((type) =>
        summary(
          type,
          units.filter((unit) => unit.type === type),
        ),
      ),
    };
  }),
  getfloorplans: signedIn(
    {
      ...about,
      Sort: optional(
        recordOf({ Name: text, Field: choice, Order: text, IsDefault: optional(flag) }),
      ),
      Filter: optional(recordOf(unitFilterFields)),
    },
    ({ PropertyId, Filter = {}, Sort }, call) => {
      const found = unitsOf(PropertyId, call).filter((unit) => passes(unit, Filter));
      const FloorPlans = floorPlans(found, String(Sort?.Field));
      if (!FloorPlans.length) return { Code: '2', Message: 'No floor plans found.', FloorPlans };
      return { ViewStatus: true, FloorPlans };
    },
  ),
};
