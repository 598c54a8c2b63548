import { inject, Injectable } from '@angular/core';
import { AuthService } from '#core/account/auth.service';
import { SessionNumber } from '#core/account/session-number';
import type { SignInResult } from '#core/account/sign-in-records';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { Device } from '#core/platform/device';
import { SharedSession } from '#core/platform/shared-session';
import { CacheService } from '#core/state/cache.service';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import type { AppLocaleReply } from '#core/translation/app-locale-reply';
import { TranslationService } from '#core/translation/translation.service';
import { type Arrival, FirstScreen } from '#domain/session/first-screen';
import { SecondFactor } from '#domain/session/second-factor';
import { SessionSetUp } from '#domain/session/session-set-up';
import { owesSecondFactor } from '#domain/session/sign-in-reply';
import { UserRecordMaker } from '#domain/session/user-record';
import type { AcceptedSignIn } from './accepted-sign-in';

/** Leads from an accepted sign-in to the first screen. */
@Injectable({ providedIn: 'root' })
export class Entrance {
  private readonly auth = inject(AuthService);
  private readonly globals = inject(GlobalService);
  private readonly cache = inject(CacheService);
  private readonly translation = inject(TranslationService);
  private readonly device = inject(Device);
  private readonly alerts = inject(NotificationService);
  private readonly loading = inject(LoadingService);
  private readonly session = inject(SessionNumber);
  private readonly shared = inject(SharedSession);
  private readonly setUp = inject(SessionSetUp);
  private readonly factor = inject(SecondFactor);
  private readonly records = inject(UserRecordMaker);
  private readonly firstScreen = inject(FirstScreen);

  /**
   * Opens the first screen. Without the app's texts that fails: the user is signed out again and told why, and it
   * returns false.
   */
  async enter(signIn: AcceptedSignIn, arrival: Arrival): Promise<boolean> {
    const session = this.session.next();
    const locale = await this.loading.during(this.prepare(signIn));
    this.globals.accessToken = undefined;
    if (!this.session.isCurrent(session)) return false;
    if (locale.Error) {
      await this.turnBack(locale.Error.Message);
      return false;
    }
    this.globals.setAppLocaleCRMSettings(locale, locale.Settings);
    return this.goOn(arrival);
  }

  /**
   * Opens the first screen for the stored user. A second factor that is still owed comes first, and until then no data
   * of the organisation is loaded. Without it the user is signed out, and it returns false.
   */
  async goOn(arrival: Arrival): Promise<boolean> {
    const session = this.session.current;
    const { owesSecondFactor, loginCode } = this.globals;
    if (owesSecondFactor && !(await this.factor.ask(loginCode))) {
      // A user who gave up is already signed out.
      if (this.session.isCurrent(session)) await this.turnBack();
      return false;
    }
    await this.loading.during(this.goHome(arrival));
    return true;
  }

  private prepare(signIn: AcceptedSignIn): Promise<AppLocaleReply> {
    return this.setDefaultData(signIn)
      .then(() => this.translation.getAppLocale(signIn.dictionary))
      .catch(() => ({ Error: {} }));
  }

  /** Replaces the last user's data with the new user's records. */
  private async setDefaultData(signIn: AcceptedSignIn): Promise<void> {
    const { reply, user, fromPelwick } = signIn;
    const OrgDisplayName = reply.Setting?.OrgDisplayName;
    const record = await this.records.make({ ...user, OrgDisplayName });
    // The same user's session goes on, and with it the work in other tabs. Only the settings are fetched again.
    if (this.isSignedIn(signIn)) await this.globals.dbremove(Stored.dictionaryVersion);
    else await this.globals.dbClearNotAll();
    this.cache.clear();
    await this.keepPortal(fromPelwick, reply);
    await this.setUp.keep(record, reply);
  }

  /**
   * Whether this user is signed in already: the agent portal opens each of its links in a new tab, and signs in anew
   * there. Users who owe a second factor, from before or now, are not: their other tabs may not go on without it.
   */
  private isSignedIn({ reply, user, fromPelwick }: AcceptedSignIn): boolean {
    const { User, fromPelwick: wasFromPelwick, owesSecondFactor: isOwing } = this.globals;
    if (!fromPelwick || !wasFromPelwick || isOwing || owesSecondFactor(reply.Code)) return false;
    const isSame = User?.UserName === user.UserName && User?.OrgName === user.OrgName;
    return isSame && !!user.UserName && this.shared.isCurrent();
  }

  /** Stored, so that a reload in the portal changes nothing. */
  private async keepPortal(fromPelwick: boolean, { Setting }: SignInResult): Promise<void> {
    const hasInternalAccess = fromPelwick && !!Setting?.ShowMyProjectMarketPlace;
    await this.globals.dbset(Stored.fromPelwick, fromPelwick);
    await this.globals.dbset(Stored.hasInternalAccess, hasInternalAccess);
  }

  private async turnBack(reason?: string): Promise<void> {
    this.session.next();
    await this.auth.logout().catch(() => undefined);
    await this.alerts.showError(reason);
  }

  /** Announces the user to the app, and opens their first screen. */
  private async goHome(arrival: Arrival): Promise<void> {
    if (this.globals.isIntercomApplicable() && this.device.isNativeApp)
      this.auth.registerIntercom().catch(() => undefined);
    this.setUp.announce();
    await this.firstScreen.open(arrival);
  }
}
