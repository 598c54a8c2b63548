import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from '#app/app.component';
import { appConfig } from '#app/app.config';
import { quietConsole } from '#app/start/quiet-console';
import type { StartLink } from '#app/start/start-link';

/** Starts the app; `main.ts` has read its settings and the start link by then. */
export function start(link: StartLink): Promise<unknown> {
  quietConsole();
  return bootstrapApplication(AppComponent, appConfig(link));
}
