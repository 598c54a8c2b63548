import { inject, Injectable, signal } from '@angular/core';
import { filter, firstValueFrom, Subject } from 'rxjs';
import { Device } from './device';

/** Whether the device has a network. */
@Injectable({ providedIn: 'root' })
export class Network {
  private readonly state = signal(navigator.onLine);
  private readonly changed = new Subject<boolean>();

  readonly online = this.state.asReadonly();
  /** Each change: true when the network is back, false when it is gone. */
  readonly changes = this.changed.asObservable();

  constructor() {
    if (inject(Device).isNativeApp) void this.watchDevice();
    else this.watchBrowser();
  }

  /** Resolves when there is a network: now, or once it is back. */
  async untilOnline(): Promise<void> {
    if (!this.online()) await firstValueFrom(this.changes.pipe(filter((online) => online)));
  }

  private watchBrowser(): void {
    addEventListener('online', () => this.report(true));
    addEventListener('offline', () => this.report(false));
  }

  private async watchDevice(): Promise<void> {
    const { Network: plugin } = await import('@capacitor/network');
    await plugin.addListener('networkStatusChange', ({ connected }) => this.report(connected));
    this.report((await plugin.getStatus()).connected);
  }

  private report(online: boolean): void {
    if (online === this.state()) return;
    this.state.set(online);
    this.changed.next(online);
  }
}
