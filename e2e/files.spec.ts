import type { Page } from '@playwright/test';
import { pdf } from '../demo/media/pdf';
import { expect, test } from './fixture';
import { chooseFromMenu, openFiles, sentByWhatsApp, viewer } from './media';
import { Phone } from './phone';
import { answer, barriers, button, isWide, leavePage } from './screen';
import { BEN } from './session';
import { longPress, pinch } from './touch';

test.use({ user: BEN });

const file = (page: Page, title: string) =>
  page.locator('app-nv-main-file').filter({ hasText: title }).getByRole('button').first();
const drawnPages = (page: Page) => viewer(page).locator('canvas');

test('marked files go out by messenger, but not a restricted one', async ({
  page,
  context,
  control,
}) => {
  await openFiles(page);
  await expect(page.locator('app-files h2')).toHaveText(['Area (4)', 'Brochures (4)', 'Sales (4)']);
  await expect(button(page, 'Share Price list')).toBeDisabled();
  if (isWide(page)) {
    await chooseFromMenu(page, 'Select several');
    await file(page, 'Fact sheet').click();
  } else await longPress(page, file(page, 'Fact sheet'), page.getByText('1 selected'));
  await file(page, 'Bus routes').click();
  await file(page, 'Price list').click();
  expect(await barriers(page, 'app-files')).toEqual([]);

  await chooseFromMenu(page, 'Share via WhatsApp');
  await answer(page, '1. Price list', 'Cancel');
  await expect(page.getByText('3 selected')).toBeVisible();
  await chooseFromMenu(page, 'Share via WhatsApp');
  const text = await sentByWhatsApp(context, () => answer(page, '1. Price list'));
  expect(text).toMatch(/Harbour One for you: \n Fact sheet \S+ \n Bus routes \S+$/);

  await expect(page.getByText('3 selected')).toBeHidden();
  await file(page, 'Price list').click();
  await expect(drawnPages(page).first()).toContainText('Harbour One: Price list');
  await expect(viewer(page).getByRole('button', { name: 'More' })).toBeHidden();
  await leavePage(page);
  await expect(page).toHaveURL('/files');
  await leavePage(page);
  await page.getByRole('button', { name: 'View all files' }).click();
  await expect(file(page, 'Fact sheet')).toBeVisible();
  expect(await control.log('getfiles')).toHaveLength(1);
});

test(
  'a long PDF draws only the pages nearby, sharp when zoomed; a broken or stalled one can be closed',
  { tag: '@phone' },
  async ({ page, control }) => {
    const ListFiles = [
      { Title: 'Broken', Url: '/media/map-tile.svg' },
      { Title: 'Stalled', Url: '/media/file/stalled.pdf' },
      { Title: 'Long', Url: '/media/file/long.pdf?p=200' },
    ];
    await control.next('getfiles', { reply: { ListFiles } });
    await openFiles(page);
    await file(page, 'Broken').click();
    await expect(viewer(page).locator('.owicon-document-pdf')).toBeVisible();
    await expect(viewer(page).locator('ion-spinner')).toBeHidden();
    await button(page, 'Close').click();

    await page.route(/stalled/, () => undefined);
    await Promise.all([page.waitForRequest(/stalled/), file(page, 'Stalled').click()]);
    await expect(viewer(page).locator('ion-spinner')).toBeVisible();
    await button(page, 'Close').click();

    await file(page, 'Long').click();
    await expect(drawnPages(page).first()).toContainText('Demo Homes');
    await viewer(page).locator('app-pdf-page').nth(149).scrollIntoViewIfNeeded();
    const shown = drawnPages(page).filter({ hasText: 'Page 150' });
    await expect(shown).toBeInViewport();
    expect(await drawnPages(page).count()).toBeLessThan(8);

    const width = Number(await shown.getAttribute('width'));
    await pinch(page, shown, 100, 300);
    await expect(shown).toHaveJSProperty('width', 3 * width);
    await expect(shown).toBeInViewport();
  },
);

test(
  'a PDF shows the pages that can be drawn, also in a browser like Safari, and reports the others',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.addInitScript(() => {
      Reflect.deleteProperty(ReadableStream.prototype, Symbol.asyncIterator);
    });
    const whole = pdf('Torn', [['First'], ['Second']]).toString('latin1');
    const torn = whole.replace('Kids[6 0 R 8 0 R]', 'Kids[6 0 R 9 0 R]');
    await page.route(/torn/, (route) => route.fulfill({ body: Buffer.from(torn, 'latin1') }));
    await control.next('getfiles', {
      reply: { ListFiles: [{ Title: 'Torn', Url: '/media/file/torn.pdf' }] },
    });
    await openFiles(page);
    await file(page, 'Torn').click();
    await expect(drawnPages(page)).toHaveText(['Torn First']);
    await expect(viewer(page).locator('app-pdf-page').nth(1)).toHaveText(/There was an error/);
  },
);

test(
  'a phone shares one file itself, and several as links',
  { tag: '@phone' },
  async ({ page }) => {
    const phone = await Phone.around(page, 'android');
    const shared = () => phone.askedFor('Share', 'share');
    await openFiles(page);
    await button(page, 'Share Fact sheet').click();
    await button(page, 'Share via…').click();
    await expect
      .poll(shared)
      .toMatchObject([{ files: [expect.stringMatching(/Factsheet\.pdf$/)] }]);

    await chooseFromMenu(page, 'Select several');
    await file(page, 'Fact sheet').click();
    await file(page, 'Bus routes').click();
    await chooseFromMenu(page, 'Share via…');
    await expect
      .poll(() => shared()[1])
      .toEqual({ text: expect.stringMatching(/Fact sheet \S+ \n Bus routes \S+$/) });
  },
);

test(
  'Back to the files of a closed project leads to the list',
  { tag: '@desktop' },
  async ({ page }) => {
    await openFiles(page);
    await page.locator('#desktopMenu').getByRole('link', { name: 'Settings' }).click();
    await expect(page.locator('app-project-detail')).toHaveCount(0);
    await page.goBack();
    await expect(page).toHaveURL('/project-list');
  },
);

test.describe('an agency', () => {
  test.use({ user: 'ivo@agency.test' });

  test('reads its general files', async ({ page }) => {
    await page.goto('/general-files');
    await expect(page.locator('app-general-files b')).toHaveText([
      'Welcome pack',
      'House rules',
      'Holiday calendar',
      'Loan checklist',
      'Price guide',
      'Logo and colours',
    ]);
    await button(page, /House rules/i).click();
    await expect(drawnPages(page).first()).toContainText('House rules');
    expect(await barriers(page, 'app-file-viewer')).toEqual([]);
    await page.reload();
    await expect(page).toHaveURL('/project-list');
  });
});
