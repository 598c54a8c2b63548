import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { lastSent, sentTo } from './organisation';
import { alertOf, answer, barriers, button, leavePage, NO_REPLY, replyLate } from './screen';
import { ANN } from './session';

test.use({ user: ANN });

const cards = (page: Page) => page.locator('app-notice-card');
const card = (page: Page, text: string) => cards(page).filter({ hasText: text }).first();
const tab = (page: Page, name: RegExp) => page.locator('app-nv-tab-buttons').getByText(name);

/** Scrolls on until a notice is listed, and opens it. */
async function open(page: Page, text: string): Promise<void> {
  await expect(async () => {
    await cards(page).last().scrollIntoViewIfNeeded();
    await expect(card(page, text)).toBeAttached({ timeout: 500 });
  }).toPass();
  await card(page, text).getByRole('button').first().click();
}

test('reading and marking all lower the counts', async ({ page, control }) => {
  await page.goto('/notifications');
  await expect(tab(page, /^Alerts \(9\)$/)).toBeVisible();
  await tab(page, /^Announcements\(3\)$/).click();
  await expect(card(page, 'The show flat')).toBeVisible();
  expect(await barriers(page)).toEqual([]);
  const heading = page.locator('app-notifications section h2').first();
  const unread = Number(/\d+/.exec(await heading.innerText())?.[0]);

  await expect(card(page, 'Your figures').getByText('View more')).toBeHidden();
  await card(page, 'The show flat').getByText('View more').click();
  await expect(page.locator('app-notifications-drilldown')).toContainText('See you there!');
  await leavePage(page);
  await expect(tab(page, /^Announcements\(2\)$/)).toBeVisible();
  await expect(heading).not.toContainText(`(${unread})`);

  await open(page, 'The show flat');
  await answer(page, 'See you there!');
  expect(await sentTo(control, 'ReadAnnouncements')).toHaveLength(1);

  await button(page, 'Mark all as read').click();
  await expect(tab(page, /^Announcements$/)).toBeVisible();
  await expect(tab(page, /^Alerts \(9\)$/)).toBeVisible();
  await expect(page.locator('app-notice-card.unread')).toHaveCount(0);
});

test('a refused sign-in leaves no empty list', { tag: '@phone' }, async ({ page }) => {
  await page.route('**/Announcements', (route) => route.fulfill({ json: { Code: '10' } }));
  await page.goto('/notifications');
  await expect(alertOf(page)).toContainText('Authentication failed');
  await expect(page.locator('app-notifications')).toContainText('Reload');
});

test('a service without notices is no failure', { tag: '@phone' }, async ({ page, control }) => {
  const none = { Code: '2', Error: { Code: '2', Message: 'No records.' }, PushMessages: null };
  await control.next('Announcements', { reply: none });
  await page.goto('/notifications');
  await expect(page.locator('app-notifications app-nv-zero-state')).toBeVisible();
  await expect(button(page, 'Reload')).toBeHidden();
});

test('each route of a notice opens its screen', { tag: '@phone' }, async ({ page }) => {
  const routes = [
    ['Alerts', 'Dana Koh was assigned', 'app-lead-detail'],
    ['Alerts', 'the task is overdue', 'app-overdue-tasks'],
    ['Alerts', 'tasks for today', 'app-overdue-tasks'],
    ['Alerts', 'An offered lead went', 'app-lead-management'],
    ['Alerts', 'wait for somebody', 'app-lead-management'],
    ['Announcements', 'Your figures', 'app-home'],
    ['Announcements', 'was approved', 'app-booking-detail-view'],
  ] as const;
  await page.goto('/notifications');
  for (const [name, text, screen] of routes) {
    await tab(page, new RegExp(name)).click();
    await open(page, text);
    await expect(page.locator(`${screen} ion-content`).first()).toBeVisible();
    await page.goBack();
    await expect(page.locator(screen)).toHaveCount(0);
  }
});

test(
  'chip and project narrow the list, and a failed page is asked for again',
  { tag: '@desktop' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto('/notifications');
    await expect(cards(page)).toHaveCount(10);
    await control.next('Announcements', { fail: 500 });
    await cards(page).last().scrollIntoViewIfNeeded();
    await answer(page, 'error in processing');
    await control.next('Announcements', { pending: true });
    await button(page, 'Reload').click();

    // The page that is on its way belongs to the list without a chip.
    await button(page, /^Reminders$/).click();
    await replyLate(page, control, 'Announcements');
    await expect(cards(page).first()).toContainText('Reminders');
    await expect(cards(page).filter({ hasNotText: 'Reminders' })).toHaveCount(0);

    await button(page, /Filter/).click();
    await page.locator('app-filter-leads').getByRole('button', { name: 'Projects' }).click();
    await page.locator('ion-modal').last().getByText('Harbour One').click();
    await page.locator('app-filter-leads ion-footer').getByRole('button').last().click();
    await expect(button(page, /Filter.*\(1\)/)).toBeVisible();
    await expect(cards(page).filter({ hasNotText: 'Harbour One' })).toHaveCount(0);
    await expect
      .poll(() => lastSent(control, 'Announcements'))
      .toHaveProperty('Filter.Property', [expect.any(String)]);
    const filters = (await sentTo(control, 'Announcements')).map((body) => body['Filter']);
    const [failed, again, ...narrowed] = filters.slice(-4);
    expect(again).toEqual(failed);
    expect(narrowed).toMatchObject([
      { PageIndex: 1, SecondLevelGrouping: 3 },
      { PageIndex: 1, SecondLevelGrouping: 3, Property: [expect.any(String)] },
    ]);
  },
);
