import { inject, Injectable } from '@angular/core';
import { dialled, phoneText, readCountryCodes, readPhone } from '#core/functions/phone';
import type { PhoneValue } from '#core/models/phone-value';
import { GlobalService } from '#core/state/global.service';

/** Gives phone numbers without a calling code the organisation's own. */
@Injectable({ providedIn: 'root' })
export class CallingCodes {
  private readonly global = inject(GlobalService);

  /** "91234567" as "+65 91234567"; a text with a blank has its code already and stays. */
  withPlus(phone: string): string {
    const value = this.completed(phone);
    return value ? phoneText(value) : phone;
  }

  /** "91234567" as "6591234567"; a text with a blank has its code already and stays. */
  withDigits(phone: string): string {
    const value = this.completed(phone);
    return value ? value.value + value.number : phone;
  }

  /** The digits by which messengers know a number. */
  chatNumber(phone: string): string {
    const phoneValue = readPhone(phone, this.codes());
    if (!phoneValue) return '';
    const { value, number } = dialled(phoneValue);
    return value + number;
  }

  /** A number to call: "+60 0123456789" reaches nobody until its 0 is gone. Short numbers such as "995" stay. */
  callNumber(phone: string): string {
    const value = /^(\+|00)/.test(phone) ? readPhone(phone, this.codes()) : null;
    return value ? phoneText(dialled(value)) : phone;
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
