import type { LoadingEvent } from '#core/models/loading-event';
import { LoadingService } from './loading.service';

describe('LoadingService', () => {
  let loading: LoadingService;
  let events: LoadingEvent[];

  beforeEach(() => {
    vi.useFakeTimers();
    loading = new LoadingService();
    events = [];
    loading.loadingSubscription.subscribe((event) => events.push(event));
  });
  afterEach(() => vi.useRealTimers());

  const settled = async () => {
    await vi.advanceTimersByTimeAsync(50);
    return events.splice(0).map(({ loading, type }) => `${type} ${loading}`);
  };

  it('ignores a second show', async () => {
    void loading.showLoading();
    void loading.showLoading();
    expect(await settled()).toEqual(['1 true']);
  });

  it('stays until its last holder lets go', async () => {
    const [first, second] = [loading.hold(), loading.hold()];
    first();
    first();
    void loading.hideLoading();
    expect(await settled()).toEqual(['1 true']);
    second();
    expect(await settled()).toEqual(['1 false']);
  });

  it('never shows what goes at once, and keeps what comes back at once', async () => {
    void loading.showLoading();
    void loading.hideLoading();
    expect(await settled()).toEqual(['1 false', '1 false']);
    const extras = { title: 'Calling' };
    void loading.showLoading(extras);
    await settled();
    void loading.hideLoading(true);
    void loading.showLoading(extras);
    await vi.advanceTimersByTimeAsync(50);
    const calling = { loading: true, type: 2, extras };
    expect(events).toEqual([calling, calling]);
  });

  it('hides the loader and leaves the call panel up', async () => {
    void loading.showLoading();
    void loading.showLoading({ title: 'Calling' });
    await settled();
    void loading.hideLoading();
    expect(await settled()).toEqual(['1 false']);
    expect(loading.isLoading).toBe(true);
  });
});
