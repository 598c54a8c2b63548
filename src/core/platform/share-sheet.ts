import { inject, Injectable } from '@angular/core';
import { Device } from './device';

/** What the user can share with another app. */
export interface ShareContent {
  message?: string;
  /** Addresses of files on the device. */
  files?: string[];
}

/** The device's own sheet for sharing. */
@Injectable({ providedIn: 'root' })
export class ShareSheet {
  private readonly device = inject(Device);

  /** Shows the sheet; fails when the user closes it without sharing. */
  async open({ message, files }: ShareContent): Promise<void> {
    if (!this.device.isNativeApp) return navigator.share({ text: message });
    const { Share } = await import('@capacitor/share');
    await Share.share({ text: message, files });
  }
}
