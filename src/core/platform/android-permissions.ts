import { inject, Injectable } from '@angular/core';
import { succeeds } from '#core/functions/promises';
import { Contacts } from './contacts';
import { Device } from './device';
import { DeviceFiles } from './device-files';

/** What the user allows the app on Android; other systems ask when it is needed. */
@Injectable({ providedIn: 'root' })
export class AndroidPermissions {
  private readonly contacts = inject(Contacts);
  private readonly device = inject(Device);
  private readonly files = inject(DeviceFiles);

  /** Asks for the contacts, then for the storage, unless granted. After a failure each asks again when it is used. */
  async requestMissing(): Promise<void> {
    if (!this.device.isAndroid) return;
    await succeeds(this.contacts.requestAccess());
    await succeeds(this.files.requestAccess());
  }
}
