import { inject, Injectable } from '@angular/core';
import { Device } from './device';

/** Other apps of the device. */
@Injectable({ providedIn: 'root' })
export class AppLauncher {
  private readonly device = inject(Device);

  /** Starts the app that can take the link; false when there is none. */
  async launch(url: string): Promise<boolean> {
    if (!this.device.isNativeApp) return false;
    const { AppLauncher: plugin } = await import('@capacitor/app-launcher');
    // Asking first would need the name of each such app in the shell's own settings.
    return plugin.openUrl({ url }).then(
      ({ completed }) => completed,
      () => false,
    );
  }

  /** Shows an app's page in the device's own store; false where the device has no such store. */
  openStorePage(appId: string): Promise<boolean> {
    if (this.device.isAndroid) return this.launch(`market://details?id=${appId}`);
    if (this.device.isIOS) return this.launch(`itms-apps://apps.apple.com/app/${appId}`);
    return Promise.resolve(false);
  }
}
