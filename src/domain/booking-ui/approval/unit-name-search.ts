import { inject } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { SHORTEST_SEARCH } from '#shared/page/search-header.component';
import { reloadOnChange } from '#shared/page/while-shown';
import type { ListQuery } from './booking-transaction';

/** Why a search is made: the user has typed, or a booking has changed. */
export type SearchCause = 'typed' | 'changed';

/** The search for a unit's name. */
export interface UnitNameSearch {
  /** Searches for a typed name. A text that is too short leaves the results as they are. */
  start: (text: string) => void;
  /** Makes the last search again, and returns what `find` does. */
  repeat: () => unknown;
}

/**
 * Returns the search of a page, given how it finds the hits. When a booking changes, the last search is made again.
 * Call it in the page's injection context.
 */
export function unitNameSearch(
  find: (query: ListQuery, cause: SearchCause) => unknown,
): UnitNameSearch {
  let query: ListQuery | undefined;
  const repeat = (cause: SearchCause) => query && find(query, cause);
  reloadOnChange(inject(CommunicationService).onBookingChanged(), () => repeat('changed'));
  return {
    start: (UnitName) => {
      if (UnitName.length < SHORTEST_SEARCH) return;
      query = { Filter: { UnitName } };
      repeat('typed');
    },
    repeat: () => repeat('changed'),
  };
}
