import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { box, choose, expectAboveKeyboard, group, pickUnit, tap } from './forms';
import { sentTo } from './organisation';
import { Phone } from './phone';
import {
  alertOf,
  answer,
  barriers,
  button,
  dealtWith,
  isWide,
  loseReply,
  NO_REPLY,
} from './screen';
import { ANN } from './session';
import { unitId, unitPage } from './units';

test.use({ user: ANN });

const HARBOUR_ONE = idOf('project', 1);

const formOf = (page: Page) => page.locator('app-e-signin-form');

async function enter(form: Locator, name: string, mobile: string): Promise<void> {
  await box(form, 'Name').fill(name);
  await box(form, 'Mobile').fill(mobile);
}

async function submit(form: Locator, clickCount = 1): Promise<void> {
  // Taps on the button within half a second count as one.
  await form.page().clock.fastForward(600);
  await form.getByRole('button', { name: 'Submit' }).click({ clickCount });
}

async function openAsProspect(page: Page, address: string): Promise<void> {
  await page.clock.install();
  await page.route('**/settings.json', (route) => route.fulfill({ json: { ORG_CODE: 'DEMO' } }));
  await page.goto(address);
}

test('visitors sign in as a prospect and at the counter, and Ann finds them', async ({
  page,
  browser,
  control,
  expectedErrors,
}) => {
  const { address: baseURL } = control;
  const home = await browser.newPage({
    baseURL,
    storageState: undefined,
    viewport: page.viewportSize(),
  });
  await openAsProspect(home, unitPage('#08-03'));
  await button(home, 'Enquire').click();
  await enter(formOf(home), 'Vera Stone', '98880001');
  await tap(formOf(home), 'Add unit');
  await pickUnit(group(formOf(home), '2nd Priority'), '#08-02');
  await submit(formOf(home));
  await expect(formOf(home)).toHaveCount(0);
  await home.close();

  await page.clock.install();
  await page.goto(`/e-signin-form/${HARBOUR_ONE}`);
  const form = formOf(page);
  await submit(form);
  await answer(page, 'all required details');
  await enter(form, 'Ivo Stone', '91234567');
  await choose(form.locator('[data-field=CampaignId]'), 'Launch');
  if (!isWide(page)) await form.getByRole('checkbox').click();
  await tap(form, 'More details');
  await box(form, 'Anything else').fill('Came by bike');
  await expectAboveKeyboard(box(form, 'Anything else'));
  expect(await barriers(page, 'app-e-signin-form')).toEqual([]);
  await box(form, 'Wants to move in by').fill('31/02/2027');
  await tap(form, 'More details');
  await submit(form);
  await answer(page, 'valid date');
  await expect(box(form, 'Wants to move in by')).toBeInViewport();
  await box(form, 'Wants to move in by').fill('');
  expectedErrors.push(NO_REPLY);
  await control.next('CreateBuyerByESignIn', { fail: 0 });
  await submit(form);
  await answer(page, 'error in processing');
  await submit(form, 2);
  await answer(page, 'it may have worked');
  await answer(page, 'has this number already');

  // The next visitor gets nothing of the last: no value, no consent, and not the answer about a duplicate.
  await expect(box(form, 'Name')).toHaveValue('');
  await submit(form); // a late second tap, which no alert must follow
  await enter(form, 'Una Stone', '98880003');
  await submit(form);
  await expect(box(form, 'Name')).toHaveValue('');
  const [vera, , , ivo, una, ...others] = await control.log('CreateBuyerByESignIn');
  expect(others).toEqual([]);
  expect(vera?.body['Units']).toEqual([unitId('#08-03'), unitId('#08-02')]);
  expect(ivo?.body['ESignInInfo']).toMatchObject({
    CampaignId: '1',
    Comment: 'Came by bike',
    SendCommunication: isWide(page),
    Duplicate: true,
  });
  expect(una?.body['ESignInInfo']).toEqual({
    Name: 'Una Stone',
    Mobile: '+65 98880003',
    PropertyId: HARBOUR_ONE,
    MoveIn: '',
    SendCommunication: true,
  });

  await page.goto('/lead-management/lead-search');
  await page.getByRole('searchbox').fill('Stone');
  await expect(page.locator('app-lead-list-item')).toHaveCount(3);
  await page.locator('app-lead-list-item').getByText('Ivo Stone').click();
  const lead = page.locator('app-lead-detail');
  await tap(lead, 'Details');
  await tap(lead, 'More details');
  await expect(lead).toContainText('Came by bike');
});

