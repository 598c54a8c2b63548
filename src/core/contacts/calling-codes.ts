import { inject, Injectable } from '@angular/core';
import { phoneText, readCountryCodes, readPhone } from '#core/functions/phone';
import { isPhone } from '#core/functions/validation';
import type { PhoneValue } from '#core/models/phone-value';
import { GlobalService } from '#core/state/global.service';

/** Gives phone numbers without a calling code the organisation's own. */
@Injectable({ providedIn: 'root' })
export class CallingCodes {
  private readonly global = inject(GlobalService);

  /** "91234567" as "+65 91234567"; a text with a blank has its code already. */
  withPlus(phone: string): string {
    const value = this.completed(phone);
    return value ? phoneText(value) : this.callNumber(phone);
  }

  /** "91234567" as "6591234567"; a text with a blank has its code already and stays. */
  withDigits(phone: string): string {
    const value = this.completed(phone);
    return value ? value.value + value.number : phone;
  }

  /** The digits by which messengers know a number. */
  chatNumber(phone: string): string {
    const value = readPhone(phone, this.codes());
    return value ? value.value + value.number : '';
  }

  /** A number to call: "+60 0123456789" reaches nobody until its 0 is gone. Short numbers such as "995" stay. */
  callNumber(phone: string): string {
    const value = isPhone(phone) ? readPhone(phone, this.codes()) : null;
    return value ? phoneText(value) : phone;
  }

  private completed(phone: string): PhoneValue | null {
    const codes = this.codes();
    return codes.length && !phone.includes(' ') ? readPhone(phone, codes) : null;
  }

  /** The organisation's calling codes without "+", its own first. */
  codes(): string[] {
    return readCountryCodes(this.global.orgSettings.CountryCodes).map(({ value }) => value);
  }
}
