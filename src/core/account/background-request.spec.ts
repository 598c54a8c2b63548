import { TestBed } from '@angular/core/testing';
import { BackgroundRequest } from './background-request';
import { SessionNumber } from './session-number';

describe('BackgroundRequest', () => {
  const request = vi.fn<() => Promise<string>>();
  const take = vi.fn();
  const create = () => TestBed.runInInjectionContext(() => new BackgroundRequest(request, take));
  const wait = () => vi.advanceTimersByTimeAsync(60_000);

  beforeEach(() => {
    vi.useFakeTimers();
    vi.resetAllMocks();
    request.mockRejectedValueOnce(new Error('no reply')).mockResolvedValue('late');
  });
  afterEach(() => vi.useRealTimers());

  it('is sent again until there is a reply', async () => {
    void create().send();
    await wait();
    expect(request).toHaveBeenCalledTimes(2);
    expect(take).toHaveBeenCalledExactlyOnceWith('late');
  });

  it.each<[string, (running: BackgroundRequest<string>) => void, number]>([
    ['the session', () => TestBed.inject(SessionNumber).next(), 0],
    ['its caller', (running) => running.cancel(), 0],
    ['a newer call', (running) => void running.send(), 1],
  ])('is ended by %s', async (_, end, taken) => {
    const running = create();
    void running.send();
    await vi.advanceTimersByTimeAsync(0);
    end(running);
    await wait();
    expect(request).toHaveBeenCalledTimes(1 + taken);
    expect(take).toHaveBeenCalledTimes(taken);
  });
});
