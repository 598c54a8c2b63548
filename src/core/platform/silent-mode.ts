import { inject, Injectable } from '@angular/core';
import { Device } from './device';

/** Whether the device is to make no sound: an iPhone's silent switch, or Android's ringer on silent or vibrate. */
@Injectable({ providedIn: 'root' })
export class SilentMode {
  private readonly device = inject(Device);

  /** A browser, and a device that doesn't answer, count as not silent. */
  async isOn(): Promise<boolean> {
    if (!this.device.isNativeApp) return false;
    try {
      const { Mute } = await import('@capgo/capacitor-mute');
      return (await Mute.isMuted()).value;
    } catch {
      return false;
    }
  }
}
