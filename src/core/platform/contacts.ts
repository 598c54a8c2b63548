import { inject, Injectable } from '@angular/core';
import type { PermissionStatus } from '@capacitor-community/contacts';
import { Device } from './device';

/** The address book of the device; a browser has none. */
@Injectable({ providedIn: 'root' })
export class Contacts {
  private readonly device = inject(Device);

  /** Whether the app may read and write contacts; asks the user when that isn't settled. */
  async requestAccess(): Promise<boolean> {
    if (!this.device.isNativeApp) return false;
    const { Contacts: plugin } = await import('@capacitor-community/contacts');
    return allowed(await plugin.checkPermissions()) || allowed(await plugin.requestPermissions());
  }

  /** The phone numbers of all contacts, as written there. */
  async phoneNumbers(): Promise<string[]> {
    const { Contacts: plugin } = await import('@capacitor-community/contacts');
    const { contacts } = await plugin.getContacts({ projection: { phones: true } });
    return contacts.flatMap(({ phones }) => (phones ?? []).map(({ number }) => number ?? ''));
  }

  /** Adds a contact with a mobile number. */
  async save(name: string, number: string): Promise<void> {
    const { Contacts: plugin, PhoneType } = await import('@capacitor-community/contacts');
    await plugin.createContact({
      contact: { name: { given: name }, phones: [{ type: PhoneType.Mobile, number }] },
    });
  }
}

/** "limited" is a user's choice of contacts to show; new ones may be added all the same. */
function allowed({ contacts }: PermissionStatus): boolean {
  return contacts === 'granted' || contacts === 'limited';
}
