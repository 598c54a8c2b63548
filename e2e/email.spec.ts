import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { field } from './forms';
import { HARBOUR_ONE, openGallery, viewer } from './media';
import { sentTo } from './organisation';
import { answer, barriers, button, isWide, leavePage, loseReply, NO_REPLY } from './screen';
import { ANN } from './session';

const DANA = idOf('lead', 1);

test.use({ user: ANN });

const files = (page: Page) => page.locator('app-email-attachment').getByRole('checkbox');

async function writeToLead(page: Page): Promise<void> {
  await page.locator('app-lead-header').getByRole('button', { name: 'E-mail' }).click();
  await expect(button(page, 'Send e-mail')).toBeVisible();
}

test('an e-mail with two files goes to a lead once, and is read again', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  await page.goto(`/lead-management/lead-detail/${DANA}`);
  await writeToLead(page);
  await field(page, 'Message').fill('Here are <b>both</b> files.');

  await button(page, 'Select files').click();
  await files(page).last().click();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Attachments (0)' })).toBeVisible();
  await button(page, 'Select files').click();
  await files(page).last().click();
  await expect(files(page).first()).toBeChecked();
  await files(page).last().click();
  await expect(files(page).nth(1)).toBeChecked();
  expect(await barriers(page)).toEqual([]);
  await button(page, 'Save').dblclick();
  await expect(page.getByRole('heading', { name: 'Attachments (2)' })).toBeVisible();
  expect(await barriers(page)).toEqual([]);

  await page.getByRole('checkbox', { name: 'Send me a copy' }).click();
  await field(page, 'Recipients').pressSequentially('a@x.test, b@x');
  await button(page, 'Send e-mail').click();
  await answer(page, 'valid e-mail address');
  await field(page, 'Recipients').pressSequentially('.test');
  await control.next('sendEmailToBuyer', { fail: 500 });
  await button(page, 'Send e-mail').click();
  await answer(page, 'error in processing');
  await expect(field(page, 'Message')).toHaveValue('Here are <b>both</b> files.');
  await loseReply(page, 'sendEmailToBuyer');
  await button(page, 'Send e-mail').dblclick();
  await answer(page, 'error in processing');
  await button(page, 'Send e-mail').click();
  await answer(page, 'it may have worked', 'Cancel');
  const sent = await sentTo(control, 'sendEmailToBuyer');
  expect(sent).toHaveLength(2);
  await page.goBack();
  await answer(page, 'Close anyway?');
  await expect(page).toHaveURL(/lead-detail/);
  expect(sent[1]).toMatchObject({
    BuyerId: DANA,
    Address: ['dana@x.test', 'a@x.test', 'b@x.test'],
    Ccto: ANN,
    FileId: expect.stringMatching(/^([^;]+;){2}$/),
  });
  expect(await sentTo(control, 'getfiles')).toHaveLength(1);

  await button(page, /E-mail to dana/).click();
  await page.locator('app-task-activities').getByRole('button').first().click();
  await expect(page.locator('app-view-email')).toContainText('Here are <b>both</b> files.');
});

test('a tap counts although it takes the focus from an address that was typed', async ({
  page,
}) => {
  await page.goto(`/lead-management/lead-detail/${DANA}`);
  await writeToLead(page);
  const addresses = 'benjamin.tan@demo-homes.test,carola.lim@demo-homes.test';
  await field(page, 'Recipients').pressSequentially(addresses);
  const copy = page.getByRole('checkbox', { name: 'Send me a copy' });
  await (isWide(page) ? copy.click({ delay: 100 }) : copy.tap());
  await expect(copy).toBeChecked();
  await expect(button(page, /^Delete .*@/)).toHaveCount(3);
});

test(
  'a shared picture stays attached when files are ticked',
  { tag: '@phone' },
  async ({ page, control }) => {
    await openGallery(page);
    await page.locator('app-gallery').getByRole('button', { name: 'Bathroom' }).click();
    await viewer(page).getByRole('button', { name: 'More' }).click();
    await button(page, 'Share via e-mail').click();
    await button(page, 'Select files').click();
    await page.getByRole('checkbox', { name: 'E-brochure' }).click();
    await expect(page.locator('app-email-attachment ion-title')).toHaveText('Attachments (2)');
    await button(page, 'Save').click();
    await expect(page.locator('app-email li')).toHaveText(['Bathroom', 'E-brochure']);
    await field(page, 'Recipients').fill('a@x.test');
    await button(page, 'Send e-mail').click();
    await expect(viewer(page)).toBeVisible();
    expect(await sentTo(control, 'sendEmail2')).toMatchObject([
      { FileId: expect.stringMatching(/^([^;]+;){2}$/) },
    ]);
  },
);

test('a floor plan goes as a link', { tag: '@desktop' }, async ({ page, control }) => {
  await page.goto(`/project/${HARBOUR_ONE}/floor-plan`);
  await page.locator('app-floor-plan app-nv-image-viewer button').first().click();
  await viewer(page).getByRole('button', { name: 'More' }).click();
  await button(page, 'Share via e-mail').click();
  await field(page, 'Recipients').fill('a@x.test');
  await button(page, 'Send e-mail').click();
  await expect(viewer(page)).toBeVisible();
  expect(await sentTo(control, 'sendEmail2')).toMatchObject([
    { FileId: '', Message: expect.stringMatching(/https?:\S+svg/) },
  ]);
});

test('a second e-mail leaves the first as it is', { tag: '@desktop' }, async ({ page }) => {
  await page.goto(`/lead-management/lead-detail/${idOf('lead', 2)}`);
  await writeToLead(page);
  await field(page, 'Message').fill('Dear Nils');
  await button(page, /^Delete .*@/).click();
  await button(page, 'Send e-mail').click();
  await answer(page, 'valid e-mail address');

  const bell = page.locator('app-top-bar').getByRole('button', { name: 'Notifications' });
  await expect(bell).toHaveText(/\d/); // without a count it opens a page
  await bell.click();
  await button(page, /Dana Koh was assigned/).click();
  await writeToLead(page);
  await expect(field(page, 'Message')).toHaveValue('');
  await leavePage(page);
  await leavePage(page);
  await expect(field(page, 'Message')).toHaveValue('Dear Nils');

  await page.reload();
  await expect(page).toHaveURL('/project-list');
});

test.describe(() => {
  test.use({ user: '' });

  test(
    'a prospect shares a project, with no copy',
    { tag: '@phone' },
    async ({ page, control }) => {
      const PropertyId = idOf('project', 1);
      await page.route('**/settings.json', (route) =>
        route.fulfill({ json: { ORG_CODE: 'DEMO' } }),
      );
      await page.goto(`/project-detail/${PropertyId}`);
      await page.getByRole('button', { name: 'More', exact: true }).first().click();
      await button(page, 'Share via e-mail').click();
      await field(page, 'Recipients').fill('a@x.test');
      await expect(page.getByRole('checkbox', { name: 'Send me a copy' })).toBeHidden();
      await button(page, 'Send e-mail').click();
      await expect(page).toHaveURL(/project-detail/);
      expect(await sentTo(control, 'sendEmail2')).toMatchObject([
        { PropertyId, Address: ['a@x.test'], FileId: '', Message: '' },
      ]);
    },
  );
});
