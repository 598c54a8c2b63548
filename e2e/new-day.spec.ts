import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { tap } from './forms';
import { alertOf, answer, dealtWith, lookAway, nextReply, NO_REPLY } from './screen';
import { ANN, sendSignIn } from './session';
import { unitPage } from './units';

const DAY = 86_400_000;

// A zone in which each day has 24 hours.
test.use({ user: ANN, timezoneId: 'Asia/Singapore' });
test.beforeEach(({ page }) => page.clock.install());

/** The app stays open in the background until the same time tomorrow. */
async function passNight(page: Page): Promise<void> {
  await lookAway(page, true);
  await page.clock.setSystemTime((await page.evaluate(() => Date.now())) + DAY);
  await page.clock.runFor(60_000);
  await lookAway(page, false);
}

test(
  'the tasks of today make way for those of the new day',
  { tag: '@phone' },
  async ({ page, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto('/home');
    await tap(page.getByRole('group', { name: /^Today/ }), /^View all/);
    const tasks = page.locator('app-overdue-tasks app-nv-overdue-task');
    const tomorrow = tasks.filter({ hasText: 'Ask how the viewing went' });
    await expect(tasks.first()).toBeVisible();
    await expect(tomorrow).toHaveCount(0);
    // A device that wakes up has no network at first. With `setOffline` the browser could tell the page that the network
    // is back, and still refuse its next request.
    await page.route('**/api/*', (route) => route.abort());
    await page.evaluate(() => dispatchEvent(new Event('offline')));
    await passNight(page);
    await page.unroute('**/api/*');
    await page.evaluate(() => dispatchEvent(new Event('online')));
    await expect(tomorrow).toHaveCount(1);
  },
);

test(
  'lists with words such as “today” load again',
  { tag: '@phone' },
  async ({ page, control }) => {
    for (const [address, card, endpoint] of [
      ['/lead-management', 'app-lead-list-item', 'LeadList'],
      [`/lead-management/lead-detail/${idOf('lead', 1)}`, 'app-nv-task', 'TaskListForLead'],
      ['/notifications', 'app-notice-card', 'Announcements'],
      ['/my-transaction', 'app-nv-approval-card', 'GetTransactionsList'],
    ] as const) {
      await page.goto(address);
      await expect(page.locator(card).first()).toBeVisible();
      await dealtWith(page);
      await control.clearLog();
      await passNight(page);
      await expect.poll(() => control.log(endpoint), endpoint).not.toEqual([]);
    }
  },
);

test.describe('a sign-in that has expired', () => {
  test(
    'leads to a new one, without an error of the page over it',
    { tag: '@phone' },
    async ({ page }) => {
      await page.goto(unitPage('#05-02'));
      await expect(page.locator('app-unit-details')).toContainText('#05-02');
      await dealtWith(page);
      await page.route('**/api/*', (route) => route.fulfill({ json: { Code: '10' } }));
      await passNight(page);
      await answer(page, 'Authentication failed');
      await expect(page).toHaveURL('/login');
      await expect(alertOf(page)).toHaveCount(0);
    },
  );

  test.describe('where the second factor is good for 30 minutes', () => {
    test.use({ user: '' });

    test('is renewed first', { tag: '@desktop' }, async ({ page, control }) => {
      const code = page.getByRole('textbox', { name: 'authenticator app 1' });
      await page.goto('/login?returnUrl=/notifications');
      await sendSignIn(page, 'dee@safe.test');
      await Promise.all([nextReply(page, 'SyncSettings'), code.fill('123456')]);
      await passNight(page);
      // The sync alone: a request that the app repeats by itself could bring the alert before the click.
      await control.next('SyncSettings', { reply: { Code: '10' } });
      const settings = page.getByRole('link', { name: 'Settings' });
      await Promise.all([nextReply(page, 'SyncSettings'), settings.click()]);
      await answer(page, 'Authentication failed');
      await expect(page).toHaveURL('/login');
      await sendSignIn(page, 'dee@safe.test');
      await expect(page).toHaveURL('/home');
    });
  });
});
