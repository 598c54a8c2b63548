import {
  DOCUMENT,
  type EnvironmentProviders,
  inject,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import type { provideIonicAngular } from '@ionic/angular/provide';
import { initialize } from '@ionic/core/components';
import { filter, take } from 'rxjs';
import { Overlays } from '../../core/platform/overlays';

/** Sets up Ionic as its own `provideIonicAngular` does, but alerts and modals come only behind the first page. */
export function provideIonic(
  config: Parameters<typeof provideIonicAngular>[0],
): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      inject(DOCUMENT).documentElement.classList.add('ion-ce');
      initialize(config);
      fetchOverlaysLater();
    }),
    provideComponentInputBinding(),
    AngularDelegate,
  ]);
}

function fetchOverlaysLater(): void {
  const overlays = inject(Overlays);
  const fetch = () => void overlays.prefetch();
  inject(Router)
    .events.pipe(
      filter((event) => event instanceof NavigationEnd),
      take(1),
    )
    .subscribe(() => {
      // Not all phones can tell when they are idle.
      if ('requestIdleCallback' in window) requestIdleCallback(fetch, { timeout: 5000 });
      else setTimeout(fetch, 1000);
    });
}
