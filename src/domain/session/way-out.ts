import { inject, Injectable } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { AuthService } from '#core/account/auth.service';
import { SessionNumber } from '#core/account/session-number';
import { RoutePaths } from '#core/constants/route-paths';
import { LoginEvent } from '#core/constants/user-codes';
import { Modals } from '#core/modals/modals';
import { CacheService } from '#core/state/cache.service';
import { TranslationService } from '#core/translation/translation.service';

/** How long the sign-in page waits for its texts; those that arrive later are still used. */
const PATIENCE = 3000;

/** Ends a session and opens the sign-in page. No failure can stop it. */
@Injectable({ providedIn: 'root' })
export class WayOut {
  private readonly auth = inject(AuthService);
  private readonly cache = inject(CacheService);
  private readonly translation = inject(TranslationService);
  private readonly session = inject(SessionNumber);
  private readonly modals = inject(Modals);
  private readonly navigation = inject(NavController);

  /** Signs the user out, of push messages and chat too. */
  async signOut(): Promise<void> {
    this.session.next();
    await this.auth.logout().catch(() => undefined);
    await this.leave();
  }

  /** After the service has refused the stored sign-in: push messages and chat stay as they are. */
  async leaveAfterFailure(): Promise<void> {
    this.session.next();
    await this.auth.forgetUser().catch(() => undefined);
    await this.leave();
  }

  /** After another tab has signed the user out, and emptied the store. */
  async followOtherTab(): Promise<void> {
    this.session.next();
    this.auth.clearUserData();
    await this.leave();
  }

  private async leave(): Promise<void> {
    this.cache.clear();
    this.auth.setLoginOrLogout(LoginEvent.LOGOUT);
    const texts = this.translation.getLoginLocale().catch(() => undefined);
    const tooLong = new Promise((resolve) => setTimeout(resolve, PATIENCE));
    await Promise.race([texts, tooLong]);
    await this.closeModals().catch(() => undefined);
    // As the root: the pages below show the last user's data.
    await this.navigation.navigateRoot(RoutePaths.LOGIN, { replaceUrl: true }).catch(() => false);
  }

  /** A modal that stays open would cover the sign-in page. */
  private async closeModals(): Promise<void> {
    let modal = await this.modals.top();
    while (modal && (await modal.dismiss())) modal = await this.modals.top();
  }
}
