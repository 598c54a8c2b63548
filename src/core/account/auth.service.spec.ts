import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { TwoFactorMode } from '#core/constants/user-codes';
import { HttpService } from '#core/http/http.service';
import type { UserRecord } from '#core/models/user-record';
import { Chat } from '#core/platform/chat';
import { SharedSession } from '#core/platform/shared-session';
import { CacheService, FilterCacheKey } from '#core/state/cache.service';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { AuthService } from './auth.service';

const user = {
  UserName: 'ann@demo.test',
  Password: 'token',
  OrgName: 'DEMO',
  Ver: '1',
} as UserRecord;

const settled = () => new Promise((resolve) => setTimeout(resolve));

describe('AuthService', () => {
  let auth: AuthService;
  let globals: GlobalService;
  let service: HttpTestingController;

  beforeEach(async () => {
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting()],
    });
    auth = TestBed.inject(AuthService);
    globals = TestBed.inject(GlobalService);
    service = TestBed.inject(HttpTestingController);
    await globals.dbset(Stored.User, user);
    await globals.saveToDB(Stored.authToken, 'token');
    await globals.saveToDB(Stored.pushToken, 'push');
  });

  it('signs out of memory and store, and ends push messages without naming the user', async () => {
    const states: boolean[] = [];
    auth.authenticationState.subscribe((state) => states.push(state));
    globals.orgSettings = { ShowCRM: true };
    globals.hasInternalAccess = true;
    globals.twoFactorConfig = { AccountName: 'ann', AuthenticationManualCode: 'secret' };
    TestBed.inject(CacheService).set(FilterCacheKey.AGENT_FILTER, []);
    expect(await auth.isAuthenticated()).toBe(true);

    expect(await auth.logout()).toBe(true);
    await settled();
    expect(states).toEqual([true, false]);
    expect(await auth.isAuthenticated()).toBe(false);
    expect([globals.User, globals.twoFactorConfig]).toEqual([undefined, undefined]);
    expect(globals.hasInternalAccess).toBe(false);
    expect(globals.isCRMApplicable()).toBe(true);
    expect(TestBed.inject(CacheService).get(FilterCacheKey.AGENT_FILTER)).toBeUndefined();
    const farewell = service.expectOne((it) => it.url.endsWith('UnRegisterFirebaseToken'));
    expect(farewell.request.body).toEqual({ token: 'push' });
  });

  it('clears no store in which another tab has signed the next user in', async () => {
    TestBed.runInInjectionContext(() => new SharedSession()).take();
    await auth.logout();
    expect(globals.User).toBeUndefined();
    expect(await globals.dbget(Stored.authToken)).toBe('token');
  });

  it('leaves push messages alone when the agent portal signed the user in', async () => {
    globals.accessToken = 'portal';
    await auth.logout();
    await settled();
    service.expectNone(() => true);
  });

  it('registers for push messages until there is a reply', async () => {
    vi.useFakeTimers();
    const post = vi.spyOn(TestBed.inject(HttpService), 'postRequestPromise');
    post.mockRejectedValueOnce(new Error('no reply')).mockResolvedValue({});
    const registered = auth.registerFCMToken();
    await vi.advanceTimersByTimeAsync(60_000);
    vi.useRealTimers();
    await registered;
    expect(post).toHaveBeenCalledTimes(2);
  });

  it.each([
    { type: TwoFactorMode.Confirm, endpoint: 'Confirm2FA' },
    { type: TwoFactorMode.Validate, endpoint: 'Validate2FA' },
  ])('sends a code to $endpoint', ({ type, endpoint }) => {
    void auth.submitOTP({ type, Pin: '123456' });
    const { body } = service.expectOne((it) => it.url.endsWith(endpoint)).request;
    expect(body).toMatchObject({ Pin: '123456' });
    expect(body).not.toHaveProperty('type');
  });

  it('never sends the user in memory with a sign-in', () => {
    auth.login('bo@demo.test', 'typed', null).subscribe();
    expect(service.expectOne(() => true).request.body).toEqual({
      UserName: 'bo@demo.test',
      Password: 'typed',
      OrgName: null,
      LastDateSync: expect.any(Number),
      Ver: expect.any(String),
    });
  });

  it.each([
    { Region: 66, country: 'Thailand' },
    { Region: 44, country: '' },
  ])('tells the chat where region $Region is', async ({ Region, country }) => {
    const update = vi.spyOn(TestBed.inject(Chat), 'update');
    await globals.saveToDB(Stored.orgSettings, { Region });
    await auth.registerIntercom();
    expect(update).toHaveBeenCalledWith(
      expect.objectContaining({ Organization_Location: country, Organization_Type: 'Developer' }),
    );
  });
});
