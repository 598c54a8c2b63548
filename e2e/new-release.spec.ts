import type { Page, Route } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { press } from './forms';
import { openFiles, viewer } from './media';
import { alertOf, answer, button, NO_REPLY } from './screen';
import { ANN, BEN, sendSignIn } from './session';

const reload = (page: Page) =>
  alertOf(page).filter({ hasText: 'has been updated' }).getByRole('button', { name: 'Reload' });

/** What servers answer when they are asked for a file of the former release. */
const ANSWERS: Record<string, (route: Route) => unknown> = {
  '404': (route) => route.fulfill({ status: 404 }),
  'the start page': (route) => route.fulfill({ contentType: 'text/html', body: '<app-root>' }),
};

/** Puts a new release on the server: the running one's file that contains this text is gone. */
async function release(page: Page, text: string, answer = ANSWERS['404']!): Promise<void> {
  await page.route(/chunk-[\w-]+\.js$/, async (route) => {
    const response = await route.fetch();
    const isGone = (await response.text()).includes(text);
    await (isGone ? answer(route) : route.fulfill({ response }));
  });
  await page.route('/', async (route) => {
    const response = await route.fetch();
    const startPage = await response.text();
    await route.fulfill({ response, body: startPage.replaceAll('main-', 'main-new-') });
  });
}

test.beforeEach(({ expectedErrors }) => {
  expectedErrors.push(NO_REPLY, /dynamically imported module|MIME type|NG0750/);
});

// Files may still be on their way when a test ends.
test.afterEach(({ page }) => page.unrouteAll({ behavior: 'ignoreErrors' }));

test.describe('after a new release the app offers to reload', () => {
  test.use({ user: BEN });

  for (const [name, reply] of Object.entries(ANSWERS))
    test(`where the server answers ${name}`, async ({ page }) => {
      await release(page, 'app-profile', reply);
      await page.goto('/settings');
      await button(page, 'My profile').click();
      await expect(reload(page)).toBeVisible();
      await page.unrouteAll({ behavior: 'ignoreErrors' });
      await Promise.all([page.waitForEvent('domcontentloaded'), reload(page).click()]);
      await button(page, 'My profile').click();
      await expect(page).toHaveURL('/profile');
    });

  test('for a library', { tag: '@phone' }, async ({ page }) => {
    await release(page, 'InvalidPDFException');
    await openFiles(page);
    await page.locator('app-nv-main-file').filter({ hasText: 'Fact sheet' }).first().click();
    await expect(reload(page)).toBeVisible();
    await alertOf(page).getByRole('button', { name: 'Cancel' }).click();
    await expect(viewer(page)).toBeVisible();
  });
});

test.describe('the offer after a new release', () => {
  test.use({ user: ANN });

  test('closes no form without a question', { tag: '@phone' }, async ({ page }) => {
    await release(page, 'app-profile');
    await page.goto('/lead-management/lead-generate');
    const name = page.getByRole('textbox', { name: 'Name' }).first();
    await name.fill('Dana');
    await page.evaluate("void import('/chunk-gone.js')");
    await reload(page).click();
    await answer(page, 'Your entries have not been saved', 'Cancel');
    await expect(name).toHaveValue('Dana');
  });

  test('comes for a modal, too', { tag: '@phone' }, async ({ page }) => {
    await release(page, 'app-nv-note-generate');
    await page.goto(`/lead-management/lead-detail/${idOf('lead', 1)}`);
    await press(page.locator('app-lead-detail'), 'Add');
    await press(page.locator('app-add-menu'), 'Note');
    await expect(reload(page)).toBeVisible();
  });
});

test.describe('an open sign-in page offers to reload', { tag: '@phone' }, () => {
  for (const [what, text, user] of [
    ['the choice of an organisation', 'lbl_OrganizationName', ANN],
    ['the second factor', 'lbl_2FASetupRequired', 'dee@safe.test'],
  ] as const)
    test(`when the file of ${what} is gone`, async ({ page }) => {
      await release(page, text);
      await page.goto('/login');
      await sendSignIn(page, user);
      await expect(reload(page)).toBeVisible();
    });
});

test.describe('without a network', () => {
  test.use({ user: BEN });

  test('nothing is reloaded', { tag: '@phone' }, async ({ page }) => {
    await release(page, 'app-profile', (route) => route.abort());
    await page.route('/', (route) => route.abort());
    await page.goto('/settings');
    await button(page, 'My profile').click();
    await answer(page, 'There was an error');
    await expect(alertOf(page)).toBeHidden();
  });
});
