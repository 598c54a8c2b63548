import { inject, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { CommunicationService } from '#core/events/communication.service';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import { leadListLink } from '#core/navigation/links';
import { pageState } from '#shared/page/page-state';
import { LeadFilters } from './lead-filters';

/**
 * Returns the pre-filter that the lead list was opened with, and passes each later one to `onLater`: from the event
 * bus, or with a navigation to the open page. Null stands for all leads. Call it in an injection context.
 */
export function openingState(
  onLater: (state: LeadListNavState | null) => unknown,
): LeadListNavState | null {
  const events = inject(CommunicationService);
  const filters = inject(LeadFilters);
  const follow = (state: LeadListNavState | null) => {
    // The same again changes nothing: a notice sends its pre-filter on the event bus and with the navigation, and the
    // menu may lead to a list that only the user's own filter narrows.
    if (state !== filters.preFilter()) onLater(state);
  };
  events
    .onReloadLeadList()
    .pipe(takeUntilDestroyed())
    .subscribe((state) => {
      if (!state) return;
      events.setReloadLeadList();
      follow(state);
    });
  return untracked(pageState(leadListLink, follow)) ?? null;
}
