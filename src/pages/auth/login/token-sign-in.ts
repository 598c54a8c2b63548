import { inject, Injectable } from '@angular/core';
import { AuthService } from '#core/account/auth.service';
import { environment } from '#core/environment/environment';
import { refusesSignIn } from '#core/functions/reply-codes';
import { GlobalService } from '#core/state/global.service';
import type { AcceptedSignIn } from './accepted-sign-in';

/** Signs in with the token that the agent portal puts into the start address. */
@Injectable({ providedIn: 'root' })
export class TokenSignIn {
  private readonly auth = inject(AuthService);
  private readonly globals = inject(GlobalService);

  /** The sign-in, or why there is none; an empty text when the service doesn't say. */
  async attempt(token: string): Promise<AcceptedSignIn | string> {
    const reply = await this.auth.loginWithJWT(token).catch(() => null);
    // Unlike a password's, this reply needs no code to be good.
    if (!reply?.Token || reply.Error?.Message || refusesSignIn(reply))
      return reply?.Error?.Message || reply?.Message || '';
    const { UserName, OrgName = '', Token } = reply;
    return {
      reply,
      user: {
        UserName,
        OrgName,
        Token,
        Language: this.globals.lang || environment.DEFAULT_LANGUAGE,
      },
      fromPelwick: true,
    };
  }
}
