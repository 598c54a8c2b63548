import { DOCUMENT, inject, Injectable } from '@angular/core';
import { filter, fromEvent, map, type Observable } from 'rxjs';
import { Device } from './device';
import { pluginEvents } from './plugin-events';

/** The app as the device runs it. */
@Injectable({ providedIn: 'root' })
export class AppLife {
  private readonly document = inject(DOCUMENT);
  private readonly device = inject(Device);

  /** The app, or its browser tab, comes back to the front. */
  readonly resumed: Observable<void> = this.device.isNativeApp
    ? pluginEvents(async (tell) => (await import('@capacitor/app')).App.addListener('resume', tell))
    : fromEvent(this.document, 'visibilitychange').pipe(
        filter(() => this.document.visibilityState === 'visible'),
        map(() => undefined),
      );

  /** Ends the app; only Android lets an app do that. */
  async close(): Promise<void> {
    if (!this.device.isAndroid) return;
    const { App } = await import('@capacitor/app');
    await App.exitApp();
  }
}
