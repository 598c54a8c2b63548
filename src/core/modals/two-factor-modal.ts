import { inject, Injectable } from '@angular/core';
import { AuthenticatorAppId, TwoFactorClick } from '#core/constants/user-codes';
import { ExternalApps } from '#core/sharing/external-apps';
import { GlobalService } from '#core/state/global.service';
import type { ModalPageInputs, TwoFactorClickData } from './modal-pages';
import { type ModalResult, Modals } from './modals';

/** Called with whether the second factor was given. */
export type OnTwoFactorClosed = (result: ModalResult<{ otpVerified: boolean }>) => void;

/** Opens the modal that sets up or asks for a second factor, one at a time, and handles its buttons. */
@Injectable({ providedIn: 'root' })
export class TwoFactorModal {
  private readonly globals = inject(GlobalService);
  private readonly modals = inject(Modals);
  private readonly apps = inject(ExternalApps);
  /** The modal reports that it is open, but only once it has been loaded. */
  private opening = false;

  /** Shows how to set up an authenticator app. */
  async openSetup(onClose: OnTwoFactorClosed): Promise<void> {
    if (!this.globals.twoFactorConfig) return;
    const storeClickCallback = (click: TwoFactorClick, data?: TwoFactorClickData) =>
      this.handleClick(click, data);
    await this.open({ storeClickCallback }, onClose, 'custom-modal-full');
  }

  /** Asks for a code. */
  openCode(onClose: OnTwoFactorClosed, otpExpired = false): Promise<void> {
    return this.open({ OTPOnly: true, otpExpired }, onClose);
  }

  /** Does what a button of the modal asks for. */
  async handleClick(click: TwoFactorClick, data: TwoFactorClickData = {}): Promise<void> {
    switch (click) {
      case TwoFactorClick.iOSClick:
        return this.apps.openAppStore(AuthenticatorAppId.IOS);
      case TwoFactorClick.AndroidClick:
        return this.apps.openPlayStore(AuthenticatorAppId.Android);
      case TwoFactorClick.QRClick:
        return this.apps.launch(authenticatorLink(data));
      case TwoFactorClick.CopyClick:
        return this.apps.copy(data.text ?? '');
    }
  }

  private async open(
    inputs: ModalPageInputs['twoFactor'],
    onClose: OnTwoFactorClosed,
    styleClass?: string,
  ): Promise<void> {
    if (this.opening || this.globals.isOTPModalOpen) return;
    this.opening = true;
    try {
      await this.modals.open('twoFactor', inputs, onClose, { styleClass, outlivesPage: true });
    } finally {
      this.opening = false;
    }
  }
}

/** The link that adds an account to an authenticator app; accounts are called "issuer:user". */
function authenticatorLink({ accountName = '', secret = '' }: TwoFactorClickData): string {
  const issuer = accountName.split(':')[0] || 'Norvale';
  const [account, key, by] = [accountName, secret, issuer].map(encodeURIComponent);
  return `otpauth://totp/${account}?secret=${key}&issuer=${by}`;
}
