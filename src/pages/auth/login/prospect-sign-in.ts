import { inject, Injectable } from '@angular/core';
import { AuthService } from '#core/account/auth.service';
import type { SignInResult } from '#core/account/sign-in-records';
import { ResponseCode } from '#core/constants/response-code';
import { UserType } from '#core/constants/user-codes';
import { environment } from '#core/environment/environment';
import { hasCode } from '#core/functions/reply-codes';
import { sameMeaning } from '#core/functions/same-data';
import { GlobalService } from '#core/state/global.service';
import type { AcceptedSignIn } from './accepted-sign-in';

/** Lets prospective buyers in without an account, where the organisation of this build wants that. */
@Injectable({ providedIn: 'root' })
export class ProspectSignIn {
  private readonly auth = inject(AuthService);
  private readonly globals = inject(GlobalService);

  /** The sign-in; nothing when the organisation has no such entrance or can't be reached. */
  async attempt(): Promise<AcceptedSignIn | undefined> {
    const reply = await this.ask().catch(() => undefined);
    if (!hasCode(reply, ResponseCode.PASS)) return undefined;
    return {
      reply,
      user: {
        UserType: UserType.Prospect,
        OrgName: environment.ORG_CODE,
        Language: this.languageOf(reply),
      },
      fromPelwick: false,
    };
  }

  private async ask(): Promise<SignInResult | undefined> {
    const { ORG_CODE: OrgName } = environment;
    const prospect = { UserType: UserType.Prospect, UserName: '', Password: '', OrgName };
    const mode = await this.auth.isProspectEnabled(prospect);
    return sameMeaning(mode.Value, true) ? this.auth.loginAsProspect(prospect) : undefined;
  }

  /** The start address may name a language; otherwise the organisation's applies. */
  private languageOf({ Language }: SignInResult): number {
    const { lang } = this.globals;
    return lang == null ? (Language ?? environment.DEFAULT_LANGUAGE) : Number(lang);
  }
}
