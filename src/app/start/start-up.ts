import { inject, Injectable } from '@angular/core';
import { AuthService } from '#core/account/auth.service';
import { RoutePaths } from '#core/constants/route-paths';
import { ToastService } from '#core/feedback/toast.service';
import { homeRoute } from '#core/functions/routes';
import { languageOfCode } from '#core/functions/texts';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { storedProjects } from '#domain/projects/cache/stored-projects';
import { Prefetch } from './prefetch';
import { isLanguageCode, type StartLink } from './start-link';

/** Prepares everything that the first page and its guards read. */
@Injectable({ providedIn: 'root' })
export class StartUp {
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly auth = inject(AuthService);
  private readonly translation = inject(TranslationService);
  private readonly prefetch = inject(Prefetch);
  private readonly toasts = inject(ToastService);

  /** Resolves when the first page can be shown. It never fails. */
  async prepare(link: StartLink): Promise<void> {
    await this.globals.ready;
    if (this.take(link)) await this.auth.logout().catch(() => undefined);
    // Users of the agent portal get no sync, so each start fetches their projects again.
    else if (this.globals.fromPelwick)
      await this.globals.dbremove(storedProjects).catch(() => undefined);
    this.fetchFirstPage();
    if (!(await this.translation.loadTranslation())) this.askForCookies();
  }

  /**
   * Takes over the values of the start link, and returns whether the stored user has to sign in again. For users with an
   * account the sign-in page decides that, once it knows whose link it is.
   */
  private take({ accessToken, lang, leftnav, id, page }: StartLink): boolean {
    this.globals.deepLinkId = id || undefined;
    this.globals.deepLinkPage = Number(page);
    this.globals.hideBurgerMenu = leftnav === '0';
    if (accessToken) {
      this.globals.accessToken = accessToken;
      this.globals.lang = lang || undefined;
    } else if (isLanguageCode(lang)) this.globals.lang = languageOfCode(lang);
    else return false;
    return this.rights.isProspect();
  }

  /** Loads its code at the same time as the texts. */
  private fetchFirstPage(): void {
    const { User, accessToken, orgSettings } = this.globals;
    const home = homeRoute(orgSettings.DefaultHomeScreen);
    const address = location.pathname.slice(new URL(document.baseURI).pathname.length);
    void this.prefetch.page(...(User && !accessToken ? [address, home] : [RoutePaths.LOGIN]));
    this.prefetch.followPages();
  }

  private askForCookies(): void {
    const text = 'Please enable cookies in your browser settings to access Norvale';
    this.toasts.presentToast(text, undefined, -1).catch(() => undefined);
  }
}
