import { TestBed } from '@angular/core/testing';
import { CommunicationService } from './communication.service';
import { PageBars } from './page-bars';

describe('CommunicationService', () => {
  afterEach(() => vi.useRealTimers());

  it.each([
    { minutes: 1.5, after: 1, texts: ['00:01:29'] },
    { minutes: 25 * 60, after: 1, texts: ['00:59:59'] },
    { minutes: 0.025, after: 3, texts: ['00:00:00', 'ClearMe', 'ClearMe'] },
    { minutes: 0, after: 2, texts: ['ClearMe', 'ClearMe'] },
  ])('counts $minutes minutes down', ({ minutes, after, texts }) => {
    vi.useFakeTimers();
    const bus = TestBed.inject(CommunicationService);
    bus.setLeadOfferTimer(minutes);
    const seen: string[] = [];
    const listening = bus.leadOfferTimer.subscribe((text) => seen.push(text));
    vi.advanceTimersByTime(after * 1000);
    listening.unsubscribe();
    expect(seen).toEqual(texts);
  });

  it('hides breadcrumbs without a name and removes them by id', () => {
    const bus = TestBed.inject(CommunicationService);
    const seen: unknown[] = [];
    bus.onBreadCrumbChanged().subscribe((entry) => seen.push(entry));
    const named = bus.addBreadCrumb('Units');
    const unnamed = bus.addBreadCrumb();
    bus.removeBreadCrumb(named);
    expect(seen).toEqual([
      { name: 'Units', id: named, hide: false },
      { name: expect.stringMatching(/^DUMMY_\d+$/), id: unnamed, hide: true },
      { id: named },
    ]);
  });

  it('emits what pages want of the bars', () => {
    const seen: boolean[] = [];
    const listening = TestBed.inject(CommunicationService)
      .onFullscreenView()
      .subscribe((on) => seen.push(on));
    TestBed.tick();
    const leave = TestBed.inject(PageBars).fullScreen.ask();
    TestBed.tick();
    leave();
    TestBed.tick();
    listening.unsubscribe();
    expect(seen).toEqual([false, true, false]);
  });
});
