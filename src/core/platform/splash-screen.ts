import { inject, Injectable } from '@angular/core';
import { Device } from './device';

/** The picture that the native shell shows until the app is there. */
@Injectable({ providedIn: 'root' })
export class SplashScreen {
  private readonly device = inject(Device);

  async hide(): Promise<void> {
    if (!this.device.isNativeApp) return;
    const { SplashScreen: plugin } = await import('@capacitor/splash-screen');
    await plugin.hide();
  }
}
