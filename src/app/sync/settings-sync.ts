import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { SessionNumber } from '#core/account/session-number';
import { ResponseCode } from '#core/constants/response-code';
import { RoutePaths } from '#core/constants/route-paths';
import { ErrorLog } from '#core/feedback/error-log';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import { injectLazily } from '#core/functions/inject-lazily';
import { hasCode, refusesSignIn } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { OrgSettings } from '#core/models/org-settings';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { type LocaleSettings, Stored } from '#core/state/store-table';
import type { SettingsSyncRequest } from '#core/translation/app-locale-reply';
import { TranslationService } from '#core/translation/translation.service';
import { PasswordPrompts } from './password-prompts';
import { SecondFactorCheck } from './second-factor-check';
import type { SettingsSyncReply } from './settings-sync-reply';

/** The pages around the sign-in, and those from which the user soon returns. */
const routesWithoutSync: readonly string[] = [
  RoutePaths.LOGIN,
  RoutePaths.REGISTER,
  RoutePaths.FORGOT_PASSWORD,
  RoutePaths.ESALES_FILTER,
  RoutePaths.RESET_PASSWORD,
  RoutePaths.CHANGE_PASSWORD,
];

/** Keeps settings, texts and projects in step with the organisation while a user moves through the app. */
@Injectable({ providedIn: 'root' })
export class SettingsSync {
  private readonly router = inject(Router);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly translation = inject(TranslationService);
  private readonly alerts = inject(NotificationService);
  private readonly log = inject(ErrorLog);
  private readonly session = inject(SessionNumber);
  private readonly projectSync = injectLazily(() =>
    import('./project-sync').then((file) => file.ProjectSync),
  );
  private readonly secondFactor = inject(SecondFactorCheck);
  private readonly passwords = inject(PasswordPrompts);

  /** The session whose sync is running; a sync from an earlier session delays no other. */
  private syncing?: number;

  get isSyncInProgress(): boolean {
    return this.syncing === this.session.current;
  }

  /** Called once, at start: syncs after each completed navigation of a user. */
  subscribeToRouterEvents(): void {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd && this.globals.User) void this.syncAfterNavigation();
    });
  }

  /** Syncs unless the open page needs none. A navigation that ends during a sync gets none of its own. */
  private async syncAfterNavigation(): Promise<void> {
    const route = this.router.routerState.snapshot.root.firstChild?.routeConfig?.path ?? '';
    if (this.globals.fromPelwick || routesWithoutSync.includes(route) || this.isSyncInProgress)
      return;
    const session = (this.syncing = this.session.current);
    await this.syncSettings();
    if (this.syncing === session) this.syncing = undefined;
  }

  /** Runs one sync. It never fails. */
  async syncSettings(): Promise<true> {
    await this.run().catch((error: unknown) => this.log.write(`Sync: ${String(error)}`));
    return true;
  }

  private async run(): Promise<void> {
    const session = this.session.current;
    const begun = Date.now();
    const language = this.globals.User?.Language;
    const request = await this.request();
    if (!this.session.isCurrent(session)) return;
    const reply = await this.translation
      .syncSettings<SettingsSyncReply>(request)
      .catch(() => undefined);
    // The user is asked to sign in again: no question for a second factor may cover that.
    if (refusesSignIn(reply)) return;
    const projects = await this.projectSync();

    const steps: (() => Promise<void> | void)[] = [
      () => this.takeSettings(reply, language),
      () => projects.remove(reply?.ListPropertiesToRemove),
      () => projects.add(reply?.ListNewProperties),
      () => this.secondFactor.check(reply?.Code, begun),
      () => projects.syncSelected(),
      () => void this.passwords.changePasswordLogic(reply),
    ];
    for (const step of steps) {
      // What was asked for before a sign-out or a change of organisation is other people's data.
      if (!this.session.isCurrent(session)) return;
      await step();
    }
  }

  private async request(): Promise<SettingsSyncRequest> {
    const { prospectFirstTimeLoaded, isSyncProjectList } = this.globals;
    const isFirstOfProspect = this.rights.isProspect() && !prospectFirstTimeLoaded;
    const last = await this.globals.dbget(Stored.lastDateSync);
    return {
      LastDateSync: isFirstOfProspect ? null : (last ?? null),
      ListPropertyIds: isSyncProjectList ? await (await this.projectSync()).keptIds() : [],
      IsSyncPropertyList: isSyncProjectList,
    };
  }

  private async takeSettings(
    reply: SettingsSyncReply | undefined,
    language: Id | undefined,
  ): Promise<void> {
    if (!reply) return;
    const { Message, LocaleSettings, Setting, TwoFactorConfig } = reply;
    if (hasCode(reply, ResponseCode.OUTDATED_APP) && Message) void this.alerts.showError(Message);
    // Texts in a language that the user has just left; the next sync brings the others.
    const isCurrent = sameId(this.globals.User?.Language, language);
    this.globals.prospectFirstTimeLoaded = isCurrent;
    if (LocaleSettings && isCurrent) this.takeLocale(LocaleSettings, Setting);
    if (TwoFactorConfig) await this.globals.setTwoFactorConfig(TwoFactorConfig);
  }

  private takeLocale(locale: LocaleSettings, setting?: OrgSettings): void {
    this.globals.setAppLocaleCRMSettings(locale, setting);
    // Only prospects see sign-in texts inside the app.
    const signInTexts = locale.LoginLocale ?? (this.rights.isProspect() ? undefined : {});
    this.translation.setTranslationData(locale.AppLocale, signInTexts);
  }
}
