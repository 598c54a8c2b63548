import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { barriers } from './screen';
import { signIn } from './session';

/** Opens a page that shows widgets, as a signed-in user. */
async function open(page: Page, name: string): Promise<void> {
  await signIn(page, 'ben@demo.test');
  await page.goto(`/showcase/${name}`);
  await expect(page.getByRole('heading').first()).toBeVisible();
}

/** Where the page tells what its widgets reported. */
const reportOf = (page: Page) => page.locator('ion-router-outlet').getByRole('status');

/** Opens the filters from the bar at the top. */
const filterOpener = (page: Page) =>
  page.locator('ion-header app-sort-filter').getByRole('button', { name: 'Filter' });

test('filters of a list are edited on a page of their own', async ({ page }) => {
  await open(page, 'filter');
  const bar = page.locator('ion-header app-sort-filter');
  const opener = filterOpener(page);
  const report = reportOf(page);
  const threeRooms = page
    .getByRole('group', { name: 'Bedrooms' })
    .getByRole('button', { name: '3' });
  const apply = page.getByRole('button', { name: 'Filter', exact: true });

  await opener.click();
  await threeRooms.click();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(report).toHaveText('');

  await opener.click();
  await threeRooms.click();
  await page.getByRole('button', { name: 'Location' }).click();
  await page.getByRole('option', { name: 'Country' }).click();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(
    page.getByRole('button', { name: 'Location Harbour East, South Bay' }),
  ).toBeFocused();

  const size = page.getByRole('group', { name: 'Size' });
  await size.getByRole('textbox', { name: 'From' }).click();
  await expect(size.getByLabel('From')).toHaveValue('40');
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.type('90');
  await page.keyboard.press('Enter');
  await expect(size.getByRole('textbox', { name: 'From' })).toHaveValue('90 sqm');

  // Ionic puts a copy beside a box that it scrolls clear of the keyboard.
  const [from, to] = ['From (', 'To ('].map((name) => page.getByRole('textbox', { name }).first());
  await from!.fill('16/03/2027');
  await to!.fill('15/03/2027');
  await apply.click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await to!.fill('16/03/2027');
  await apply.click();

  await expect(page).toHaveURL(/showcase/);
  await expect(bar).toContainText('5');
  const told = JSON.parse((await report.textContent()) ?? '') as unknown;
  expect(told).toMatchObject({
    Location: [1, 2],
    Price: { Min: 0, Max: 2_500_000 },
    Area: { Min: 90, Max: 212.4 },
    Bedrooms: [3],
  });

  await opener.click();
  await page.getByRole('button', { name: 'Clear' }).click();
  await apply.click();
  await expect(report).toHaveText('{}');
});

test('a configured form keeps what its fields report, and sends nothing that is wrong', async ({
  page,
}) => {
  await open(page, 'fields');
  const form = page.getByRole('region', { name: 'New buyer' });
  const report = reportOf(page);
  const save = form.getByRole('button', { name: 'Save' });

  await form.getByRole('textbox', { name: 'Name' }).fill('Siriporn Wongsawat');
  await form.getByRole('textbox', { name: 'Mobile' }).fill('91234567');
  await form.getByRole('textbox', { name: 'E-mail' }).fill('siriporn@');
  await save.click();
  await expect(report).toHaveText('Please enter a valid e-mail address.');
  await form.getByRole('textbox', { name: 'E-mail' }).fill('siriporn@home.example');

  await form.getByRole('button', { name: 'Nationality' }).press('Enter');
  await page.getByRole('searchbox').fill('thai');
  await page.getByRole('option', { name: 'Thailand' }).click();
  await form.getByRole('textbox', { name: 'Date of birth' }).fill('05/03/1988');
  await save.click();
  const sent = JSON.parse((await report.textContent()) ?? '') as unknown;
  expect(sent).toMatchObject({
    Name: 'Siriporn Wongsawat',
    Mobile: '+65 91234567',
    Email: 'siriporn@home.example',
    Country: '4',
  });
});

test('one of 5,000 entries is found and chosen by keyboard', async ({ page }) => {
  await open(page, 'pickers');
  const opener = page.getByRole('button', { name: 'One of 5,000 units' });
  await opener.press('Enter');
  const rows = page.getByRole('option');
  await expect(rows.first()).toBeVisible();
  expect(await rows.count()).toBeLessThan(60);
  const list = page.getByRole('listbox');
  await expect(list).toHaveAttribute('aria-activedescendant');
  await list.evaluate((element) => element.scrollTo(0, 9000));
  await expect(list).not.toHaveAttribute('aria-activedescendant'); // that row has left the page

  await page.getByRole('searchbox').fill('#123-0');
  await expect(rows).toHaveCount(9);
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(reportOf(page)).toHaveText('#123-02');
  await expect(opener).toBeFocused();
});

test.describe('no barrier for anybody', () => {
  for (const name of ['ui', 'pickers', 'fields', 'filter'])
    test(`among the widgets of "${name}"`, async ({ page }) => {
      await open(page, name);
      expect(await barriers(page, 'ion-router-outlet')).toEqual([]);
    });

  test('on the page of the filters', async ({ page }) => {
    await open(page, 'filter');
    await filterOpener(page).click();
    await expect(page.getByRole('button', { name: 'Clear' })).toBeVisible();
    expect(await barriers(page, 'ion-router-outlet')).toEqual([]);
  });
});

test.describe('with the settings that ship', { tag: '@phone' }, () => {
  test.use({ still: false });

  test('the first tap on a calendar icon low on the screen opens the calendar', async ({
    page,
  }) => {
    await open(page, 'fields');
    const icon = page.getByRole('button', { name: 'Select date' }).last();
    await icon.evaluate((button) => button.scrollIntoView({ block: 'end' }));
    await icon.tap();
    await expect(page.getByRole('dialog')).toBeVisible();
  });
});
