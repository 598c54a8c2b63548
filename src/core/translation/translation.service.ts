import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import { AuthEndpointNames, SyncEndpoints } from '#core/constants/endpoints/account-endpoints';
import { GenericErrorMessage } from '#core/constants/response-code';
import { environment } from '#core/environment/environment';
import { delay, succeeds } from '#core/functions/promises';
import { HttpService } from '#core/http/http.service';
import type { Dictionary } from '#core/models/locale-settings';
import type { ServiceResponse } from '#core/models/service-response';
import type { Translate } from '#core/models/translate';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { noSettingsLists, Stored } from '#core/state/store-table';
import type { AppLocaleReply } from './app-locale-reply';
import { defaultLangData } from './default-lang-data';

/** How long the first screen waits for a dictionary; one that comes later is still taken. */
const START_PATIENCE = 5000;

/** The texts of the app in the user's language. */
@Injectable({ providedIn: 'root' })
export class TranslationService {
  private readonly http = inject(HttpService);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly auth = inject(AuthService);

  private readonly active = signal<Dictionary>({});
  /** The sign-in texts last loaded. */
  private loginLocale: Dictionary = {};
  /** Counts the dictionaries asked for: the newest wins, not the last reply. */
  private asked = 0;

  /** The dictionary in use. */
  get data(): Dictionary {
    return this.active();
  }

  /** The text of a key; the key itself when there is none. It can be handed on as it is. */
  readonly translate: Translate = (key) => this.data[key] || key;

  /** Puts an app dictionary in use, with sign-in texts laid over it. */
  setTranslationData(appLocale: Dictionary | undefined, loginLocale = this.loginLocale): void {
    if (appLocale) this.active.set({ ...appLocale, ...loginLocale });
  }

  /** Finds a dictionary for the first screen. It always resolves; false means that this device can't store anything. */
  async loadTranslation(): Promise<boolean> {
    await this.globals.ready;
    const canStore = await succeeds(this.globals.ensureStore());
    const loading = this.loadFirstDictionary().catch(() => undefined);
    await Promise.race([loading, delay(START_PATIENCE)]);
    if (!Object.keys(this.data).length) this.active.set(defaultLangData);
    return canStore;
  }

  /** Puts the app dictionary in use: with a language id a new one, without one what is stored for this version of the app. */
  async getAppLocale(language = -1): Promise<AppLocaleReply> {
    if (language >= 0) return this.getLocaleFromApiAndSet(language);
    const stored = await this.globals.dbget(Stored.AppLocale);
    if (!stored) return this.getLocaleFromApiAndSet(language);

    await this.useStored(stored);
    const version = await this.globals.dbget(Stored.dictionaryVersion);
    if (version === environment.appVersion) return { AppLocale: stored };
    // Older texts are better than none; the next start tries again.
    return this.getLocaleFromApiAndSet(language).catch(() => ({ AppLocale: stored }));
  }

  /** Fetches the app dictionary in the user's language and puts it in use; a reply with an `Error` changes nothing. */
  async getLocaleFromApiAndSet(language: number): Promise<AppLocaleReply> {
    const turn = ++this.asked;
    if (language >= 0) void this.globals.dbset(Stored.selectedLanguage, language);
    const sent = await this.http.postRequestPromise<AppLocaleReply | null>(
      AuthEndpointNames.AppSettingsLocale,
      { IsMarketplace: this.globals.fromPelwick },
    );
    // It brings everything, so no list of another organisation may outlast it.
    const reply: AppLocaleReply = { ...noSettingsLists, ...sent };
    if (reply.Error) return reply;
    if (!reply.AppLocale) throw new Error(reply.Message || GenericErrorMessage);

    const signInTexts = this.rights.isProspect() ? await this.loadProspectTexts(language) : {};
    if (turn !== this.asked) return reply;
    void this.globals.dbsetAll(
      [Stored.AppLocale, reply.AppLocale],
      [Stored.languages, reply.Language],
      [Stored.dictionaryVersion, environment.appVersion],
    );
    this.setTranslationData(reply.AppLocale, signInTexts);
    return reply;
  }

  /** Puts the sign-in dictionary in use: the stored one, else the service's, else the built-in one. It never fails. */
  async getLoginLocale(): Promise<Dictionary> {
    const turn = ++this.asked;
    const found = await this.findLoginLocale().catch(() => defaultLangData);
    if (turn === this.asked) {
      this.loginLocale = found;
      this.active.set(found);
    }
    return found;
  }

  /** @deprecated `getAppLocale` does it by itself. */
  updateAppVersion(): Promise<void> {
    return this.globals.dbset(Stored.dictionaryVersion, environment.appVersion);
  }

  syncSettings<T = ServiceResponse>(body: object): Promise<T> {
    return this.http.postRequestPromise(SyncEndpoints.ENDPOINT_SYNC_SETTINGS, body);
  }

  syncPropertySettings<T = ServiceResponse>(body: object): Promise<T> {
    return this.http.postRequestPromise(SyncEndpoints.ENDPOINT_SYNC_PROPERTY_SETTINGS, body);
  }

  private async loadFirstDictionary(): Promise<unknown> {
    const token = await this.auth.checkToken().catch(() => undefined);
    return token || this.rights.isProspect() ? this.getAppLocale() : this.getLoginLocale();
  }

  private async useStored(appLocale: Dictionary): Promise<void> {
    if (this.rights.isProspect())
      this.loginLocale = (await this.globals.dbget(Stored.signInTexts)) ?? {};
    this.setTranslationData(appLocale, this.rights.isProspect() ? this.loginLocale : {});
  }

  private async findLoginLocale(): Promise<Dictionary> {
    const stored = await this.globals.dbget(Stored.signInTexts);
    if (stored) return isWhole(stored) ? stored : defaultLangData;
    const selected = await this.globals.dbget(Stored.selectedLanguage);
    const language = Number(selected) || environment.DEFAULT_LANGUAGE;
    const found = await this.fetchLoginLocale(language).catch(() => defaultLangData);
    void this.globals.dbset(Stored.signInTexts, found);
    return found;
  }

  /** Prospects see sign-in texts inside the app too; when they can't be fetched, those at hand stay. */
  private async loadProspectTexts(language: number): Promise<Dictionary> {
    // Not the stored user, who has the old language until the new texts are there.
    const chosen = Number(this.globals.User?.Language) || Math.max(language, 0);
    try {
      this.loginLocale = await this.fetchLoginLocale(chosen);
      void this.globals.dbset(Stored.signInTexts, this.loginLocale);
    } catch {
      // The app dictionary has these texts as well.
    }
    return this.loginLocale;
  }

  private async fetchLoginLocale(language: number): Promise<Dictionary> {
    const request = this.http.postRequestSkipInterceptor<Dictionary>(
      AuthEndpointNames.LoginLocale,
      { language },
    );
    const reply = await firstValueFrom(request);
    if (!isDictionary(reply)) throw new Error(GenericErrorMessage);
    return reply;
  }
}

/** Whether a reply is a dictionary, not a refusal or somebody else's page. */
function isDictionary(reply: unknown): boolean {
  return (
    typeof reply === 'object' && Object.keys(reply ?? {}).some((key) => key in defaultLangData)
  );
}

/** Whether a stored sign-in dictionary is still of use; older ones have fewer entries. */
function isWhole(dictionary: unknown): boolean {
  return (
    typeof dictionary === 'object' &&
    Object.keys(dictionary ?? {}).length >= Object.keys(defaultLangData).length
  );
}
