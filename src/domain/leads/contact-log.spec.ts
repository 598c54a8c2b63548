import { TestBed } from '@angular/core/testing';
import { TaskType } from '#core/constants/task-codes';
import { LoadingService } from '#core/feedback/loading.service';
import { ToastService } from '#core/feedback/toast.service';
import { HttpService } from '#core/http/http.service';
import { GlobalService } from '#core/state/global.service';
import { ContactLog } from './contact-log';

describe('ContactLog', () => {
  const post = vi.fn<(endpoint: string, body: object) => Promise<object>>();
  const presentToast = vi.fn();
  let log: ContactLog;

  /** Places a call, and lets the panel settle. */
  async function call(): Promise<void> {
    const placed = log.placeCall('L1', 'P1', TaskType.Phone, 'Call');
    await vi.advanceTimersByTimeAsync(200);
    await placed;
  }

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { postRequestPromise: post } },
        { provide: ToastService, useValue: { presentToast } },
      ],
    });
    log = TestBed.inject(ContactLog);
    vi.useFakeTimers();
  });
  afterEach(() => vi.useRealTimers());

  it('leaves calls to a phone that logs them itself, and hides a failure', async () => {
    vi.spyOn(TestBed.inject(GlobalService), 'dbget').mockResolvedValue(true);
    post.mockRejectedValue(new Error('offline'));
    await log.record('L1', 'P1', TaskType.Phone, 'Call');
    await log.record('L1', 'P1', TaskType.WhatsApp, 'Message');
    expect(post.mock.calls).toMatchObject([
      ['AddTask', { Type: TaskType.WhatsApp, Taskaction: 1 }],
    ]);
  });

  it.each([
    ['refused', () => Promise.resolve({ Code: '1', Message: 'No line' }), 'No line'],
    ['not answered', () => Promise.reject(new Error('offline')), 'mesg_UnableToCall'],
  ])('hides the panel and reports a call that was %s', async (_, reply, text) => {
    post.mockImplementation(reply);
    await call();
    expect(TestBed.inject(LoadingService).isLoading).toBe(false);
    expect(presentToast).toHaveBeenCalledExactlyOnceWith(text);
  });

  it("shows each placed call's panel for its own ten seconds", async () => {
    const loading = TestBed.inject(LoadingService);
    post.mockResolvedValue({ Code: '0' });
    await call();
    await vi.advanceTimersByTimeAsync(5000);
    void loading.hideLoading(true);
    await call();
    await vi.advanceTimersByTimeAsync(9000);
    expect(loading.isLoading).toBe(true);
    await vi.advanceTimersByTimeAsync(1000);
    expect(loading.isLoading).toBe(false);
  });
});
