import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { leadCards } from './lead-cards';
import { Phone } from './phone';
import { button, leavePage } from './screen';
import { ANN, BEN } from './session';
import { openUnitList, unitCards } from './units';

const HARBOUR_ONE = '/project-detail/00000000-0000-4000-8003-000000000001';
const back = (page: Page) => page.evaluate(() => history.back());
const modals = (page: Page) => page.locator('ion-modal');

test.use({ user: BEN, still: false });

test('Back closes the top overlay and leaves the page with its choices', async ({ page }) => {
  await page.goto('/project-list');
  await button(page, 'Filters').click();
  const freehold = page.getByRole('group', { name: 'Tenure' }).getByText('Freehold');
  await freehold.click();
  await button(page, /^Location/).evaluate((row: HTMLElement) => [row.click(), row.click()]);
  await expect(modals(page).getByRole('checkbox').first()).toBeVisible();
  await expect(modals(page)).toHaveCount(1);

  await back(page);
  await expect(modals(page)).toHaveCount(0);
  await expect(page).toHaveURL('/esales-filter');
  await expect(freehold).toHaveAttribute('aria-pressed', 'true');
  await back(page);
  await expect(page).toHaveURL('/project-list');
});

test('on the first page Back closes an overlay before it leaves the app', async ({ page }) => {
  await page.goto('/settings.json');
  await page.goto('/project-list');
  await button(page, /^Sort by/).click();
  await expect(page.getByRole('radio').first()).toBeVisible();
  await back(page);
  await expect(page.locator('ion-action-sheet')).toHaveCount(0);
  await expect(page).toHaveURL('/project-list');
  await back(page);
  await expect(page).toHaveURL('/settings.json');
});

test('Back closes the open menu first', { tag: '@phone' }, async ({ page }) => {
  const menu = page.locator('#mobileMenu');
  await page.goto('/settings.json');
  await page.goto('/project-list');
  await button(page, 'menu').click();
  // Waits for the end of its animation.
  await menu.getByRole('link', { name: 'Settings' }).click({ trial: true });
  await back(page);
  await expect(menu).toBeHidden();
  await expect(page).toHaveURL('/project-list');
  await back(page);
  await expect(page).toHaveURL('/settings.json');
});

test(
  'a menu entry closes the menu even while that slides in',
  { tag: '@phone' },
  async ({ page }) => {
    const menu = page.locator('#mobileMenu');
    await page.goto('/project-list');
    await menu
      .getByRole('link', { name: 'Settings', includeHidden: true })
      .waitFor({ state: 'attached' });
    // Playwright's own tap would wait for the end of the animation.
    await menu.evaluate((element) => {
      const settings = element.querySelector<HTMLElement>('a[href$="settings"]');
      element.addEventListener('ionWillOpen', () => settings?.click(), { once: true });
    });
    await button(page, 'menu').click();
    await expect(page).toHaveURL('/settings');
    await expect(menu).toBeHidden();
  },
);

test('an overlay goes with its page', async ({ page }) => {
  await page.goto('/project-list');
  await button(page, /^Sort by/).click();
  await expect(page.getByRole('radio').first()).toBeVisible();
  await page.locator('app-project-cards h3').first().dispatchEvent('click');
  await expect(page).toHaveURL(/project-detail/);
  await expect(page.locator('ion-action-sheet')).toHaveCount(0);
});

test('Back from a page that hangs hides its loader', async ({ page, control }) => {
  await control.next('getContactInfo', { pending: true });
  await page.goto(HARBOUR_ONE);
  const contacts = button(page, 'Contacts');
  await contacts.click();
  await expect(page.locator('.custom-loading')).toBeVisible();
  await expect(page.locator('app-contact')).toBeFocused();
  await expect(page).toHaveTitle('Contacts · Norvale');
  await back(page);
  await expect(page.locator('.custom-loading')).toBeHidden();
  await expect(contacts).toBeFocused();
});

test('without an earlier page the back arrow leads to the first screen', async ({
  page,
  isMobile,
}) => {
  test.skip(!isMobile, 'wide windows have the menu in view');
  await page.goto(HARBOUR_ONE);
  await button(page, 'Back').filter({ visible: true }).first().click();
  await expect(page).toHaveURL('/home');
});

test(
  'a page that the history brings back without its state leads to the first screen',
  { tag: '@phone' },
  async ({ page }) => {
    await page.goto('/settings');
    await button(page, /^Language/).click();
    await expect(page).toHaveURL('/switch-language');
    await back(page);
    await expect(page).toHaveURL('/settings');
    await page.reload();
    await expect(button(page, /^Language/)).toBeVisible();
    await page.evaluate(() => history.forward());
    await expect(page).toHaveURL('/home');
  },
);

