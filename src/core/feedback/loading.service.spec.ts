import { TestBed } from '@angular/core/testing';
import { ActivationEnd, provideRouter, Router } from '@angular/router';
import type { LoadingEvent } from '#core/models/loading-event';
import { LoadingService } from './loading.service';

describe('LoadingService', () => {
  let loading: LoadingService;
  let events: LoadingEvent[];

  beforeEach(() => {
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [provideRouter([{ path: '**', children: [] }])],
    });
    loading = TestBed.inject(LoadingService);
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

  it('stays until its last task has ended', async () => {
    const [first, second] = [loading.showWhileReading(), loading.showWhileReading()];
    first();
    first();
    void loading.hideLoading();
    expect((await settled()).at(-1)).toBe('1 true');
    second();
    expect(await settled()).toEqual(['1 false']);
  });

  it('hides and returns with the page that reads, and covers all while something is sent', async () => {
    const go = async (address: string) => {
      await TestBed.inject(Router).navigateByUrl(address);
      return (await settled()).at(-1);
    };
    await go('/contacts');
    const loaded = loading.showWhileReading();
    expect([loading.isLoading, loading.mayLeave()]).toEqual([true, true]);
    expect(await go('/settings')).toBe('1 false');
    expect(await go('/contacts')).toBe('1 true');
    void loading.during(new Promise(() => undefined));
    loaded();
    expect(await go('/settings')).toBe('1 true');
    expect(loading.mayLeave()).toBe(false);
  });

  it('leaves the side bar free until a page has read, and covers it until all is sent', async () => {
    const loaded = loading.showWhileReading();
    expect(loading.isBesideBar()).toBe(true);
    loaded();
    expect([loading.mayLeave(), loading.isBesideBar()]).toEqual([false, true]);
    await loading.during(Promise.resolve());
    expect(loading.isBesideBar()).toBe(false);
  });

  it('never shows a very short loader, and keeps one that starts again at once', async () => {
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

  it('never shows over a new page that has its content at once', async () => {
    const router = TestBed.inject(Router);
    let loaded = () => {};
    router.events.subscribe((event) => {
      if (event instanceof ActivationEnd) loaded = loading.showWhileReading();
    });
    await router.navigateByUrl('/contacts');
    loaded();
    expect(await settled()).not.toContain('1 true');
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
