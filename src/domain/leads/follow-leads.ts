import { ElementRef, inject } from '@angular/core';
import { filter } from 'rxjs';
import { CommunicationService } from '#core/events/communication.service';
import { sameId } from '#core/functions/ids';
import type { ChangedLeads } from '#core/models/changed-leads';
import type { Id } from '#core/models/id';
import { reloadOnChange } from '#shared/page/while-shown';

/**
 * Reloads the calling page when leads or their tasks were changed, unless the page has said that it shows the change
 * already. While it is covered it only notes them, and reloads once when it is shown again. Call it where
 * `reloadOnChange` may be called.
 *
 * @param reload Gets the leads that were changed one by one; an empty list when several were changed at once, or leads
 *   were added or deleted.
 * @param leadId The one lead that the page shows, if it isn't a list: it then ignores changes to others.
 */
export function followLeads(reload: (leadIds: readonly Id[]) => unknown, leadId?: Id): void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const concernsPage = ({ leadIds, shownOn }: ChangedLeads) =>
    shownOn !== page && (leadId === undefined || leadIds.some((id) => sameId(id, leadId)));
  const changes = inject(CommunicationService).onLeadsChanged().pipe(filter(concernsPage));
  reloadOnChange(changes, (noted) => {
    const ids = noted.map(({ leadIds }) => leadIds);
    return reload(ids.every(({ length }) => length === 1) ? [...new Set(ids.flat())] : []);
  });
}
