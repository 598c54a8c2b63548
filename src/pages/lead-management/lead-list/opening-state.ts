import { inject, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { CommunicationService } from '#core/events/communication.service';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import { leadListLink } from '#core/navigation/links';
import { pageState } from '#shared/page/page-state';

/**
 * Returns the pre-filter that the lead list was opened with, and passes each later one to `onLater`: from the event
 * bus, or with a navigation to the open page; a notice's comes both ways. Null stands for all leads. Call it in an
 * injection context.
 */
export function openingState(
  onLater: (state: LeadListNavState | null) => unknown,
): LeadListNavState | null {
  const events = inject(CommunicationService);
  events
    .onReloadLeadList()
    .pipe(takeUntilDestroyed())
    .subscribe((state) => {
      if (!state) return;
      events.setReloadLeadList();
      onLater(state);
    });
  return untracked(pageState(leadListLink, onLater)) ?? null;
}
