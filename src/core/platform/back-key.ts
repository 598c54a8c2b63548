import { DestroyRef, inject, Injectable } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { Device } from './device';

/** The back key of Android phones. */
@Injectable({ providedIn: 'root' })
export class BackKey {
  private readonly platform = inject(Platform);

  constructor() {
    if (inject(Device).isAndroid) void this.claim();
  }

  /**
   * Runs the handler when the key is pressed, until the returned function is called.
   * Of several handlers only one runs: that of the highest priority, among equals the latest. It may
   * pass the key on by calling `next`.
   */
  handle(handler: (next: () => void) => unknown, priority = 0): () => void {
    const subscription = this.platform.backButton.subscribeWithPriority(
      priority,
      (next) => void handler(next),
    );
    return () => subscription.unsubscribe();
  }

  /** The shell goes back in the web view's history by itself unless somebody listens. */
  private async claim(): Promise<void> {
    const { App } = await import('@capacitor/app');
    await App.addListener('backButton', () => undefined);
  }
}

/** Handles the back key until the calling component is destroyed. Call it in an injection context. */
export function onBackKey(handler: () => void, priority = 0): void {
  inject(DestroyRef).onDestroy(inject(BackKey).handle(handler, priority));
}
