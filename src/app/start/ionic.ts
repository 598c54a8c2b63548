import {
  DOCUMENT,
  type EnvironmentProviders,
  inject,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import type { provideIonicAngular } from '@ionic/angular/provide';
import { initialize } from '@ionic/core/components';
import { OpenOverlays } from '#core/platform/open-overlays';
import { openSheetsBesideClicks } from './action-sheets';
import { keepDoubleTapsInOverlays } from './double-taps';
import {
  focusSelectEntries,
  labelSelectPopovers,
  openSelectsAfterKeyboard,
} from './select-popovers';

/** Sets up Ionic as its own `provideIonicAngular` does, but alerts and modals come only behind the first page. */
export function provideIonic(
  config: Parameters<typeof provideIonicAngular>[0],
): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      inject(DOCUMENT).documentElement.classList.add('ion-ce');
      initialize(config);
      keepButtonsFromScrollAssist(inject(DOCUMENT));
      keepDoubleTapsInOverlays(inject(DOCUMENT));
      labelSelectPopovers(inject(DOCUMENT));
      focusSelectEntries(inject(DOCUMENT));
      openSelectsAfterKeyboard(inject(DOCUMENT));
      openSheetsBesideClicks(inject(DOCUMENT));
      keepOneBanner(inject(DOCUMENT));
      unlockPageAfterLastOverlay(inject(DOCUMENT), inject(OpenOverlays));
    }),
    provideComponentInputBinding(),
    AngularDelegate,
  ]);
}

/**
 * Ionic's scroll assist takes any focus inside an `ion-input` for that of its text box. It would scroll a button there
 * away from under the finger, and the tap would be lost.
 */
function keepButtonsFromScrollAssist(document: Document): void {
  const listener = (event: Event) => {
    if ((event.target as Element).matches?.('ion-input button')) event.stopPropagation();
  };
  document.addEventListener('focusin', listener, { capture: true });
}

/** Ionic makes landmarks of every header and footer, so a modal over a modal would give screen readers two of each. */
function keepOneBanner(document: Document): void {
  document.addEventListener('ionModalDidPresent', ({ target }) => {
    for (const bar of document.querySelectorAll('ion-modal :is(ion-header, ion-footer)'))
      if (bar.closest('ion-modal') !== target) bar.role = 'none';
  });
}

/**
 * Ionic hides the page from screen readers until its last overlay closes. When two fade out together, as a question
 * and the modal that it closes do, it takes neither for the last.
 */
function unlockPageAfterLastOverlay(document: Document, overlays: OpenOverlays): void {
  const listener = ({ target }: Event) => {
    if (overlays.all().some((overlay) => overlay !== target)) return;
    document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  };
  for (const kind of ['Modal', 'Popover', 'ActionSheet', 'Alert'])
    document.addEventListener(`ion${kind}DidDismiss`, listener);
}
