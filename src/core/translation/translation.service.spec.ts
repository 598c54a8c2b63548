import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '#core/environment/environment';
import type { Dictionary } from '#core/models/locale-settings';
import type { UserRecord } from '#core/models/user-record';
import { KeyValueStore, StorageUnavailableMessage } from '#core/platform/key-value-store';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { defaultLangData } from './default-lang-data';
import { TranslationService } from './translation.service';

const signInTexts = (text: string, count = 48): Dictionary => {
  const keys = Object.keys(defaultLangData).slice(0, count);
  return Object.fromEntries(keys.map((key) => [key, text] as const));
};

const signedIn = { 'auth-token': 'token' };
const updated = {
  ...signedIn,
  AppVersion: 'old',
  AppLocale: { lbl_Projects: 'Stored' },
};

describe('TranslationService', () => {
  let service: HttpTestingController;

  beforeEach(() => {
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting()],
    });
    service = TestBed.inject(HttpTestingController);
  });
  afterEach(() => {
    vi.useRealTimers();
    environment.DEFAULT_LANGUAGE = 0;
  });

  async function startWith(stored: Record<string, unknown>) {
    const store = TestBed.inject(KeyValueStore);
    for (const [key, value] of Object.entries(stored)) await store.set(key, value);
    const translation = TestBed.inject(TranslationService);
    const started = translation.loadTranslation();
    await vi.advanceTimersByTimeAsync(0);
    return { store, translation, started };
  }

  /** How a service can fail its clients. */
  const failures: Record<string, (service: HttpTestingController) => unknown> = {
    'is down': (it) => it.expectOne(() => true).error(new ProgressEvent('error')),
    hangs: () => vi.advanceTimersByTimeAsync(5000),
    'answers rubbish': (it) => it.expectOne(() => true).flush('<html>'),
    'answers something else': (it) => it.expectOne(() => true).flush({ Code: '1', Message: 'no' }),
    refuses: (it) => it.expectOne(() => true).flush({ Error: { Message: 'no' }, AppLocale: {} }),
  };

  describe.each(Object.keys(failures))('when the service %s', (failure) => {
    it.each([
      { who: 'a new user', stored: {}, key: 'lbl_Login', text: 'Login' },
      { who: 'a signed-in user', stored: signedIn, key: 'lbl_Login', text: 'Login' },
      { who: 'a user with an updated app', stored: updated, key: 'lbl_Projects', text: 'Stored' },
    ])('starts for $who and loses nothing', async ({ stored, key, text }) => {
      const { store, translation, started } = await startWith(stored);
      await failures[failure]!(service);
      expect(await started).toBe(true);
      expect(translation.translate(key)).toBe(text);
      for (const [name, value] of Object.entries(stored))
        expect(await store.get(name)).toEqual(value);
    });
  });

  it('starts without a request when the dictionary belongs to this version', async () => {
    const { translation, started } = await startWith({
      ...updated,
      AppVersion: environment.appVersion,
    });
    expect(await started).toBe(true);
    service.expectNone(() => true);
    expect(translation.translate('lbl_Projects')).toBe('Stored');
  });

  it('fetches the dictionary once after an update', async () => {
    const { store, translation, started } = await startWith(updated);
    service.expectOne(() => true).flush({ AppLocale: { lbl_Projects: 'New', lbl_Empty: '' } });
    await started;
    expect(translation.translate('lbl_Projects')).toBe('New');
    expect(translation.translate('lbl_Empty')).toBe('lbl_Empty');
    expect(await store.get('AppVersion')).toBe(environment.appVersion);
  });

  it.each([
    { entries: 40, text: 'Login' },
    { entries: 48, text: 'stored' },
  ])('meets a stored sign-in dictionary of $entries entries', async ({ entries, text }) => {
    const stored = { LanguageData_Login: signInTexts('stored', entries) };
    const { translation, started } = await startWith(stored);
    await started;
    expect(translation.translate('lbl_Login')).toBe(text);
  });

  it('takes a fetched sign-in dictionary however short it is', async () => {
    const { translation, started } = await startWith({});
    service.expectOne(() => true).flush({ lbl_Login: 'Masuk' });
    await started;
    expect(translation.translate('lbl_Login')).toBe('Masuk');
  });

  it('asks for the sign-in dictionary in the language last used, and starts without it', async () => {
    const { store, translation, started } = await startWith({ SelectedLanguage: '2' });
    const request = service.expectOne((it) => it.url.endsWith('LoginLocale'));
    expect(request.request.body).toEqual({ language: 2 });
    await vi.advanceTimersByTimeAsync(30_000);
    await started;
    request.error(new ProgressEvent('timeout'));
    await vi.advanceTimersByTimeAsync(0);
    expect(translation.data).toEqual(defaultLangData);
    expect(await store.get('LanguageData_Login')).toEqual(defaultLangData);
  });

  it('lays the sign-in texts over the app dictionary for a prospect', async () => {
    const prospect = { UserType: 4, Language: 3 } as UserRecord;
    const { translation, started } = await startWith({ User: prospect });
    service
      .expectOne((it) => it.url.endsWith('AppSettingsLocale'))
      .flush({
        AppLocale: { lbl_Login: 'app', lbl_Projects: 'app' },
      });
    await vi.advanceTimersByTimeAsync(0);
    const request = service.expectOne((it) => it.url.endsWith('LoginLocale'));
    expect(request.request.body).toEqual({ language: 3 });
    request.flush(signInTexts('sign-in'));
    await started;
    expect(translation.translate('lbl_Login')).toBe('sign-in');
    expect(translation.translate('lbl_Projects')).toBe('app');
  });

  it('asks for a prospect’s sign-in texts in the new language, though the old one is still stored', async () => {
    environment.DEFAULT_LANGUAGE = 3;
    const prospect = { UserType: 4, Language: 3 } as UserRecord;
    const { translation } = await startWith({ ...updated, User: prospect });
    service.match(() => true);
    TestBed.inject(GlobalService).User = { ...prospect, Language: 0 };
    void translation.getAppLocale(0);
    service.expectOne(() => true).flush({ AppLocale: { lbl_Ok: 'OK' } });
    await vi.advanceTimersByTimeAsync(0);
    const { request } = service.expectOne((it) => it.url.endsWith('LoginLocale'));
    expect(request.body).toEqual({ language: 0 });
  });

  it('keeps the language asked for last, whichever reply comes first', async () => {
    const translation = TestBed.inject(TranslationService);
    const replies = [translation.getAppLocale(2), translation.getAppLocale(3)];
    const [thai, indonesian] = service.match(() => true);
    indonesian!.flush({ AppLocale: { lbl_Ok: 'Oke' } });
    thai!.flush({ AppLocale: { lbl_Ok: 'ตกลง' } });
    await Promise.all(replies);
    expect(translation.translate('lbl_Ok')).toBe('Oke');
    const store = TestBed.inject(GlobalService);
    expect(await store.dbget(Stored.AppLocale)).toEqual({ lbl_Ok: 'Oke' });
  });

  it('starts with the built-in texts when nothing can be stored', async () => {
    vi.spyOn(TestBed.inject(KeyValueStore), 'ensureLasting').mockRejectedValue(
      new Error(StorageUnavailableMessage),
    );
    const { translation, started } = await startWith({});
    await vi.advanceTimersByTimeAsync(5000);
    expect(await started).toBe(false);
    expect(translation.translate('lbl_Ok')).toBe('OK');
  });
});
