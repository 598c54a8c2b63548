import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import { SessionNumber } from '#core/account/session-number';
import type { SignInResult } from '#core/account/sign-in-records';
import { GenericErrorMessage } from '#core/constants/response-code';
import { environment } from '#core/environment/environment';
import { succeeds } from '#core/functions/promises';
import type { OrgOption } from '#core/models/org-option';
import type { UserRecord } from '#core/models/user-record';
import { SharedSession } from '#core/platform/shared-session';
import { CacheService } from '#core/state/cache.service';
import { GlobalService } from '#core/state/global.service';
import type { AppLocaleReply } from '#core/translation/app-locale-reply';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectService } from '#domain/projects/project.service';
import { SessionSetUp } from '#domain/session/session-set-up';
import { type AcceptedReply, failureOf, refusalOf, signsIn } from '#domain/session/sign-in-reply';

/** Moves the signed-in user to another organisation. */
@Injectable({ providedIn: 'root' })
export class OrganisationChange {
  private readonly auth = inject(AuthService);
  private readonly globals = inject(GlobalService);
  private readonly cache = inject(CacheService);
  private readonly translation = inject(TranslationService);
  private readonly projects = inject(ProjectService);
  private readonly session = inject(SessionNumber);
  private readonly shared = inject(SharedSession);
  private readonly setUp = inject(SessionSetUp);

  /** Returns why the user still works in the old organisation; nothing once the change is made. */
  async to(organisation: OrgOption, password: string): Promise<string | undefined> {
    const { UserName = '' } = this.globals.User ?? {};
    const request = this.auth.login(UserName, password, organisation.Key);
    const reply = await firstValueFrom(request).catch((failure: unknown): SignInResult => ({
      Message: failureOf(failure),
    }));
    if (!signsIn(reply)) return refusalOf(reply) || this.translation.translate('txt_Login_Fail');
    // The old organisation's push messages must be ended by its own user, so that the new one's user doesn't get them.
    const hasEnded = await succeeds(this.auth.deRegisterFCMToken());
    return hasEnded ? this.enter(organisation, reply) : GenericErrorMessage;
  }

  private async enter(organisation: OrgOption, reply: AcceptedReply): Promise<string | undefined> {
    const before = this.globals.User;
    if (!before) return undefined; // signed out in the meantime
    const user = memberOf(organisation, before, reply.Token);
    // From here on late replies of the old organisation write nothing.
    const session = this.session.next();
    this.cache.clear();
    // Nothing is stored before the new organisation's texts have loaded: until then the change can be undone.
    this.globals.User = user;
    const locale = await this.getAppLocale(user);
    if (!this.session.isCurrent(session)) return undefined;
    if (locale.Error) {
      this.stay(before);
      return locale.Error.Message || GenericErrorMessage;
    }
    // The other tabs still work in the old one.
    this.shared.take();
    await this.projects.cleanProjectsFromLocalDB();
    await this.setUp.keep(user, reply);
    this.globals.setAppLocaleCRMSettings(locale, locale.Settings);
    // The sign-in page asks for a second factor, and announces the user after it.
    if (!this.globals.owesSecondFactor) this.setUp.announce();
    return undefined;
  }

  private getAppLocale({ Language }: UserRecord): Promise<AppLocaleReply> {
    // Without a language id the old organisation's texts would be taken from the store.
    const language = Number(Language) >= 0 ? Number(Language) : environment.DEFAULT_LANGUAGE;
    return this.translation.getAppLocale(language).catch(() => ({ Error: {} }));
  }

  private stay(user: UserRecord): void {
    this.session.next();
    this.globals.User = user;
    void this.auth.registerFCMToken();
  }
}

/** The user as a member of another organisation, in which the role isn't known yet. */
function memberOf({ Key, Value }: OrgOption, user: UserRecord, token: string): UserRecord {
  const member = { ...user, Password: token, OrgName: Key, OrgDisplayName: Value };
  delete member.Role;
  delete member.IsManager;
  return member;
}
