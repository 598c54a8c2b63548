import { expect, test } from './fixture';
import { answer, barriers, button } from './screen';
import { ANN, BEN, sendSignIn } from './session';

const HARBOUR_ONE = '/project-detail/00000000-0000-4000-8003-000000000001';

test('signing in has no barriers', async ({ page }) => {
  await page.goto('/login');
  await expect(page.getByRole('button', { name: 'Sign in' })).toBeVisible();
  expect(await barriers(page)).toEqual([]);

  await sendSignIn(page, ANN);
  await answer(page, /./);
  await button(page, 'Organisation').press('Enter');
  await expect(page.getByRole('dialog', { name: 'Organisation' })).toBeAttached();
  expect(await barriers(page)).toEqual([]);
});

test.describe(() => {
  test.use({ user: BEN });

  for (const { title, address, opener, shows } of [
    { title: 'the project list', address: '/project-list', shows: /^All projects/ },
    { title: 'the filters', address: '/project-list', opener: 'Filters', shows: /^Type/ },
    { title: 'a project', address: HARBOUR_ONE, shows: /^Location/ },
    {
      title: 'the places around a project',
      address: HARBOUR_ONE,
      opener: 'Discover the area',
      shows: /^Explore the location/,
    },
    { title: 'the settings', address: '/settings', shows: /^Account/ },
  ])
    test(`${title}: no barriers`, async ({ page }) => {
      await page.goto(address);
      if (opener) await page.getByRole('button', { name: opener }).first().click();
      await expect(page.getByText(shows).and(page.locator(':visible')).first()).toBeVisible();
      await expect(page.locator('[aria-busy="true"]:visible')).toHaveCount(0);
      expect(await barriers(page)).toEqual([]);
    });
});
