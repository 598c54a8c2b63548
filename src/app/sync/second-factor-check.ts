import { inject, Injectable } from '@angular/core';
import { TwoFactorPrompts } from '#app/session/two-factor-prompts';
import { ResponseCode } from '#core/constants/response-code';
import { minutesBetween } from '#core/functions/dates';
import { GlobalService } from '#core/state/global.service';
import { owesSecondFactor } from '#domain/session/sign-in-reply';

/** Asks for a second factor when the service wants one, or when the user was away for too long. */
@Injectable({ providedIn: 'root' })
export class SecondFactorCheck {
  private readonly globals = inject(GlobalService);
  private readonly prompts = inject(TwoFactorPrompts);

  /** Judges the reply code of a sync that began at this time. The user counts as active from then on. */
  async check(code: string | undefined, begun: number): Promise<void> {
    const isGiven = await this.globals.get2FAOTPStatus();
    // Perhaps in another tab, while this one still lacked the record for the set-up.
    if (isGiven) this.globals.secondFactorGiven = true;
    const lastActive = (await this.globals.getActiveDateTime()) ?? 0;
    // A factor that was given while the service answered is good.
    const isOwed = owesSecondFactor(code) && !(isGiven && lastActive > begun);
    const wanted = isOwed ? code : isGiven && this.codeAfter(lastActive);
    if (wanted) await this.prompts.demand(wanted);
    else if (!isGiven) await this.prompts.raiseOwedCode();
    if (this.globals.is2FAApplicable()) void this.globals.setActiveDateTime();
  }

  /** What the user has to give after an idle time. */
  private codeAfter(lastActive: number): ResponseCode | undefined {
    const { Interval2FA } = this.globals.orgSettings;
    if (!Interval2FA) return undefined;
    if (!lastActive) return ResponseCode.TWOFA_OTP;
    const isLong = minutesBetween(lastActive) > Interval2FA;
    return isLong ? ResponseCode.TWOFA_OTP_EXPIRED : undefined;
  }
}
