import { LocationStrategy } from '@angular/common';
import {
  type EnvironmentProviders,
  inject,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
import { BackKey } from '../../core/platform/back-key';
import { OpenOverlays } from '../../core/platform/open-overlays';
import { AppHistory } from './app-history';
import { CurrentPage } from './current-page';
import { closeOverlaysWithTheirPage, forgetSkippedDirections } from './page-changes';

/** Above the pages' own uses of the back key, and above Ionic's, which knows only some overlays. */
const OVERLAY_PRIORITY = 101;

/** What happens at every page change and at every Back, once for all pages. */
export function provideHistory(): EnvironmentProviders {
  return makeEnvironmentProviders([
    AppHistory,
    { provide: LocationStrategy, useExisting: AppHistory },
    provideAppInitializer(() => {
      const overlays = inject(OpenOverlays);
      inject(AppHistory).start();
      inject(BackKey).handle((next) => overlays.back() || next(), OVERLAY_PRIORITY);
      inject(CurrentPage);
      closeOverlaysWithTheirPage();
      forgetSkippedDirections();
    }),
  ]);
}
