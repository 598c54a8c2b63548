import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { from, type Observable } from 'rxjs';
import { CommunicationService } from '#core/events/communication.service';
import { HttpService } from '#core/http/http.service';
import type { UserRecord } from '#core/models/user-record';
import { SharedSession } from '#core/platform/shared-session';
import { GlobalService } from '#core/state/global.service';
import { requestInterceptor } from './request.interceptor';

const signedInWith = (Password: string) => ({ Password }) as UserRecord;

describe('requestInterceptor', () => {
  let http: HttpService;
  let service: HttpTestingController;
  let failures: number;

  beforeEach(() => {
    // With real timers, a request that a test leaves open would time out during a later test and fail it.
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(withInterceptors([requestInterceptor])),
        provideHttpClientTesting(),
      ],
    });
    http = TestBed.inject(HttpService);
    service = TestBed.inject(HttpTestingController);
    failures = 0;
    TestBed.inject(CommunicationService)
      .onAuthFail()
      .subscribe(() => failures++);
    TestBed.inject(GlobalService).User = signedInWith('token');
  });
  afterEach(() => vi.useRealTimers());

  it.each([
    { what: 'a refusal', endpoint: 'SyncSettings', reply: { Code: '10' }, told: 1 },
    { what: 'a refusal inside', endpoint: 'X', reply: { Error: { Code: '10' } }, told: 1 },
    { what: 'another failure', endpoint: 'X', reply: { Code: '1' }, told: 0 },
    { what: 'an empty reply', endpoint: 'X', reply: null, told: 0 },
    { what: 'a sign-out', endpoint: 'UnRegisterFirebaseToken', reply: { Code: '10' }, told: 0 },
  ])('reports a lost sign-in: $what', async ({ endpoint, reply, told }) => {
    const answer = http.postRequestPromise(endpoint);
    service.expectOne(() => true).flush(reply);
    expect(await answer).toEqual(reply);
    expect(failures).toBe(told);
  });

  it('doesn’t take a refused attempt to sign in for the end of the present sign-in', () => {
    http.postRequestSkipInterceptor('IsProspectModeEnabled', {}).subscribe();
    service.expectOne(() => true).flush({ Code: '10' });
    void http.postRequestJWTPromise('authenticatejwt', { token: 'abc', Ver: '1' });
    service.expectOne(() => true).flush({ Code: '10' });
    expect(failures).toBe(0);
  });

  it('sends nothing for a session that another tab has ended', async () => {
    const other = TestBed.runInInjectionContext(() => new SharedSession());
    other.take();
    await expect(http.postRequestPromise('AgentList')).rejects.toMatchObject({ status: 0 });
    service.expectNone(() => true);
    http.postRequestSkipInterceptor('authenticate', {}).subscribe();
    service.expectOne(() => true);
  });

  it('leaves the new sign-in alone when a request of the old one is refused', () => {
    void http.postRequestPromise('AgentList');
    TestBed.inject(GlobalService).User = signedInWith('new token');
    service.expectOne(() => true).flush({ Code: '10' });
    expect(failures).toBe(0);
  });

  it('gives plain requests 30 seconds and names the endpoint of a late one', async () => {
    const late = http.postRequestPromise('UnreadAnnouncementCount');
    const outcome = expect(late).rejects.toMatchObject({
      status: 0,
      message: expect.stringContaining('UnreadAnnouncementCount'),
    });
    await vi.advanceTimersByTimeAsync(30_000);
    await outcome;
    expect(service.expectOne(() => true).cancelled).toBe(true);
  });

  it.each<[string, number, () => Observable<unknown>]>([
    ['a sign-up', 120, () => http.postRequestSkipInterceptor('signup', {})],
    ['a place search', 120, () => from(http.getMapsData({}))],
    ['an upload', 600, () => http.postRequestFormData('UploadProfilePhoto', new FormData())],
  ])('gives %s up after %i seconds', (_, seconds, send) => {
    send().subscribe({ error: () => undefined });
    const request = service.expectOne(() => true);
    vi.advanceTimersByTime(seconds * 1000 - 1);
    expect(request.cancelled).toBe(false);
    vi.advanceTimersByTime(1);
    expect(request.cancelled).toBe(true);
  });

  it('lets uploads take their time and leaves them their content type', () => {
    const replies: unknown[] = [];
    http
      .postRequestFormData('UploadProfilePhoto', new FormData())
      .subscribe((reply) => replies.push(reply));
    vi.advanceTimersByTime(60_000);
    const upload = service.expectOne(() => true);
    expect(upload.request.headers.keys()).toEqual([]);
    upload.flush({ Code: '0' });
    expect(replies).toEqual([{ Code: '0' }]);
  });

  it('sends JSON with its content type and no mark of the app', () => {
    void http.postRequestPromise('AgentList');
    http.postRequestSkipInterceptor('signup', {}).subscribe();
    for (const { request } of service.match(() => true)) {
      expect(request.headers.keys()).toEqual(['Content-Type']);
      expect(request.headers.get('Content-Type')).toBe('Application/Json');
    }
  });
});
