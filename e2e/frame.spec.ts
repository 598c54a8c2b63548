import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { Phone } from './phone';
import { isWide } from './screen';
import { BEN, signIn } from './session';

const sideBar = (page: Page) => page.locator('#desktopMenu');
const bell = (page: Page) =>
  page.getByRole('region', { name: 'Account' }).getByRole('button', { name: 'Notifications' });

/** Signs in and shows the app's menu, which a wide window always has. */
async function signInToMenu(page: Page): Promise<void> {
  await signIn(page, BEN, '/settings');
  if (!isWide(page)) await page.getByRole('button', { name: 'menu' }).click();
}

/** The names of the menu's entries, but for the notices, which only phones have there. */
async function entries(page: Page): Promise<string[]> {
  const menu = page.locator(isWide(page) ? '#desktopMenu a' : '#mobileMenu a');
  await expect(menu.first()).toBeVisible();
  return (await menu.allInnerTexts()).map((text) => text.trim()).filter((t) => !/^Notif/.test(t));
}

test.describe('the menu has what the organisation has switched on', () => {
  const organisation = { OrgName: 'DEMO', OrgDisplayName: 'Demo Homes' };
  const everyOther = ['Marketplace', 'Enquiries', 'Dashboard', 'Scheduled reports'];
  for (const { switches, shows } of [
    { switches: 'most', shows: [...everyOther, 'Approvals', 'Transactions'] },
    { switches: 'none', shows: [] },
  ])
    test(`with ${switches} of the switches on`, async ({ page, control }) => {
      if (switches === 'none') {
        await control.next('authenticate', { reply: { Setting: organisation } });
        await control.next('AppSettingsLocale', { reply: { Settings: organisation } });
      }
      await signInToMenu(page);
      await expect.poll(() => entries(page)).toEqual(['My projects', ...shows, 'Settings']);
    });
});

test('the bars are shown from 959 pixels on', async ({ page }) => {
  await signIn(page, BEN, '/settings');
  const outlet = page.locator('#mainRouter');
  const left = async () => (await outlet.boundingBox())?.x;
  for (const { width, sidebar, x } of [
    { width: 958, sidebar: false, x: 0 },
    { width: 959, sidebar: true, x: 68 },
  ]) {
    await page.setViewportSize({ width, height: 800 });
    await expect(sideBar(page)).toBeVisible({ visible: sidebar });
    await expect.poll(left).toBe(x);
  }
  await sideBar(page).getByRole('button', { name: 'Menu' }).click();
  await expect.poll(left).toBe(235);
  await sideBar(page).getByRole('link', { name: 'Dashboard' }).click();
  await expect(page).toHaveURL('/home');
  await expect.poll(left).toBe(68);
});

test('an offered lead is shown until its time is up', async ({ page, control }) => {
  await page.clock.install();
  await control.next('OfferedLeads', { reply: { TimeLeft: 5 } });
  await signIn(page, BEN);
  const bubble = page.locator('#divIncomingLead');
  await bubble.getByRole('button').click();
  await expect(bubble).toContainText('Iris Calder');
  await expect(bubble.getByRole('timer')).toHaveText(/00:0[34]:\d\d left to accept/);
  await page.clock.fastForward(300_000);
  await expect(bubble).toBeHidden();
});

test('an offered lead can be moved out of the way, and a tap opens the lead list', async ({
  page,
}) => {
  await signIn(page, BEN);
  const bubble = page.locator('#divIncomingLead');
  await bubble.getByRole('button').click();
  const lead = bubble.getByRole('button', { name: 'Iris Calder' });
  await lead.hover();
  await page.mouse.down();
  await page.mouse.move(150, 300, { steps: 4 });
  await page.mouse.up();
  await expect.poll(async () => (await bubble.boundingBox())?.y).toBe(300);
  await expect(page).toHaveURL('/project-list');

  await lead.click();
  await expect(page).toHaveURL('/lead-management');
});

