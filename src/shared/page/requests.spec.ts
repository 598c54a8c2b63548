import { HttpErrorResponse } from '@angular/common/http';
import {
  createEnvironmentInjector,
  EnvironmentInjector,
  runInInjectionContext,
} from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, throwError } from 'rxjs';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { RefusedError } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { load } from './load';
import { send } from './send';

/** Creates a loader or sender inside a page, with a service whose replies the test controls. */
function inPage<Reply, Piece>(
  create: (request: (arg?: unknown) => Promise<Reply>) => Piece,
  alerts: Partial<NotificationService> = {},
) {
  const showError = vi.fn();
  TestBed.overrideProvider(NotificationService, { useValue: { showError, ...alerts } });
  const page = createEnvironmentInjector([], TestBed.inject(EnvironmentInjector));
  const calls: { arg: unknown; resolve: (reply: Reply) => void; reject: () => void }[] = [];
  const request = (arg?: unknown) =>
    new Promise<Reply>((resolve, reject) => calls.push({ arg, resolve, reject }));
  const reply = (call: number, value?: Reply) => {
    if (value === undefined) calls[call]!.reject();
    else calls[call]!.resolve(value);
    return new Promise((resolve) => setTimeout(resolve));
  };
  const piece = runInInjectionContext(page, () => create(request));
  return { piece, page, calls, reply, showError, loader: TestBed.inject(LoadingService) };
}

describe('load', () => {
  const setUp = (onLoaded?: () => void) =>
    inPage((request: () => Promise<string>) => load(request, { loader: true, onLoaded }));

  it('takes the newest request, not the last reply, and keeps its value after a failure', async () => {
    const { piece, reply, loader } = setUp();
    void piece.run();
    void piece.run();
    await reply(1, 'new');
    expect(loader.isLoading).toBe(false);
    await reply(0, 'old');
    void piece.run();
    expect(piece.status()).toBe('reloading');
    await reply(2);
    expect([piece.value(), piece.failed(), loader.isLoading]).toEqual(['new', true, false]);
  });

  it('retries with the arguments of the last run', async () => {
    const { piece, calls, reply } = inPage((request: (text: string) => Promise<string>) =>
      load(request),
    );
    void piece.retry();
    void piece.run('Ida');
    await reply(0);
    void piece.retry();
    expect(calls.map(({ arg }) => arg)).toEqual(['Ida', 'Ida']);
  });

  it('refreshes invisibly, and asks again when that fails', async () => {
    const { piece, calls, reply, loader } = setUp();
    void piece.run();
    await reply(0, 'old');
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    void piece.refresh();
    calls[1]!.reject();
    await vi.advanceTimersByTimeAsync(30_000);
    expect([calls.length, piece.value(), piece.status()]).toEqual([3, 'old', 'resolved']);
    expect(loader.isLoading).toBe(false);
    calls[2]!.resolve('new');
    await vi.advanceTimersByTimeAsync(0);
    expect(piece.value()).toBe('new');

    // A run that the user asks for ends the attempts.
    void piece.refresh();
    calls[3]!.reject();
    void piece.run();
    await vi.advanceTimersByTimeAsync(60_000);
    vi.useRealTimers();
    expect([calls.length, piece.status()]).toEqual([5, 'reloading']);
  });

  it('ends with its page, and hides the loader', async () => {
    const onLoaded = vi.fn();
    const { piece, page, reply, loader } = setUp(onLoaded);
    void piece.run();
    expect(loader.isLoading).toBe(true);
    page.destroy();
    expect(loader.isLoading).toBe(false);
    await reply(0, 'late');
    expect(onLoaded).not.toHaveBeenCalled();
  });
});

describe('send', () => {
  it.each<[ServiceResponse | undefined, number, unknown[]]>([
    [{ Code: '0' }, 1, []],
    [{ Code: 0 as never }, 1, []],
    [{ Code: '1', Message: 'No', Error: { Message: 'Taken' } }, 0, [['Taken']]],
    [undefined, 0, [[undefined]]],
  ])('sends once and handles %j', async (result, accepted, alerts) => {
    const onAccepted = vi.fn();
    const { piece, calls, reply, showError, loader } = inPage(
      (request: () => Promise<ServiceResponse>) => send(request, { onAccepted }),
    );
    void piece();
    void piece();
    expect([calls.length, loader.isLoading]).toEqual([1, true]);
    await reply(0, result);
    expect(onAccepted).toHaveBeenCalledTimes(accepted);
    expect(showError.mock.calls).toEqual(alerts);
    expect(loader.isLoading).toBe(false);
    void piece();
    expect(calls).toHaveLength(2);
  });

  const failing = (status: number) => () =>
    firstValueFrom(throwError(() => new HttpErrorResponse({ status })));
  it.each<[string, () => Promise<ServiceResponse>, number, number]>([
    ['accepts', () => Promise.resolve({ Code: '0' }), 2, 0],
    ['refuses', () => Promise.resolve({ Code: '1' }), 0, 0],
    ['fails', failing(503), 2, 0],
    ['gives no reply', failing(0), 1, 1],
    ['is late for a gateway', failing(504), 1, 1],
  ])(
    'announces a change, and asks before it repeats a creation, when the service %s',
    async (_, request, announced, asked) => {
      const announce = vi.fn();
      const confirm = vi.fn(() => Promise.resolve(false));
      const handlers = { announce, creates: () => true };
      const { piece } = inPage(() => send(request, handlers), { confirm });
      await piece();
      await piece();
      expect(announce).toHaveBeenCalledTimes(announced);
      expect(confirm).toHaveBeenCalledTimes(asked);
    },
  );

  it('doesn’t count a try without a network when it asks before it repeats a creation', async () => {
    const onLine = vi.spyOn(navigator, 'onLine', 'get');
    const confirm = vi.fn(() => Promise.resolve(true));
    const { piece } = inPage(() => send(failing(0), { creates: () => true }), { confirm });
    const asked: number[] = [];
    for (const hasNetwork of [false, true, false, true]) {
      onLine.mockReturnValue(hasNetwork);
      await piece();
      asked.push(confirm.mock.calls.length);
    }
    expect(asked).toEqual([0, 0, 1, 2]);
  });

  const refused = () =>
    Promise.reject<ServiceResponse>(new RefusedError({ Error: { Message: 'Gone' } }));
  it.each([() => send(refused), () => send(refused, { onReply: vi.fn() })])(
    'shows why a request was given up',
    async (sender) => {
      const { piece, showError } = inPage(sender);
      await piece();
      expect(showError).toHaveBeenCalledWith('Gone');
    },
  );
});
