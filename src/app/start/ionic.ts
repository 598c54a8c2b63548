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
import { labelSelectPopovers } from './select-popovers';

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
      labelSelectPopovers(inject(DOCUMENT));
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
