import { inject, Injectable } from '@angular/core';
import { textColourOn } from '#core/functions/colours';
import { Device } from './device';

/** The device's own bar with clock and battery. */
@Injectable({ providedIn: 'root' })
export class StatusBar {
  private readonly device = inject(Device);

  /** Puts the bar above the app, in this colour, with icons that are readable on it. */
  async setUp(color: string): Promise<void> {
    if (!this.device.isNativeApp) return;
    const { StatusBar: plugin, Style } = await import('@capacitor/status-bar');
    await plugin.setOverlaysWebView({ overlay: false });
    await plugin.setBackgroundColor({ color });
    const darkGround = textColourOn(color) === '#ffffff';
    await plugin.setStyle({ style: darkGround ? Style.Dark : Style.Light });
  }
}
