import type { FilterChange } from '#core/models/filter';
import type { Id } from '#core/models/id';
import { barChoicesAsFilter } from '#domain/leads/filter-bar-items';

/** The one agent whose sales a filter lets through: the only one chosen, or the only one whom the user may see. */
export function viewedAgent({ filterItems, filterForApiFormatted }: FilterChange): Id | undefined {
  const offered = filterItems.find(({ Key }) => Key === 'SalesReps')?.Values ?? [];
  const agents = barChoicesAsFilter(filterForApiFormatted).Agent ?? offered.map(({ Id }) => Id);
  return agents.length === 1 ? agents[0] : undefined;
}
