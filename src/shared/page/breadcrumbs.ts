import { DestroyRef, inject } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { TranslationService } from '#core/translation/translation.service';
import { whileShown } from './while-shown';

/**
 * Adds the calling page to the breadcrumbs for as long as it is open, under a translation key or a name. Every page
 * needs an entry, since the breadcrumbs count steps of the history; one without a name stays hidden. Returns the id by
 * which `GlobalService.setBreadCrumb` renames it. Call it in an injection context.
 */
export function addBreadcrumb(name?: string): string {
  const events = inject(CommunicationService);
  const id = events.addBreadCrumb(name && inject(TranslationService).translate(name));
  inject(DestroyRef).onDestroy(() => events.removeBreadCrumb(id));
  return id;
}

/** Hides the shell's breadcrumbs for a page that has `<app-nv-breadcrumb>` itself. Call it in an injection context. */
export function drawsOwnBreadcrumbs(): void {
  const events = inject(CommunicationService);
  const hide = () => events.showBreadCrumb(false);
  hide(); // already before the first frame
  whileShown(hide);
}
