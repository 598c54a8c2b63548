import { inject, Injectable } from '@angular/core';
import { AuthService } from '#core/account/auth.service';
import type { SignInResult } from '#core/account/sign-in-records';
import { LoginEvent } from '#core/constants/user-codes';
import type { UserRecord } from '#core/models/user-record';
import { SharedSession } from '#core/platform/shared-session';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { owesSecondFactor } from './sign-in-reply';
import { UserRoleFinder } from './user-role';

/** The steps from an accepted sign-in to a session, both at the first sign-in and after a change of organisation. */
@Injectable({ providedIn: 'root' })
export class SessionSetUp {
  private readonly auth = inject(AuthService);
  private readonly globals = inject(GlobalService);
  private readonly role = inject(UserRoleFinder);
  private readonly shared = inject(SharedSession);

  /** Stores the user and the organisation's data from the reply. From then on requests are sent as the new user. */
  async keep(user: UserRecord, reply: SignInResult): Promise<void> {
    const isOwing = owesSecondFactor(reply.Code);
    // Otherwise the menu would keep loading data, now for a user who isn't signed in yet.
    if (isOwing) this.auth.setLoginOrLogout(LoginEvent.LOGOUT);
    // In one write: after a restart, the app must never find a token without the code that is still owed.
    await this.globals.dbsetAll(
      [Stored.loginCode, isOwing ? reply.Code : undefined],
      [Stored.secondFactorGiven, isOwing ? false : undefined],
      [Stored.User, user],
      [Stored.authToken, reply.Token],
      [Stored.orgSettings, reply.Setting],
      [Stored.twoFactorConfig, reply.TwoFactorConfig],
      [Stored.Custom, reply.Custom],
    );
  }

  /** Announces to the rest of the app, and to the other tabs, that a user is fully signed in. */
  announce(): void {
    void this.role.find();
    void this.auth.registerFCMToken();
    this.auth.setLoginOrLogout(LoginEvent.LOGIN);
    this.shared.tell();
  }
}