test(
  'the next person hears nothing of a known number or a lost reply',
  { tag: '@desktop' },
  async ({ page, control, expectedErrors }) => {
    await page.clock.install();
    await page.goto(`/e-signin-form/${HARBOUR_ONE}`);
    const form = formOf(page);
    await enter(form, 'Ivo Stone', '91234567');
    await submit(form);
    const question = alertOf(page).filter({ hasText: 'has this number already' });
    await expect(question).toBeVisible();
    await control.next('CreateBuyerByESignIn', { reply: { Code: '1', Message: 'Not today' } });
    await answer(page, 'has this number already');
    await answer(page, 'Not today');

    await enter(form, 'Una Stone', '81234567');
    await submit(form);
    await answer(page, 'has this number already', 'Cancel');

    expectedErrors.push(NO_REPLY);
    await loseReply(page, 'CreateBuyerByESignIn');
    await submit(form);
    await answer(page, 'error in processing');
    await submit(form);
    await answer(page, 'it may have worked', 'Cancel');
    await tap(form, 'Reset');
    await answer(page, 'will be cleared');
    await enter(form, 'Vera Stone', '98880001');
    await submit(form);
    await expect(box(form, 'Name')).toHaveValue('');
  },
);

test('visitors can’t leave the form at the counter for the app', async ({ page }) => {
  const phone = await Phone.around(page, 'android');
  const bars = page
    .locator('app-desktop-sidebar, app-top-bar, app-mobile-menu')
    .getByRole('button');
  await page.goto('/settings');
  await page.goto(`/e-signin-form/${HARBOUR_ONE}desk`);
  await expect(button(page, 'Submit')).toBeVisible();
  await expect(bars.or(page.getByRole('link')).or(button(page, 'Close'))).toHaveCount(0);

  await phone.tell('FirebaseMessaging', 'notificationReceived', {
    notification: { body: 'Ivo Stone was assigned to you' },
  });
  const name = box(formOf(page), 'Name');
  await name.fill('Vera Stone');
  for (let time = 0; time < 2; time++) {
    await page.evaluate(() => history.back());
    await phone.pressBack();
    await dealtWith(page);
  }
  await expect(name).toHaveValue('Vera Stone');
  await expect(page.getByText('Ivo Stone')).toBeHidden();
  // An overlay takes Back as everywhere.
  await tap(formOf(page), 'Reset');
  await expect(alertOf(page)).toBeVisible();
  await page.evaluate(() => history.back());
  await expect(alertOf(page)).toBeHidden();
  await expect(name).toHaveValue('Vera Stone');
});

test.describe(() => {
  test.use({ user: '' });

  test(
    'a prospect resets the form, reserves a unit, and sees no other booking than that',
    { tag: '@phone' },
    async ({ page, control, expectedErrors }) => {
      await openAsProspect(page, unitPage('#08-03'));
      const form = formOf(page);
      await button(page, 'Reserve unit').click();
      await box(form, 'E-mail').click();
      await tap(form, 'Close');
      await expect(form).toHaveCount(0);

      await button(page, 'Reserve unit').click();
      await expect(form.locator('ion-title')).toHaveText('Reserve Unit - #08-03');
      await box(form, 'E-mail').fill('typo');
      await page.goBack();
      await answer(page, 'Close anyway?', 'Cancel');
      await tap(form, 'Reset');
      await answer(page, 'will be cleared');
      await expect(box(form, 'E-mail')).toHaveValue('');

      // Nobody knows whether the unit is reserved for her, whose reply was lost, or for somebody else.
      await enter(form, 'Vera Stone', '98880001');
      expectedErrors.push(NO_REPLY);
      await loseReply(page, 'RequestBooking');
      await submit(form, 2);
      await answer(page, 'There was an error in processing this request');
      await submit(form);
      await answer(page, 'The unit is no longer available.');
      await expect(box(form, 'Name')).toHaveValue('Vera Stone');
      await tap(form, 'Close');
      await answer(page, 'Close anyway?');
      await expect(form).toHaveCount(0);
      await expect(button(page, 'Reserve unit')).toBeHidden();
      expect(await control.log('RequestBooking')).toHaveLength(1);

      await page.goto('/notifications');
      await button(page, /#08-03 is reserved for you/).click();
      await expect(page.locator('app-booking-detail-view')).toContainText('Vera Stone');
      const card = page.locator('app-nv-upload-file').filter({ hasText: 'Identity card' });
      const picture = { name: 'card.png', mimeType: 'image/png', buffer: await page.screenshot() };
      await card.locator('input[type=file]').setInputFiles(picture);
      await card.getByRole('button', { name: /Visitor/ }).click();
      const opened = page.locator('app-file-viewer img').first();
      await expect(opened).toHaveJSProperty('naturalWidth', page.viewportSize()!.width);
      await expect(button(page, 'Generate')).toHaveCount(0);

      const own = new URL(page.url()).pathname.split('/').at(-1);
      await page.goto(`/booking-search-detail/${own}`);
      await button(page, 'Cancel Reservation').click();
      await answer(page, 'Are you sure you want to cancel?');
      await expect
        .poll(() => sentTo(control, 'CancelApprovedBooking'))
        .toMatchObject([{ CancelReasonId: null, CancelReason: null }]);
      await expect(page.getByText('The cancellation waits for approval.')).toBeVisible();

      // Yara Said's.
      await page.goto(`/booking-detail-view/${idOf('booking', 4)}`);
      await answer(page, 'This booking is not there any more.');
      await expect(page.getByText('Said')).toHaveCount(0);
    },
  );
});
