import { inject } from '@angular/core';
import type { LeadListRequest } from '#domain/leads/lead-requests';
import { LeadFilters } from './lead-filters';
import { LeadSort } from './lead-sort';

/** Returns the function that builds the request for a page under the page's filter and order. Call it in an injection context. */
export function leadListRequest(): (pageIndex: number) => Promise<LeadListRequest> {
  const filters = inject(LeadFilters);
  const order = inject(LeadSort);
  return async (PageIndex) => ({
    PageIndex,
    Sort: await order.sort(),
    FilterLastUpdate: 0,
    Filter: filters.filter(),
    ViewType: 'List',
  });
}
