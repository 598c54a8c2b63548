import { DestroyRef, inject } from '@angular/core';
import { CommunicationService } from '../../../core/events/communication.service';
import { TranslationService } from '../../../core/translation/translation.service';

/**
 * For a page's creation: adds the page to the trail for as long as it is open, under the text of a translation key or
 * under a name of its own. Every page needs an entry, since the trail leads back through the history; one without a
 * name stays hidden. The answered id is the one that `GlobalService.setBreadCrumb` renames by.
 */
export function inTrail(name?: string): string {
  const events = inject(CommunicationService);
  const id = events.addBreadCrumb(name && inject(TranslationService).translate(name));
  inject(DestroyRef).onDestroy(() => events.removeBreadCrumb(id));
  return id;
}
