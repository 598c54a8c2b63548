import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { answer, button, leavePage, nextReply, NO_REPLY, topOf } from './screen';
import { BEN } from './session';

test.use({ user: BEN });

const chip = (page: Page, name: string) =>
  page.locator('app-nv-quick-filter-new').getByRole('button', { name });
/** The cards below the slider; pages behind the present one don't count. */
const cards = (page: Page) =>
  page.locator('.ion-page:not(.ion-page-hidden) > ion-content app-project-cards article');
const names = (page: Page) => cards(page).locator('h3').allTextContents();
const count = (page: Page) => page.getByText(/\d+ project/i).filter({ visible: true });

async function sortBy(page: Page, name: string): Promise<void> {
  await button(page, /^Sort by/).click();
  await page.getByRole('radio', { name }).click();
  await expect(button(page, `Sort by: ${name}`)).toBeVisible();
}

test('a project leads back to the same place of the same list', async ({ page }) => {
  await page.goto('/project-list');
  await expect(count(page)).toHaveText('45 Projects');
  await chip(page, 'Freehold').click();
  await expect(count(page)).not.toHaveText('45 Projects');
  await sortBy(page, 'Project name');
  const found = await names(page);
  expect(found).toEqual([...found].sort());

  const card = cards(page).nth(8);
  await card.getByRole('heading').click({ trial: true });
  await expect(cards(page).first()).not.toBeInViewport();
  const place = await topOf(card);
  await card.getByRole('heading').click();
  await expect(page).toHaveURL(/project-detail\/.+/);

  await leavePage(page);
  await expect(card).toBeVisible();
  await expect.poll(() => topOf(card)).toBe(place);
  await expect(chip(page, 'Freehold')).toHaveAttribute('aria-pressed', 'true');
  expect((await names(page)).slice(0, found.length)).toEqual(found);
});

test('a long address leaves the cards as wide as the page', { tag: '@phone' }, async ({ page }) => {
  await page.route('**/GetInternalPropertyList', async (route) => {
    const response = await route.fetch();
    const list = await response.text();
    const body = list.replaceAll(
      '"AddressDisplayLine1":"',
      '$&Opposite the old harbour master’s house, ',
    );
    await route.fulfill({ response, body });
  });
  await page.goto('/project-list');
  const card = cards(page).first();
  await expect(card).toContainText('Opposite');
  expect(await card.evaluate((one) => one.getBoundingClientRect().right)).toBeLessThan(390);
});

test('chips and filters say the same, and one tap clears them', async ({ page }) => {
  await page.goto('/project-list');
  await chip(page, 'Harbour East').click();
  await button(page, 'Filters (1)').click();
  await page.getByRole('group', { name: 'Tenure' }).getByText('Freehold').click();
  await page.getByRole('contentinfo').getByRole('button').click();
  await expect(button(page, 'Filters (2)')).toBeVisible();
  await expect(chip(page, 'Freehold')).toHaveAttribute('aria-pressed', 'true');

  for (const name of ['Townhouse', 'Central', 'Harbour East']) await chip(page, name).click();
  await expect(page.getByText('No projects match your filters')).toBeVisible();
  await button(page, 'Clear all filters').click();
  await expect(count(page)).toHaveText('45 Projects');
  await expect(chip(page, 'Freehold')).toHaveAttribute('aria-pressed', 'false');
});

test('the search finds a project by a part of its name', async ({ page }) => {
  await page.goto('/project-list');
  await button(page, /^Search/).click();
  const search = page.getByPlaceholder('Search Demo Homes Projects');
  await expect(search).toBeFocused();
  await expect(page.locator('app-project-list')).toBeHidden();
  await search.pressSequentially('HA');
  await expect(count(page)).toHaveText('Showing 0 project(s)');
  await search.pressSequentially('RBOUR');
  await expect(cards(page).getByRole('heading', { name: 'Harbour One' })).toBeVisible();
  await cards(page).first().getByRole('heading').click();
  await expect(page).toHaveURL(/project-detail\/.+/);

  await leavePage(page);
  await expect(search).toHaveValue('HARBOUR');
  await button(page, 'reset').click();
  await expect(count(page)).toHaveText('Showing 0 project(s)');
});

