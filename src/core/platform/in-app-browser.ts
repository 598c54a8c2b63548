import { inject, Injectable } from '@angular/core';
import { Device } from './device';
import { NewWindows } from './new-windows';

const TOOLBAR_COLOUR = '#b61d22';

/** A browser window over the app. */
@Injectable({ providedIn: 'root' })
export class InAppBrowser {
  private readonly windows = inject(NewWindows);
  private readonly device = inject(Device);

  /** Opens the address; done when the user has closed the window (in a browser: at once). */
  async open(url: string): Promise<void> {
    if (!this.device.isNativeApp) {
      this.windows.open(url);
      return;
    }
    const { Browser } = await import('@capacitor/browser');
    let close!: () => void;
    const closed = new Promise<void>((resolve) => (close = resolve));
    const listener = await Browser.addListener('browserFinished', close);
    try {
      await Browser.open({ url, toolbarColor: TOOLBAR_COLOUR });
      await closed;
    } finally {
      await listener.remove();
    }
  }
}
