import { lets, within } from './project-filters';
import type { Unit } from './unit';
import { UnitStatus } from './unit-status';

/** What a list of units is narrowed to. An absent or empty entry doesn't narrow. */
export type UnitFilter = Record<string, unknown>;

/** Whether a unit passes the filter of a request. */
export function passes(unit: Unit, filter: UnitFilter): boolean {
  const asked = filter['UnitName'];
  const name = typeof asked === 'string' ? asked.toLowerCase() : '';
  const tags = filter['UnitTag'];
  return (
    lets(filter['Status'], unit.status) &&
    lets(filter['Building'], unit.building) &&
    lets(filter['UnitType'], unit.type.name) &&
    lets(filter['Floorplan'], unit.floorplan) &&
    lets(filter['Bedrooms'], unit.type.bedrooms) &&
    lets(filter['Bathrooms'], unit.type.bathrooms) &&
    (!Array.isArray(tags) || !tags.length || unit.tags.some((tag) => tags.includes(tag))) &&
    within(filter['Price'], unit.price) &&
    within(filter['Area'], unit.type.area) &&
    (!filter['ShowOnlyAvailableUnit'] || unit.status === UnitStatus.AVAILABLE) &&
    unit.name.toLowerCase().includes(name)
  );
}

const distinct = <T>(values: T[]): T[] => [...new Set(values)];
const choices = (values: (string | number)[]) =>
  distinct(values).map((value) => ({ Id: value, Value: String(value), Selected: false }));

/** The ballot events of Cedar Wharf. */
export const BALLOT_EVENTS = [
  { Id: 1, Value: 'First morning', Selected: false },
  { Id: 2, Value: 'Weekend draw', Selected: false },
];

/** How the units of a project can be narrowed: only by what its units have. */
export function unitFilters(units: Unit[], statuses: { Id: string; Name: string }[]) {
  const [first] = units;
  if (!first) return [];
  const { market, number } = first.project;
  const prices = units.map((unit) => unit.price);
  const areas = units.map((unit) => unit.type.area);
  const sorted = (values: number[]) => [...values].sort((a, b) => a - b);
  const filter = (Key: string, Title: string, Type: number, Values: object[]) => ({
    Key,
    Title,
    Type,
    Values,
  });
  const money = {
    Prefix: true,
    CultureInfo: market.culture,
    CurrencyCode: market.code,
    CurrencySymbol: market.symbol,
  };
  return [
    filter(
      'Status',
      'Status',
      4,
      statuses.map(({ Id, Name }) => ({ Id, Value: Name, Selected: false })),
    ),
    filter('Building', 'Building', 4, buildings(units)),
    filter('UnitType', 'Unit type', 4, choices(units.map((unit) => unit.type.name))),
    filter(
      'Floorplan',
      'Floor plan',
      4,
      choices(
        units
          .map((unit) => unit.floorplan)
          .filter(Boolean)
          .sort(),
      ),
    ),
    filter('Price', 'Price', 2, [{ Min: Math.min(...prices), Max: Math.max(...prices), ...money }]),
    filter('Area', 'Size', 2, [
      { Min: Math.min(...areas), Max: Math.max(...areas), Suffix: 'sqm' },
    ]),
    filter('Bedrooms', 'Bedrooms', 1, choices(sorted(units.map((unit) => unit.type.bedrooms)))),
    filter('Bathrooms', 'Bathrooms', 1, choices(sorted(units.map((unit) => unit.type.bathrooms)))),
    filter('UnitTag', 'Good to know', 1, choices(units.flatMap((unit) => unit.tags))),
    ...(number === 7 ? [filter('BallotEvent', 'Event', 4, BALLOT_EVENTS)] : []),
    filter('ShowOnlyAvailableUnit', '', 5, [
      { Id: 1, Value: 'Only available units', Selected: false, Default: false },
    ]),
  ];
}

const buildings = (units: Unit[]) =>
  [...new Map(units.map((unit) => [unit.building, unit.buildingName]))].map(([Id, Value]) => ({
    Id,
    Value,
    Selected: false,
  }));
