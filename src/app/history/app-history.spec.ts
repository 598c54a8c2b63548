import { PlatformLocation } from '@angular/common';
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
