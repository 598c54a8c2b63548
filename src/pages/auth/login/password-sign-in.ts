import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import type { SignInResult } from '#core/account/sign-in-records';
import { ResponseCode } from '#core/constants/response-code';
import { environment } from '#core/environment/environment';
import { hasCode } from '#core/functions/reply-codes';
import type { OrgOption } from '#core/models/org-option';
import { failureOf, refusalOf, signsIn } from '#domain/session/sign-in-reply';
import type { AcceptedSignIn } from './accepted-sign-in';

/** How a sign-in with a password ended. A refusal may come without a text. */
export type PasswordOutcome =
  | { accepted: AcceptedSignIn }
  | { organisations: readonly OrgOption[]; message?: string }
  | { refusal: string };

/** Signs in with e-mail and password. */
@Injectable({ providedIn: 'root' })
export class PasswordSignIn {
  private readonly auth = inject(AuthService);

  async attempt(
    userName: string,
    password: string,
    organisation: string | null,
  ): Promise<PasswordOutcome> {
    try {
      const reply = await firstValueFrom(this.auth.login(userName, password, organisation));
      if (signsIn(reply)) return { accepted: accept(reply, userName, organisation) };
      if (hasCode(reply, ResponseCode.MULTIPLE_AUTH))
        return { organisations: reply.Custom ?? [], message: reply.Message };
      return { refusal: refusalOf(reply) };
    } catch (failure) {
      return { refusal: failureOf(failure) };
    }
  }
}

function accept(
  reply: SignInResult,
  UserName: string,
  organisation: string | null,
): AcceptedSignIn {
  const { Token, Setting } = reply;
  const Language = reply.Language ?? environment.DEFAULT_LANGUAGE;
  return {
    reply,
    user: { UserName, Token, OrgName: organisation || (Setting?.OrgName ?? ''), Language },
    fromPelwick: false,
    dictionary: environment.DEFAULT_LANGUAGE,
  };
}
