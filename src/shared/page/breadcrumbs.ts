import { DestroyRef, effect, EnvironmentInjector, inject, untracked } from '@angular/core';
import { PageBars } from '#core/events/page-bars';
import { TranslationService } from '#core/translation/translation.service';
import { whileShown } from './while-shown';

/**
 * Adds the calling page to the breadcrumbs for as long as it is open, under a translation key or a name, and later
 * under the name of the record that it shows. Every page needs an entry, since the breadcrumbs count steps of the
 * history; one without a name stays hidden. Returns the entry's id. Call it in an injection context.
 */
export function addBreadcrumb(name?: string, shownName?: () => string | undefined): string {
  const bars = inject(PageBars);
  const page = inject(DestroyRef);
  const id = bars.addBreadCrumb(name && inject(TranslationService).translate(name));
  page.onDestroy(() => bars.removeBreadCrumb(id));
  if (shownName) {
    const rename = () => {
      const found = shownName();
      if (found) untracked(() => bars.setBreadCrumb(id, found));
    };
    // An effect of the app: those of a covered page don't run, and its entry is still in view.
    const renaming = effect(rename, { injector: inject(EnvironmentInjector) });
    page.onDestroy(() => renaming.destroy());
  }
  return id;
}

/** Hides the shell's breadcrumbs for a page that has `<app-nv-breadcrumb>` itself. Call it in an injection context. */
export function drawsOwnBreadcrumbs(): void {
  const { ownBreadCrumbs } = inject(PageBars);
  // Already before the page is shown: its new entry may be what makes the shell draw them.
  const end = ownBreadCrumbs.ask();
  inject(DestroyRef).onDestroy(end);
  whileShown(() => {
    const leave = ownBreadCrumbs.ask();
    end();
    return leave;
  });
}
