import { LocationStrategy } from '@angular/common';
import {
  type EnvironmentProviders,
  inject,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
import { UrlSerializer } from '@angular/router';
import { PageBars } from '#core/events/page-bars';
import { BackKey } from '#core/platform/back-key';
import { OpenOverlays } from '#core/platform/open-overlays';
import { AppHistory } from './app-history';
import { CurrentPage } from './current-page';
import { ForgivingUrlSerializer } from './forgiving-url-serializer';
import {
  closeOverlaysWithTheirPage,
  followBrowserDirection,
  forgetSkippedDirections,
} from './page-changes';

/** Above the pages' own uses of the back key, and above Ionic's, which knows only some overlays. */
const OVERLAY_PRIORITY = 101;

/** What happens at every page change and at every Back, once for all pages. */
export function provideHistory(): EnvironmentProviders {
  return makeEnvironmentProviders([
    AppHistory,
    { provide: LocationStrategy, useExisting: AppHistory },
    { provide: UrlSerializer, useValue: new ForgivingUrlSerializer() },
    provideAppInitializer(() => {
      const overlays = inject(OpenOverlays);
      inject(AppHistory).start();
      const atKiosk = inject(PageBars).kiosk.isAsked;
      inject(BackKey).handle((next) => overlays.back() || atKiosk() || next(), OVERLAY_PRIORITY);
      inject(CurrentPage);
      closeOverlaysWithTheirPage();
      forgetSkippedDirections();
      followBrowserDirection();
    }),
  ]);
}
