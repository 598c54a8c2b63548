import { inject, Injectable } from '@angular/core';
import { Device } from './device';

/** A short shake of the device, where it can. */
@Injectable({ providedIn: 'root' })
export class Vibration {
  private readonly device = inject(Device);

  async vibrate(duration: number): Promise<void> {
    if (!this.device.isNativeApp) {
      navigator.vibrate?.(duration);
      return;
    }
    const { Haptics } = await import('@capacitor/haptics');
    await Haptics.vibrate({ duration });
  }
}
