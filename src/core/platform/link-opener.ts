import { DOCUMENT, inject, Injectable } from '@angular/core';
import { AppLauncher } from './app-launcher';
import { Device } from './device';
import { NewWindows } from './new-windows';

/** Opens links outside the app. */
@Injectable({ providedIn: 'root' })
export class LinkOpener {
  private readonly window = inject(DOCUMENT).defaultView!;
  private readonly device = inject(Device);
  private readonly launcher = inject(AppLauncher);
  private readonly windows = inject(NewWindows);

  /** Opens the address in the web view itself: the dialler or another app takes over, the app stays. */
  follow(address: string): void {
    this.window.location.assign(address);
  }

  /** Passes the address to the system, which opens a matching app or a new browser window. */
  handOver(address: string): void {
    if (this.device.isNativeApp) void this.launcher.launch(address);
    else this.windows.open(address);
  }
}
