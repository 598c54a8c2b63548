import { SINGAPORE } from './market';
import type { Project } from './project';
import { cheapest } from './project-figures';

/** Districts, each with the side of the town that it belongs to. */
const DISTRICTS = [
  ['Central', 'City'],
  ['Riverside', 'City'],
  ['Harbour East', 'Coast'],
  ['South Bay', 'Coast'],
  ['North Hill', 'Country'],
  ['West Vale', 'Country'],
  ['Garden Ring', 'Country'],
] as const;
const SIDES = ['City', 'Coast', 'Country'];
const KINDS = ['Apartment', 'Condominium', 'Townhouse'];
const TENURES = ['99 years', 'Freehold'];

const choices = (names: readonly string[]) =>
  names.map((Value, i) => ({ Id: i + 1, Value, Selected: false }));

/** The side of the town that a district belongs to. */
export const regionOf = (location: string): string =>
  DISTRICTS.find(([name]) => name === location)?.[1] ?? '';

const listFilters = () => [
  {
    Key: 'Location',
    Title: 'Location',
    Type: 4,
    Values: DISTRICTS.map(([Value, side], i) => ({
      Id: i + 1,
      Value,
      Selected: false,
      ParentId: SIDES.indexOf(side) + 1,
      ParentName: side,
    })),
  },
  {
    Key: 'Price',
    Title: 'Starting price',
    Type: 2,
    Values: [
      {
        Min: 500_000,
        Max: 5_000_000,
        Prefix: true,
        CultureInfo: SINGAPORE.culture,
        CurrencyCode: SINGAPORE.code,
        CurrencySymbol: SINGAPORE.symbol,
      },
    ],
  },
  { Key: 'PropertyType', Title: 'Type', Type: 1, Values: choices(KINDS) },
  { Key: 'Tenure', Title: 'Tenure', Type: 1, Values: choices(TENURES) },
];

/** How the own projects can be narrowed, with the chips for one tap. */
export const projectFilters = () => ({
  ListFilters: listFilters(),
  PropertyQuickFilter: [
    { Type: 'Location', Id: 1, Name: 'Central', Selected: false },
    { Type: 'Location', Id: 3, Name: 'Harbour East', Selected: false },
    { Type: 'PropertyType', Id: 3, Name: 'Townhouse', Selected: false },
    { Type: 'Tenure', Id: 2, Name: 'Freehold', Selected: false },
  ],
});

/** The marketplace knows the same filters without the chips. */
export const marketplaceFilters = () => ({ ListFilters: listFilters() });

/** Whether a list of chosen ids lets a value through. An absent or empty list lets everything through. */
export const lets = (chosen: unknown, value: unknown): boolean =>
  !Array.isArray(chosen) || !chosen.length || chosen.some((id) => String(id) === String(value));

/** The same for a range with an open or closed end on each side. */
export function within(range: unknown, value: number): boolean {
  if (typeof range !== 'object' || !range) return true;
  const { Min, Max } = range as { Min?: number; Max?: number };
  return (!Min || value >= Min) && (!Max || value <= Max);
}

/** Whether a project passes a filter that was sent. */
export function matches(project: Project, filter: Record<string, unknown>): boolean {
  const place = (names: readonly string[], name: string) => names.indexOf(name) + 1;
  const districts = DISTRICTS.map(([name]) => name);
  const price = cheapest(project)?.price ?? 0;
  return (
    lets(filter['Location'], place(districts, project.location)) &&
    lets(filter['PropertyType'], place(KINDS, project.kind)) &&
    lets(filter['Tenure'], place(TENURES, project.tenure)) &&
    within(filter['Price'], price * project.market.inDollars)
  );
}
