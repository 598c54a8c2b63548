import { inject, Injectable } from '@angular/core';
import { Device } from './device';

/** The clipboard of the device or browser. */
@Injectable({ providedIn: 'root' })
export class Clipboard {
  private readonly device = inject(Device);

  /** Copies the text; fails when the device refuses. */
  async copy(text: string): Promise<void> {
    if (!this.device.isNativeApp) return navigator.clipboard.writeText(text);
    const { Clipboard: plugin } = await import('@capacitor/clipboard');
    await plugin.write({ string: text });
  }
}
