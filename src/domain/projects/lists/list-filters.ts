import type { FilterChange, FilterItem, RequestFilter } from '#core/models/filter';
import { chosenValues } from '#shared/util/request-filter';

/** Filters that the analytics reports identify by their value. */
const figures = ['Price', 'Area', 'Bathrooms', 'Bedrooms'];

/** The filters of a project list as it starts with them: the last one is a switch that has to start off. */
export function startFilters(filters?: readonly FilterItem[] | null): FilterItem[] {
  return (filters ?? []).map((filter, index, { length }) =>
    index < length - 1
      ? filter
      : { ...filter, Values: filter.Values?.map((value) => ({ ...value, Default: false })) },
  );
}

/** A filter in the format of the analytics reports: the JSON text of a list of records with one field each. */
export function filterSummary({ filterItems, filterForApiFormatted = {} }: FilterChange): string {
  return JSON.stringify([
    ...filterItems.flatMap(choiceOf),
    ...figures
      .filter((key) => key in filterForApiFormatted)
      .map((key) => ({ [key]: filterForApiFormatted[key] })),
    ...onlyAvailable(filterForApiFormatted),
  ]);
}

function choiceOf(filter: FilterItem): object[] {
  const { Title = '', selectedText } = filter;
  if (selectedText) return [{ [Title]: selectedText }];
  if (Title !== 'Unit') return [];
  // The reports expect units with a comma before each.
  return [
    {
      Units: chosenValues(filter)
        .map(({ Value }) => `,${Value}`)
        .join(''),
    },
  ];
}

function onlyAvailable({ ShowOnlyAvailableUnit: choice }: RequestFilter): object[] {
  if (choice === undefined) return [];
  const first: unknown = [choice].flat()[0];
  return [{ ShowAvailable: first === true || first === 1 || first === '1' }];
}
