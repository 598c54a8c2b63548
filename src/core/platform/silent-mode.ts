import { inject, Injectable } from '@angular/core';
import { registerPlugin } from '@capacitor/core';
import { Device } from './device';

/** What the native side answers. */
interface RingerPlugin {
  /** Android's ringer mode. */
  getRingerMode(): Promise<{ mode: string }>;
  /** The switch at the side of an iPhone. */
  getSilentSwitch(): Promise<{ muted: boolean }>;
}

const ringer = registerPlugin<RingerPlugin>('Ringer');

/** Whether the device is to make no sound. */
@Injectable({ providedIn: 'root' })
export class SilentMode {
  private readonly device = inject(Device);

  /** A browser, and a device that doesn't answer, count as not silent. */
  async isOn(): Promise<boolean> {
    try {
      if (this.device.isAndroid)
        return (await ringer.getRingerMode()).mode === 'RINGER_MODE_SILENT';
      return this.device.isIOS && (await ringer.getSilentSwitch()).muted;
    } catch {
      return false;
    }
  }
}
