import { inject, Injectable } from '@angular/core';
import { Device } from './device';

/** Whether the screen turns with the device; a browser turns as it likes. */
@Injectable({ providedIn: 'root' })
export class Orientation {
  private readonly device = inject(Device);

  async lockPortrait(): Promise<void> {
    if (!this.device.isNativeApp) return;
    const { ScreenOrientation } = await import('@capacitor/screen-orientation');
    await ScreenOrientation.lock({ orientation: 'portrait' });
  }

  async unlock(): Promise<void> {
    if (!this.device.isNativeApp) return;
    const { ScreenOrientation } = await import('@capacitor/screen-orientation');
    await ScreenOrientation.unlock();
  }
}
