import { inject, Injectable } from '@angular/core';
import { AuthService } from '#core/account/auth.service';
import { ResponseCode } from '#core/constants/response-code';
import { sameId } from '#core/functions/ids';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { SecondFactor } from '#domain/session/second-factor';

/** Asks for the second factor in the middle of the user's work, which stays below the question. */
@Injectable({ providedIn: 'root' })
export class TwoFactorPrompts {
  private readonly auth = inject(AuthService);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly factor = inject(SecondFactor);

  /** Called once, at start. */
  subscribeToTwoFAEvents(): void {
    this.auth.onTwoFAEvent().subscribe((code) => {
      // Prospects have no account that a second factor could protect.
      if (!this.rights.isProspect()) void this.factor.ask(String(code));
    });
  }

  /** Asks for a factor, and keeps in mind that it is owed, so that a new start of the app doesn't pass over it. */
  async demand(code: ResponseCode): Promise<void> {
    // Nobody could set it up, nor get past the question.
    if (sameId(code, ResponseCode.TWOFA_SETUP) && !this.globals.twoFactorConfig) return;
    await Promise.all([this.globals.set2FAOTPStatus(false), this.globals.setLoginCode(code)]);
    this.auth.setTwoFAEvent(code);
  }

  /** Asks again for a factor that is still owed. */
  async raiseOwedCode(): Promise<void> {
    const code = await this.globals.getLoginCode();
    const isGiven = await this.globals.get2FAOTPStatus();
    if (code && !isGiven && this.globals.User) this.auth.setTwoFAEvent(code as ResponseCode);
  }
}
