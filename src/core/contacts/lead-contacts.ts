import { inject, Injectable } from '@angular/core';
import { succeeds } from '#core/functions/promises';
import { Contacts } from '#core/platform/contacts';
import { Device } from '#core/platform/device';
import { CallingCodes } from './calling-codes';

/** Saves leads in the device's address book. Any failure counts as "no". */
@Injectable({ providedIn: 'root' })
export class LeadContacts {
  private readonly phones = inject(CallingCodes);
  private readonly contacts = inject(Contacts);
  private readonly device = inject(Device);

  /** The user lets the app read and write contacts. */
  hasPermission(): Promise<boolean> {
    return this.contacts.requestAccess().catch(() => false);
  }

  /** A contact has exactly this number. */
  async exists(phone: string): Promise<boolean> {
    if (!this.device.isNativeApp) return false;
    const numbers = await this.contacts.phoneNumbers().catch((): string[] => []);
    return numbers.includes(phone);
  }

  /** Saves a contact: true when done, -1 when the number has one already, false when it can't be. */
  async create(name: string, phone: string): Promise<boolean | -1> {
    if (!(await this.hasPermission())) return false;
    const number = this.phones.callNumber(this.phones.withPlus(phone));
    if (await this.exists(number)) return -1;
    return succeeds(this.contacts.save(name, number));
  }
}
