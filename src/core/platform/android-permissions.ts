import { inject, Injectable } from '@angular/core';
import { registerPlugin } from '@capacitor/core';
import { Device } from './device';

export type AndroidPermission = 'READ_CONTACTS' | 'WRITE_EXTERNAL_STORAGE';

interface PermissionsPlugin {
  check(options: { permission: AndroidPermission }): Promise<{ granted: boolean }>;
  request(options: { permissions: AndroidPermission[] }): Promise<void>;
}

const plugin = registerPlugin<PermissionsPlugin>('AndroidPermissions');

/** What the user allows the app on Android; other systems ask when it is needed. */
@Injectable({ providedIn: 'root' })
export class AndroidPermissions {
  private readonly device = inject(Device);

  /** Asks, in one go, for those that the user hasn't granted yet. */
  async requestMissing(permissions: AndroidPermission[]): Promise<void> {
    if (!this.device.isAndroid) return;
    try {
      const answers = await Promise.all(
        permissions.map((permission) => plugin.check({ permission })),
      );
      const missing = permissions.filter((_, position) => !answers[position]?.granted);
      if (missing.length) await plugin.request({ permissions: missing });
    } catch {
      // Nothing is lost: each facility asks again when it is used.
    }
  }
}
