import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { pdfFile, press } from './forms';
import { alertOf, button, isWide, modal, NO_REPLY, replyLate } from './screen';
import { ANN } from './session';
import { doubleTap } from './touch';

test.use({ user: ANN, still: false });

const loader = (page: Page) => page.locator('.custom-loading');

/** Whether a tap in the middle of an element reaches it. */
const takesTaps = (element: Locator) =>
  element.evaluate((target) => {
    const { x, y, width, height } = target.getBoundingClientRect();
    return target.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  });

test('while a page reads only the buttons that leave it can be tapped, and its reply is dropped', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  const cards = page.getByRole('article');
  await page.goto(`/project-detail/${idOf('project', 1)}`);
  await control.next('getContactInfo', { pending: true, fail: 500 });
  await button(page, 'Contacts').click();
  await expect(loader(page)).toBeVisible();
  const back = isWide(page)
    ? page.locator('app-nv-breadcrumb:visible').getByRole('button').last()
    : page.locator('app-contact').getByRole('button', { name: 'Back' });
  // An impatient second tap doesn't leave the page below, too.
  await (isWide(page) ? back.click() : doubleTap(page, back));
  await expect(page.locator('app-contact')).toHaveCount(0);
  await expect(page).toHaveURL(/project-detail/);
  await expect(loader(page)).toBeHidden();
  await replyLate(page, control, 'getContactInfo');
  await expect(alertOf(page)).toBeHidden();

  await page.goto('/approval');
  await expect(cards.first()).toBeVisible();
  expect(await takesTaps(cards.first())).toBe(true);
  await control.next('getbookingapprovalrequests', { pending: true });
  await button(page, /^Sort by/).click();
  await page.getByRole('radio').last().click();
  await expect(loader(page)).toBeVisible();
  expect(await takesTaps(cards.first())).toBe(false);
  if (isWide(page)) expect(await takesTaps(button(page, 'Notifications'))).toBe(false);
  else await button(page, 'menu').click();
  await page
    .locator(isWide(page) ? '#desktopMenu' : '#mobileMenu')
    .getByRole('link', { name: 'Settings' })
    .click();
  await expect(page).toHaveURL('/settings');
  await expect(loader(page)).toBeHidden();
});

test(
  'a click on the side bar still counts while the loader is about to hide',
  { tag: '@desktop' },
  async ({ page, control }) => {
    const settings = page.locator('#desktopMenu').getByRole('link', { name: 'Settings' });
    const cards = page.getByRole('article');
    await page.clock.install();
    await page.goto('/approval');
    await expect(cards.first()).toBeVisible();
    await control.next('getbookingapprovalrequests', { pending: true });
    await button(page, /^Sort by/).click();
    await page.getByRole('radio').last().click();
    await expect(loader(page)).toBeVisible();
    await page.locator('#desktopMenu').getByRole('button', { name: 'Menu' }).click();
    // Time stands still between the reply and the end of the loader.
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
    await control.release('getbookingapprovalrequests');
    await expect(async () => {
      await page.clock.runFor(5);
      await expect(page.locator('.nv-reading')).toHaveCount(0, { timeout: 1 });
    }).toPass();
    await expect(loader(page)).toBeVisible();
    expect(await takesTaps(cards.first())).toBe(false);
    expect(await takesTaps(settings)).toBe(true);
  },
);

test('a modal that reads can be closed, one that sends can’t', async ({ page, control }) => {
  const cross = modal(page).getByRole('button', { name: 'Close' });
  const addTask = async () => {
    await press(page.locator('app-lead-detail'), 'Add');
    await press(page.locator('app-add-menu'), 'Task');
    await expect(cross).toBeVisible();
  };
  await page.goto(`/lead-management/lead-detail/${idOf('lead', 2)}`);
  await control.next('GetSuggestedTask', { pending: true });
  await addTask();
  await expect(loader(page)).toBeVisible();
  expect(await takesTaps(button(page, 'Save details'))).toBe(false);
  await cross.click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(loader(page)).toBeHidden();
  await control.release('GetSuggestedTask');

  await addTask();
  await button(page, 'Add this task').click();
  await control.next('AddTask', { pending: true });
  await button(page, 'Save details').click();
  await expect(loader(page)).toBeVisible();
  expect(await takesTaps(cross)).toBe(false);
  await replyLate(page, control, 'AddTask');
  await expect(page.locator('ion-modal')).toHaveCount(0);
});

test('an upload without an answer can be cancelled', async ({ page }) => {
  await page.goto(`/booking-detail-view/${idOf('booking', 4)}`);
  const slot = page.locator('app-nv-upload-file').filter({ hasText: 'Sale agreement' });
  const upload = (name: string) => slot.locator('input[type=file]').setInputFiles(pdfFile(name));
  const before = await slot.textContent();
  const endpoint = '**/UploadBookingDoc';
  await page.route(endpoint, () => undefined); // It gets nowhere.
  await upload('wrong.pdf');
  await expect(loader(page)).toBeVisible();
  if (isWide(page)) expect(await takesTaps(page.locator('#desktopMenu'))).toBe(false);
  await press(loader(page), 'Cancel');
  await expect(loader(page)).toBeHidden();
  await expect(alertOf(page)).toBeHidden();
  await expect(slot).toHaveText(before ?? '');
  await page.unroute(endpoint);
  await upload('right.pdf');
  await expect(page.getByText('The document was uploaded.')).toBeVisible();
});
