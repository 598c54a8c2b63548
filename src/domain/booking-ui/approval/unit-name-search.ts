import { inject } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { SHORTEST_SEARCH } from '#shared/page/search-header.component';
import { reloadOnChange } from '#shared/page/while-shown';
import type { ListQuery } from './booking-transaction';

/** Why a search is made: the user has typed, or a booking has changed. */
export type SearchCause = 'typed' | 'changed';

/**
 * Returns the function that searches for a typed unit name; a shorter text leaves the results as they are. When a
 * booking changes, the last search is made again. Call it in the injection context of a page.
 */
export function unitNameSearch(
  find: (query: ListQuery, cause: SearchCause) => unknown,
): (text: string) => void {
  let query: ListQuery | undefined;
  reloadOnChange(
    inject(CommunicationService).onBookingChanged(),
    () => query && find(query, 'changed'),
  );
  return (UnitName) => {
    if (UnitName.length < SHORTEST_SEARCH) return;
    query = { Filter: { UnitName } };
    find(query, 'typed');
  };
}
