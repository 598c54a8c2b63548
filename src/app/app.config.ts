import { provideHttpClient, withInterceptors } from '@angular/common/http';
import {
  type ApplicationConfig,
  ErrorHandler,
  inject,
  provideAppInitializer,
  provideBrowserGlobalErrorListeners,
} from '@angular/core';
import {
  provideRouter,
  RouteReuseStrategy,
  withComponentInputBinding,
  withNavigationErrorHandler,
  withRouterConfig,
} from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { provideHistory } from '#app/history/provide-history';
import { provideIonic } from '#app/start/ionic';
import { offerReload } from '#app/start/offer-reload';
import type { StartLink } from '#app/start/start-link';
import { StartUp } from '#app/start/start-up';
import { GlobalErrorHandler } from '#core/feedback/global-error-handler';
import { MODAL_PAGES } from '#core/modals/modal-pages';
import { routes } from './app.routes';
import { modalPages } from './modal-pages';
import { requestInterceptor } from './request.interceptor';

/** What the app is made of. The first navigation waits until the start-up is done. */
export const appConfig = (link: StartLink): ApplicationConfig => ({
  providers: [
    provideBrowserGlobalErrorListeners(),
    { provide: ErrorHandler, useExisting: GlobalErrorHandler },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: MODAL_PAGES, useValue: modalPages },
    provideIonic({ mode: 'md', useSetInputAPI: true }),
    provideRouter(
      routes,
      withComponentInputBinding(),
      withNavigationErrorHandler(offerReload),
      // A Back that a guard refuses is undone, and doesn't overwrite the earlier history entry.
      withRouterConfig({ canceledNavigationResolution: 'computed' }),
    ),
    provideHistory(),
    provideHttpClient(withInterceptors([requestInterceptor])),
    provideAppInitializer(() => inject(StartUp).prepare(link)),
  ],
});
