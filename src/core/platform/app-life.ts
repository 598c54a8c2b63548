import { DOCUMENT, inject, Injectable, signal } from '@angular/core';
import { filter, fromEvent, map, type Observable, Subject } from 'rxjs';
import { Device } from './device';
import { pluginEvents } from './plugin-events';

/** The app as the device runs it. */
@Injectable({ providedIn: 'root' })
export class AppLife {
  private readonly document = inject(DOCUMENT);
  private readonly device = inject(Device);
  private readonly front = signal(this.isVisible());
  private readonly changed = new Subject<boolean>();

  /** Whether the user sees the app, or its browser tab. */
  readonly inFront = this.front.asReadonly();
  /** Each change: true when the app comes to the foreground, false when it leaves it. */
  readonly changes = this.changed.asObservable();
  /** The app returns to the foreground. */
  readonly resumed: Observable<void> = this.changes.pipe(
    filter(Boolean),
    map(() => undefined),
  );

  constructor() {
    const moves = this.device.isNativeApp
      ? pluginEvents<boolean>(async (tell) => {
          const { App } = await import('@capacitor/app');
          await App.addListener('pause', () => tell(false));
          return App.addListener('resume', () => tell(true));
        })
      : fromEvent(this.document, 'visibilitychange').pipe(map(() => this.isVisible()));
    moves.subscribe((inFront) => {
      this.front.set(inFront);
      this.changed.next(inFront);
    });
  }

  /** Ends the app; only Android lets an app do that. */
  async close(): Promise<void> {
    if (!this.device.isAndroid) return;
    const { App } = await import('@capacitor/app');
    await App.exitApp();
  }

  private isVisible(): boolean {
    return this.document.visibilityState !== 'hidden';
  }
}
