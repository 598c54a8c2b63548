import { inject, Injectable } from '@angular/core';
import { AuthService } from '#core/account/auth.service';
import { SessionNumber } from '#core/account/session-number';
import type { ProspectModeReply } from '#core/account/sign-in-records';
import { UserType } from '#core/constants/user-codes';
import { environment } from '#core/environment/environment';
import { LoadingService } from '#core/feedback/loading.service';
import { sameId } from '#core/functions/ids';
import { sameMeaning } from '#core/functions/same-data';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { Stored } from '#core/state/store-table';

/** Asks whether the organisation still lets prospective buyers in. */
@Injectable({ providedIn: 'root' })
export class ProspectCheck {
  private readonly auth = inject(AuthService);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly loading = inject(LoadingService);
  private readonly session = inject(SessionNumber);

  /** Signs a prospect out whom the organisation no longer wants. Without an answer everything stays as it is. */
  async checkProspectMode(): Promise<void> {
    if (!this.rights.isProspect()) return;
    const reply = await this.loading.during(this.ask()).catch(() => null);
    if (!reply) return;
    if (sameMeaning(reply.Value, true)) return this.takeLanguage(reply);
    this.session.next();
    await this.auth.logout();
  }

  private ask(): Promise<ProspectModeReply> {
    const OrgName = environment.ORG_CODE;
    const prospect = { UserType: UserType.Prospect, UserName: '', Password: '', OrgName };
    return this.auth.isProspectEnabled(prospect);
  }

  private async takeLanguage({ Language }: ProspectModeReply): Promise<void> {
    const user = await this.globals.dbget(Stored.User);
    if (!user || Language == null) return;
    if (!sameId(user.Language, Language)) {
      // So that the next sync brings the texts of the new language, and no old ones cover them at the next start.
      this.globals.prospectFirstTimeLoaded = false;
      void this.globals.dbremove(Stored.signInTexts);
    }
    await this.globals.dbset(Stored.User, { ...user, Language });
  }
}
