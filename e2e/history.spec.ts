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
