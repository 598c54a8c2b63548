import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { RoutePaths } from '#core/constants/route-paths';
import { NotificationService } from '#core/feedback/notification.service';
import { formatDateAs } from '#core/functions/dates';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { TranslationService } from '#core/translation/translation.service';
import { WayOut } from '#domain/session/way-out';
import type { SettingsSyncReply } from './settings-sync-reply';

const today = () => formatDateAs(new Date(), 'ddMMMyyyy');

/** Tells users that their password has expired or soon will. */
@Injectable({ providedIn: 'root' })
export class PasswordPrompts {
  private readonly globals = inject(GlobalService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly router = inject(Router);
  private readonly wayOut = inject(WayOut);

  /** Asks what a sync reply calls for. A second factor that is owed comes first. */
  readonly changePasswordLogic = oneAtATime(async (reply?: SettingsSyncReply) => {
    if (!reply || (await this.globals.get2FAOTPStatus()) === false) return;
    if (reply.PasswordExpired && !this.globals.pwdExpiredShown) await this.tellExpired();
    else if (reply.PasswordWarning) await this.warnOnceADay(reply.PasswordWarningMessage);
  });

  /** Notes that the user was warned today. */
  setPwdWarningDate(): Promise<void> {
    return this.globals.dbset(Stored.passwordWarningDay, today());
  }

  /** A user who doesn't change an expired password is signed out. */
  private async tellExpired(): Promise<void> {
    const message = this.translation.translate('mesg_PwdExpiredChange');
    const token = this.globals.User?.Password;
    const changes = await this.ask('mesg_PwdExpired', message, 'lbl_Cancel');
    this.globals.pwdExpiredShown = changes;
    if (changes) await this.openChangePassword();
    // Another tab may have changed the password meanwhile, which brings a new token.
    else if (this.globals.User?.Password === token) await this.wayOut.signOut();
  }

  private async warnOnceADay(message?: string): Promise<void> {
    if ((await this.globals.dbget(Stored.passwordWarningDay)) === today()) return;
    const text = message || 'Your password will expire soon.';
    const changes = await this.ask('mesg_PwdToExpire', text, 'lbl_Later');
    await this.setPwdWarningDate();
    if (changes) await this.openChangePassword();
  }

  /** Whether the user wants to change the password now. */
  private ask(headerKey: string, message: string, laterKey: string): Promise<boolean> {
    const { translate } = this.translation;
    return this.alerts.confirm({
      header: translate(headerKey),
      message,
      ok: translate('lbl_ChangeNow'),
      cancel: translate(laterKey),
      backdropDismiss: false,
    });
  }

  private openChangePassword(): Promise<boolean> {
    return this.router.navigate([RoutePaths.CHANGE_PASSWORD]);
  }
}
