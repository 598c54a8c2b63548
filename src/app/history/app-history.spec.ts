import { APP_BASE_HREF, PlatformLocation } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { AppHistory } from './app-history';

it('a page change that ends while the browser goes on writes nothing into the next entry', async () => {
  TestBed.configureTestingModule({ providers: [AppHistory] });
  const [app, browser] = [TestBed.inject(AppHistory), TestBed.inject(PlatformLocation)];
  TestBed.runInInjectionContext(() => app.start());
  for (const url of ['/list', '/form', '/lead']) app.pushState({ page: url }, '', url, '');
  const seen: unknown[] = [];
  app.onPopState(() => {
    seen.push(app.getState());
    app.replaceState({ page: '/lead' }, '', '/lead', '');
  });

  browser.back();
  expect(seen).toMatchObject([{ page: '/lead' }]);
  expect([browser.pathname, browser.getState()]).toMatchObject(['/form', { page: '/form' }]);
  // Then the router turns to that entry.
  await vi.waitFor(() => expect(app.getState()).toMatchObject({ page: '/form' }));
});

it.each(['/', '/sales/'])('an overlay leaves the address of an app at %s as it is', (base) => {
  TestBed.configureTestingModule({
    providers: [AppHistory, { provide: APP_BASE_HREF, useValue: base }],
  });
  const browser = TestBed.inject(PlatformLocation);
  browser.replaceState(null, '', `${base}settings?lang=2`);
  TestBed.runInInjectionContext(() => TestBed.inject(AppHistory).start());
  document.dispatchEvent(new Event('ionAlertWillPresent'));
  expect(browser.pathname + browser.search).toBe(`${base}settings?lang=2`);
});
