import { inject, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { CommunicationService } from '#core/events/communication.service';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import { leadListLink } from '#core/navigation/links';
import { pageState } from '#shared/page/page-state';

/**
 * Returns the pre-filter that the lead list was opened with, and passes each later one to `onLater`: from the event
 * bus, or with a navigation to the open page. Call it in an injection context.
 */
export function openingState(
  onLater: (state: LeadListNavState) => unknown,
): LeadListNavState | undefined {
  const events = inject(CommunicationService);
  // A notice sends its pre-filter on the event bus and with the navigation; it is applied once.
  let announced: LeadListNavState | undefined;
  events
    .onReloadLeadList()
    .pipe(takeUntilDestroyed())
    .subscribe((state) => {
      if (!state) return;
      announced = state;
      events.setReloadLeadList();
      onLater(state);
    });
  const opened = pageState(leadListLink, (state) => {
    if (state !== announced) onLater(state);
    announced = undefined;
  });
  return untracked(opened);
}
