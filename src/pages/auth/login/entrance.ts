import { inject, Injectable } from '@angular/core';
import { AuthService } from '#core/account/auth.service';
import { SessionNumber } from '#core/account/session-number';
import type { SignInResult } from '#core/account/sign-in-records';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { Device } from '#core/platform/device';
import { CacheService } from '#core/state/cache.service';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import type { AppLocaleReply } from '#core/translation/app-locale-reply';
import { TranslationService } from '#core/translation/translation.service';
import { type Arrival, FirstScreen } from '#domain/session/first-screen';
import { SecondFactor } from '#domain/session/second-factor';
import { SessionSetUp } from '#domain/session/session-set-up';
import { UserRecordMaker } from '#domain/session/user-record';
import type { AcceptedSignIn } from './accepted-sign-in';

/** The way from an accepted sign-in to the first screen. */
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
  private readonly setUp = inject(SessionSetUp);
  private readonly factor = inject(SecondFactor);
  private readonly records = inject(UserRecordMaker);
  private readonly firstScreen = inject(FirstScreen);

  /** Opens the first screen. Without the app's texts there is none: the user is signed out again, told why, and it returns false. */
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
   * Opens the first screen for the user who is stored. A second factor that is owed comes first, and until then nothing
   * of the organisation is read. Without it the user is signed out, and it returns false.
   */
  async goOn(arrival: Arrival): Promise<boolean> {
    const session = this.session.current;
    const { owesSecondFactor, loginCode } = this.globals;
    if (owesSecondFactor && !(await this.factor.ask(loginCode))) {
      // Who gave up is out already.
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

  /** Puts the new user's records in the place of all that the last one left. */
  private async setDefaultData({ reply, user, fromPelwick }: AcceptedSignIn): Promise<void> {
    const OrgDisplayName = reply.Setting?.OrgDisplayName;
    const record = await this.records.make({ ...user, OrgDisplayName });
    await this.globals.dbClearNotAll();
    this.cache.clear();
    await this.keepPortal(fromPelwick, reply);
    await this.setUp.keep(record, reply);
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

  /** Tells the app who is there, and shows them what they see first. */
  private async goHome(arrival: Arrival): Promise<void> {
    if (this.globals.isIntercomApplicable() && this.device.isNativeApp)
      this.auth.registerIntercom().catch(() => undefined);
    this.setUp.announce();
    await this.firstScreen.open(arrival);
  }
}
