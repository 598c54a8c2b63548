import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { button } from './screen';
import { BEN } from './session';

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

test('an overlay goes with its page', async ({ page }) => {
  await page.goto('/project-list');
  await button(page, /^Sort by/).click();
  await expect(page.getByRole('radio').first()).toBeVisible();
  await page.locator('app-project-cards h3').first().dispatchEvent('click');
  await expect(page).toHaveURL(/project-detail/);
  await expect(page.locator('ion-action-sheet')).toHaveCount(0);
});

test('Back from a page that hangs takes its loader along', async ({ page, control }) => {
  await control.next('getContactInfo', { hold: true });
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
  await expect(page).toHaveURL('/project-list');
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
    await expect(page).toHaveURL('/project-list');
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
  }
  await expect(freehold).toHaveAttribute('aria-pressed', 'true');
});
