import { inject, Injectable } from '@angular/core';
import { AuthService } from '#core/account/auth.service';
import { ResponseCode } from '#core/constants/response-code';
import type { ModalResult } from '#core/modals/modals';
import { TwoFactorModal } from '#core/modals/two-factor-modal';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { WayOut } from '#domain/session/way-out';

/** Asks for the second factor whenever the service or an idle time wants it. */
@Injectable({ providedIn: 'root' })
export class TwoFactorPrompts {
  private readonly auth = inject(AuthService);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly modal = inject(TwoFactorModal);
  private readonly wayOut = inject(WayOut);

  /** Called once, at start. */
  subscribeToTwoFAEvents(): void {
    this.auth.onTwoFAEvent().subscribe((code) => void this.prompt(code));
  }

  /** Asks for a factor, and keeps in mind that it is owed, so that a new start of the app doesn't pass over it. */
  async demand(code: ResponseCode): Promise<void> {
    await Promise.all([this.globals.set2FAOTPStatus(false), this.globals.setLoginCode(code)]);
    this.auth.setTwoFAEvent(code);
  }

  /** Asks again for a factor that was still owed, be it from an earlier run of the app. */
  async raiseOwedCode(): Promise<void> {
    const code = await this.globals.getLoginCode();
    const isGiven = await this.globals.get2FAOTPStatus();
    if (code && !isGiven && this.globals.User) this.auth.setTwoFAEvent(code as ResponseCode);
  }

  private async prompt(code: ResponseCode): Promise<void> {
    // Prospects have no account that a second factor could protect.
    if (this.rights.isProspect()) return;
    const closed = (result: ModalResult<{ otpVerified: boolean }>) =>
      void this.postOTPProcessing(result);
    switch (String(code)) {
      case ResponseCode.TWOFA_SETUP:
        return this.modal.openSetup(closed);
      case ResponseCode.TWOFA_OTP:
      case ResponseCode.TWOFA_OTP_EXPIRED:
        return this.modal.openCode(closed, code === ResponseCode.TWOFA_OTP_EXPIRED);
    }
  }

  /** Who gives up on the second factor is signed out. */
  private async postOTPProcessing({ data }: ModalResult<{ otpVerified: boolean }>): Promise<void> {
    if (data?.otpVerified === false) await this.wayOut.signOut();
  }
}