test('a list that can’t be loaded says so, and offers to try again', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  await control.next('GetInternalPropertyList', { fail: 500 });
  await page.goto('/project-list');
  await answer(page, 'The project list could not be loaded.');
  await button(page, 'Reload').click();
  await expect(count(page)).toHaveText('45 Projects');
});

test(
  'a project that is withdrawn leaves the open list',
  { tag: '@phone' },
  async ({ page, control }) => {
    // A navigation during a sync gets none of its own.
    await Promise.all([nextReply(page, 'SyncSettings'), page.goto('/project-list')]);
    await expect(count(page)).toHaveText('45 Projects');
    const withdrawn = { ListPropertiesToRemove: [idOf('project', 5)], ListNewProperties: [] };
    await control.next('SyncSettings', { times: 2, reply: withdrawn });
    await cards(page).first().getByRole('heading').click();
    await expect(page).toHaveURL(/project-detail\/.+/);
    await leavePage(page);
    await expect(count(page)).toHaveText('44 Projects');
  },
);

test('pictures load when they are nearly in view', async ({ page }) => {
  await page.goto('/project-list');
  await expect(cards(page).first().locator('.nv-loaded').first()).toBeVisible();
  const far = cards(page).nth(8).locator('img').first();
  await expect(far).not.toHaveAttribute('src');
  await far.scrollIntoViewIfNeeded();
  await expect(far).toHaveClass(/nv-loaded/);
});

test('a user of the portal changes between marketplace and own projects', async ({ page }) => {
  await page.goto('/?access_token=portal-demo');
  const tab = (name: string) => page.locator('app-nv-tab-buttons').getByRole('button', { name });
  await expect(page).toHaveURL('/project-list');
  await tab('Marketplace').click();
  await expect(page).toHaveURL('/marketplace');
  await expect(page.locator('app-project-list')).toHaveCount(0);
  await tab('Projects').click();
  await expect(page).toHaveURL('/project-list');
  await expect(page.locator('app-marketplace')).toHaveCount(0);
  await expect(count(page)).toHaveText('45 Projects');
});

test(
  'a list that doesn’t fit under its button moves up, and a double click chooses nothing from it',
  { tag: '@desktop' },
  async ({ page }) => {
    await page.setViewportSize({ width: 1280, height: 640 });
    await page.goto('/project-list');
    await button(page, /^Sort by/).click();
    const list = page.locator('.action-sheet-group');
    const place = () =>
      list.evaluate((element) => [
        element.getBoundingClientRect().bottom,
        element.scrollHeight - element.clientHeight,
      ]);
    await expect.poll(place).toEqual([624, 0]);

    await page.mouse.down({ clickCount: 2 });
    await page.mouse.up({ clickCount: 2 });
    await page.getByRole('radio', { name: 'Location' }).click();
    await expect(button(page, 'Sort by: Location')).toBeVisible();
  },
);

test('the marketplace lists other developers’ projects by region', async ({ page }) => {
  await page.goto('/marketplace');
  const region = page
    .locator('section')
    .filter({ has: page.getByRole('heading', { name: /^Coast/ }) });
  await expect(region).toBeVisible();
  await sortBy(page, 'Project name');
  const sorted = await region.locator('article').getByRole('heading').allTextContents();
  expect(sorted).toEqual([...sorted].sort());

  await button(page, /^Search/).click();
  const search = page.getByPlaceholder('Search Marketplace');
  await expect(page.locator('app-marketplace')).toBeHidden();
  // Featured projects are promoted on the page itself, not among the found ones.
  await search.fill('Arbour Hall');
  await expect(cards(page)).toHaveCount(1);
  await expect(page.locator('app-project-search .promotion')).toHaveCount(0);
  await search.fill(sorted[0]!);
  await cards(page).first().getByRole('heading').click();
  await expect(page).toHaveURL(/marketproject-detail\/.+/);
});