test(
  'after a reload Back leads from a task’s lead to the dashboard, not to an empty list',
  { tag: '@phone' },
  async ({ page }) => {
    await page.goto('/home');
    await button(page, /^View all/)
      .first()
      .click();
    await expect(page).toHaveURL('/overdue-tasks');
    await page.locator('app-overdue-tasks').getByText('Tara Wee').click();
    await expect(page).toHaveURL(/lead-detail/);
    await page.reload();
    await expect(page.locator('app-lead-detail')).toContainText('Tara Wee');
    await back(page);
    await expect(page).toHaveURL('/home');
  },
);

test('Forward keeps the pages underneath', { tag: '@phone' }, async ({ page }) => {
  await page.goto('/project-list');
  const freehold = page.locator('app-project-list').getByRole('button', { name: 'Freehold' });
  await freehold.click();
  await page.locator('app-project-cards h3').first().click();
  await button(page, 'Contacts').click();
  await expect(page.locator('app-contact')).toBeFocused();

  const pages = page.locator('ion-router-outlet > .ion-page');
  for (const [step, count] of [
    [-1, 2],
    [-1, 1],
    [1, 2],
    [1, 3],
    [-1, 2],
    [-1, 1],
  ] as const) {
    await page.evaluate((by) => history.go(by), step);
    await expect(pages).toHaveCount(count);
    await expect(pages.filter({ visible: true })).toHaveCount(1);
    await expect(pages.last()).toBeVisible();
    // Forward to the contacts needs the project, which is selected once it has loaded.
    if (count === 2) await expect(button(page, 'Contacts')).toBeVisible();
  }
  await expect(freehold).toHaveAttribute('aria-pressed', 'true');
});

test.describe(() => {
  test.use({ user: ANN, still: true });

  const top = (page: Page) => page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)');
  /** A tapped push message leads to a lead, and from there to the units of its project, Harbour One. */
  const openUnitsByMessage = async (page: Page, phone: Phone) => {
    const data = { DeepLink: 'LEAD_DETAIL', DeepLinkParam: `{'LeadId':'${idOf('lead', 1)}'}` };
    await phone.tell('FirebaseMessaging', 'notificationActionPerformed', {
      notification: { data },
    });
    await button(page, 'View project').click();
    await top(page).locator('app-quick-links').getByRole('button', { name: 'Units' }).click();
  };

  test(
    'a page that is still open underneath opens again for another project or unit',
    { tag: '@phone' },
    async ({ page }) => {
      const openCalculator = async () => {
        await unitCards(page).first().click();
        await button(page, 'Calculator').click();
      };
      const phone = await Phone.around(page, 'android');
      await openUnitList(page, 2);
      await openCalculator();
      await expect(top(page).locator('.total')).toContainText('RM');

      await openUnitsByMessage(page, phone);
      await openCalculator();
      await expect(top(page).locator('.total')).toContainText('$');

      await page.evaluate(() => history.go(-5));
      await expect(page.locator('app-calculator')).toHaveCount(1);
      await expect(top(page).locator('.total')).toContainText('RM');
    },
  );

  test(
    'filters apply to the list that they were opened from, also over those of another list',
    { tag: '@phone' },
    async ({ page }) => {
      const phone = await Phone.around(page, 'android');
      await openUnitList(page, 2);
      await button(page, /^Filter/).click();
      await expect(page).toHaveURL('/esales-filter');

      await openUnitsByMessage(page, phone);
      await button(page, /^Filter/).click();
      await top(page).getByText('High ceiling').click();
      await top(page).getByRole('button', { name: 'Filter', exact: true }).click();
      await expect(unitCards(page)).toHaveCount(1);
    },
  );
});

test(
  'Back opens a page of the selected project in its own project, or else the project list',
  { tag: '@desktop' },
  async ({ page }) => {
    const enquiries = page.getByRole('link', { name: 'Enquiries' });
    const openLead = async () => {
      await leadCards(page).first().click();
      await expect(button(page, /^Units/)).toBeVisible(); // its own project is selected
    };
    await openUnitList(page, 7);
    const text = (await unitCards(page).first().textContent()) ?? '';
    await enquiries.click();
    await openLead();
    await leavePage(page);
    await leavePage(page);
    await expect(unitCards(page).first()).toHaveText(text);

    await enquiries.click();
    await expect(leadCards(page).first()).toBeVisible();
    await page.reload();
    await openLead();
    await leavePage(page);
    await leavePage(page);
    await expect(page).toHaveURL('/project-list');
  },
);
