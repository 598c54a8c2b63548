import { DOCUMENT, inject, Injectable } from '@angular/core';
import { AppLauncher } from './app-launcher';
import { Device } from './device';

/** Opens links outside the app. */
@Injectable({ providedIn: 'root' })
export class LinkOpener {
  private readonly window = inject(DOCUMENT).defaultView!;
  private readonly device = inject(Device);
  private readonly launcher = inject(AppLauncher);

  /** Points the web view itself at the address: the dialler or another app takes over, the app stays. */
  follow(address: string): void {
    this.window.location.assign(address);
  }

  /** Hands the address to the system: an app that knows it opens, or a new browser window. */
  handOver(address: string): void {
    // A browser opens windows only while it handles the user's tap, so nothing may wait before this.
    if (this.device.isNativeApp) void this.launcher.launch(address);
    else this.window.open(address, '_blank', 'noopener');
  }
}
