import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { alertOf, nextReply, NO_REPLY } from './screen';
import { BEN, signIn } from './session';

const ok = (page: Page) => alertOf(page).getByRole('button', { name: 'OK' });
const shownPage = (page: Page) => page.locator('ion-content:visible').first();

test.describe('a fresh start of a user opens the right page', () => {
  test.use({ user: BEN });

  for (const { asked, opens } of [
    { asked: '/', opens: '/home' },
    { asked: '/no-such-page', opens: '/home' },
    { asked: '/%', opens: '/home' },
    { asked: '/project-detail/a(b:c)', opens: '/home' },
    { asked: '/login', opens: '/project-list' },
    { asked: '/profile', opens: '/settings' },
    { asked: '/unassigned-leads', opens: '/unassigned-leads' },
    { asked: '/unit-list', opens: '/project-list' },
    { asked: '/settings?lang=2', opens: '/settings?lang=2' },
    { asked: '/?lang=th', opens: '/home' },
  ])
    test(`${asked} leads to ${opens}`, async ({ page }) => {
      await page.goto(asked);
      await expect(page).toHaveURL(opens);
      await expect(shownPage(page)).toBeVisible();
    });
});

test.describe('a link to a project that doesn’t exist', () => {
  test.use({ user: BEN });

  test('leads to the first screen', { tag: '@phone' }, async ({ page }) => {
    await page.goto('/project/gone/floor-plan');
    await expect(alertOf(page)).toContainText('The project was not found.');
    await page.keyboard.press('Escape');
    await expect(page).toHaveURL('/home');
  });
});

test(
  'without its settings the app doesn’t start, and a second try still has the portal’s token',
  { tag: '@phone' },
  async ({ page, expectedErrors }) => {
    expectedErrors.push(/settings\.json/);
    const logged = page.waitForEvent('console', (message) => /not valid JSON/.test(message.text()));
    await page.route('**/settings.json', (route) => route.fulfill({ body: '{ "MAP_KEY": x }' }));
    await page.goto('/?access_token=portal-demo');
    await expect(page.getByRole('alert')).toContainText('could not load its settings');
    await logged;
    await page.unrouteAll();
    await page.getByRole('button', { name: 'Try again' }).click();
    await expect(page).toHaveURL('/project-list');
    await expect(shownPage(page)).toBeVisible();
  },
);

test('the demo serves files of any kind', { tag: '@desktop' }, async ({ request }) => {
  const font = await request.get('/pdfjs/standard_fonts/FoxitSymbol.pfb');
  expect(font.headers()['content-type']).toBe('application/octet-stream');
});

test('the portal’s token is gone before anybody else can see it', async ({ page, control }) => {
  const seen: string[] = [];
  page.on('request', (request) => {
    if (!request.isNavigationRequest())
      seen.push(`${request.url()} ${request.headers()['referer']}`);
  });
  await page.goto('/settings?access_token=portal-demo&id=');
  await expect(page).toHaveURL('/project-list');
  expect(seen.filter((text) => text.includes('portal-demo'))).toEqual([]);
  expect(await control.log('authenticatejwt')).toHaveLength(1);
  await page.goBack();
  expect(page.url()).not.toContain('portal-demo');
});

test.describe('a page opens whatever the service does', () => {
  const endless = { pending: true, times: 99 } as const;

  test('before the sign-in', async ({ page, control }) => {
    await control.next('LoginLocale', endless);
    await page.goto('/');
    await expect(page.getByRole('button', { name: 'Login' })).toBeVisible({ timeout: 15_000 });
  });

  for (const effect of [endless, { fail: 0, times: 99 }])
    test(`after it, with requests that ${effect === endless ? 'hang' : 'fail'}`, async ({
      page,
      control,
      expectedErrors,
    }) => {
      expectedErrors.push(NO_REPLY);
      await signIn(page, 'ben@demo.test', '/notifications');
      const inBackground = ['AgentList', 'IsOnline', 'OfferedLeads', 'UnreadAnnouncementCount'];
      for (const endpoint of ['AppSettingsLocale', 'SyncSettings', ...inBackground])
        await control.next(endpoint, effect);
      await page.goto('/settings');
      await expect(page.getByRole('switch', { name: 'Announcements' })).toBeEnabled();
      await expect(page.locator('.custom-loading')).toBeHidden();
      await expect(alertOf(page)).toBeHidden();
    });

  test('a page that can’t be loaded is offered again', async ({ page, expectedErrors }) => {
    expectedErrors.push(NO_REPLY, /dynamically imported module|There was an error/);
    let isLost = true;
    await page.route('**/*.js', async (route) => {
      const response = await route.fetch();
      const isPage = (await response.text()).includes('app-forgot-password');
      return isLost && isPage ? route.abort() : route.fulfill({ response });
    });
    await page.goto('/forgot-password');
    await expect(alertOf(page)).toContainText('There was an error in processing this request.');
    isLost = false;
    await ok(page).click();
    await expect(shownPage(page)).toBeVisible();
    // The app still prefetches overlays while the test ends.
    await page.unrouteAll({ behavior: 'ignoreErrors' });
  });
});

test.describe('a refused sign-in', () => {
  // Without a page from before, which might still ask and get the refusals.
  test.use({ user: BEN });

  test('is told once at a time, and leads to a new one', async ({ page, control }) => {
    for (const endpoint of ['SyncSettings', 'IsOnline', 'AgentList'])
      await control.next(endpoint, { reply: { Code: '10' }, times: 2 });

    // The last of them is sent once the browser is idle.
    await Promise.all([nextReply(page, 'IsOnline'), page.goto('/settings')]);
    await expect(alertOf(page)).toContainText('Authentication failed');
    expect(await alertOf(page).count()).toBe(1);
    await page.keyboard.press('Escape');
    await expect(alertOf(page)).toBeHidden();

    await page.goto('/notifications');
    await ok(page).click();
    await expect(page).toHaveURL('/login');
    await page.goto('/settings');
    await expect(page).toHaveURL('/login?returnUrl=%2Fsettings');
  });
});

test.describe('other people’s scripts', () => {
  test('only those that the settings name are asked for, and nothing waits for them', async ({
    page,
    baseURL,
  }) => {
    const foreign: string[] = [];
    await page.route(
      (url) => url.origin !== baseURL,
      (route) => void foreign.push(new URL(route.request().url()).host),
    );
    await signIn(page, 'ben@demo.test', '/notifications');
    expect(foreign).toEqual([]);

    await page.route('**/settings.json', (route) =>
      route.fulfill({ json: { gtmKey: 'GTM-1', gaKey: 'UA-1' } }),
    );
    await page.goto('/settings');
    await expect(shownPage(page)).toBeVisible();
    await expect
      .poll(() => foreign)
      .toEqual(['www.googletagmanager.com', 'www.google-analytics.com']);
  });

  test('none runs from inside a page', async ({ page, expectedErrors }) => {
    expectedErrors.push(/Content Security Policy/);
    await page.goto('/login');
    const ran = await page.evaluate(() => {
      const script = document.createElement('script');
      script.textContent = 'window.ran = true';
      document.head.append(script);
      return 'ran' in window;
    });
    expect(ran).toBe(false);
  });
});