test('a footer leaves space for an offered lead', { tag: '@phone' }, async ({ page }) => {
  await signIn(page, BEN, '/marketplace');
  await page.locator('app-marketplace h3').first().click();
  const footer = page.locator('app-contact-footer');
  const bubble = page.locator('#divIncomingLead');
  // A trial click fails on what is covered.
  await footer.locator('p').click({ trial: true, position: { x: 1, y: 10 } });
  await bubble.getByRole('button').click();
  await expect(bubble).toContainText('Iris Calder');
  await footer.getByRole('button', { name: 'Find contacts' }).click();
  await expect(page.locator('app-contact')).toBeVisible();
});

test('an agent goes offline and online', async ({ page, control }) => {
  await signInToMenu(page);
  if (isWide(page)) await page.getByRole('button', { name: 'Ben Tan' }).click();
  const online = page.getByRole('switch', { name: 'Go online' });
  await expect(online).toBeChecked();

  await control.next('CheckOut', { reply: { Code: '1' } });
  await online.click();
  await expect.poll(async () => (await control.log('CheckOut')).length).toBe(1);
  await expect(online).toBeChecked();

  await online.click();
  await expect(page.getByText('You are offline')).toBeVisible();
  await expect(online).not.toBeChecked();
  await online.click();
  await expect(page.getByText('You are online')).toBeVisible();
});

test.describe('on a wide window', () => {
  test.use({ viewport: { width: 1280, height: 800 } });
  test.skip(({ isMobile }) => isMobile, 'phones have no top bar');

  test('an unread notice leads to its page, and the breadcrumbs lead back', async ({ page }) => {
    await signIn(page, BEN);
    await expect(bell(page)).toContainText('9+');
    await bell(page).click();
    await page.getByRole('button', { name: 'Theo Marsh was assigned to you' }).click();
    await expect(page).toHaveURL(/lead-detail/);
    await page.locator('app-nv-breadcrumb:visible').getByRole('button').first().click();
    await expect(page).toHaveURL('/project-list');
    await expect(page.locator('app-nv-breadcrumb button:visible')).toHaveCount(0);
  });

  test('what the bell has opened closes when the user goes back', async ({ page }) => {
    await signIn(page, BEN);
    await sideBar(page).getByRole('link', { name: 'Settings' }).click();
    await expect(page).toHaveURL('/settings');
    await expect(bell(page)).toContainText('9+');
    await bell(page).click();
    const notices = page.locator('app-notices-pull-down');
    await expect(notices).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL('/project-list');
    await expect(notices).toBeHidden();
  });

  test('with nothing unread the bell opens the page of all notices', async ({ page, control }) => {
    await control.next('UnreadAnnouncementCount', { reply: { TotalUnReadAnnouncements: 0 } });
    await signIn(page, BEN);
    await bell(page).click();
    await expect(page).toHaveURL('/notifications');
    await page.getByRole('button', { name: 'Mark all as read' }).click();
    await expect(bell(page), 'the announcements are left').toHaveText('3');
    await page.goBack();
    await expect(page).toHaveURL('/project-list');
  });
});

test.describe('on a phone', () => {
  test.skip(({ isMobile }) => !isMobile, 'browsers get no messages and have no back key');

  test('a message leads to its screen, and the back key back and out of the app', async ({
    page,
    control,
  }) => {
    const phone = await Phone.around(page, 'android');
    await signIn(page, BEN);
    await expect(page.locator('#divIncomingLead')).toBeVisible();
    const data = { MessageType: '601', DeepLink: 'LEAD_LIST' };
    const notification = { body: 'A lead for you', data };
    await page.getByRole('button', { name: 'menu' }).click();
    await expect(page.locator('#mobileMenu')).toBeVisible();
    await phone.tell('FirebaseMessaging', 'notificationReceived', { notification });
    await page.getByRole('button', { name: 'A lead for you' }).click();
    await expect(page).toHaveURL('/lead-management');
    await expect(page.locator('#mobileMenu')).toBeHidden();
    expect(await control.log('OfferedLeads')).toHaveLength(2);

    await phone.pressBack();
    await expect(page).toHaveURL('/project-list');
    expect(phone.askedFor('App', 'exitApp')).toHaveLength(0);
    // The key does nothing until the page is fully in view.
    await expect(async () => {
      await phone.pressBack();
      expect(phone.askedFor('App', 'exitApp')).not.toHaveLength(0);
    }).toPass();
  });
});
