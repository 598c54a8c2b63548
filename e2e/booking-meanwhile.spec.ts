import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { field, press } from './forms';
import { sentTo } from './organisation';
import { alertOf, answer, button, loseReply, NO_REPLY } from './screen';
import { ANN, BEN, storedSignIn } from './session';
import { unitPage } from './units';

test.use({ user: ANN });

const FAILED = 'There was an error in processing this request';
const view = (number: number) => `/booking-detail-view/${idOf('booking', number)}`;
const form = (page: Page) => page.locator('app-booking-detail');
const buyerName = (page: Page) => field(form(page), 'Name*').first();
const unit = (page: Page) => page.locator('app-unit-history .unit');

async function addSecondDeposit(page: Page, amount: string): Promise<void> {
  await press(form(page), 'Add Deposit');
  await form(page).getByRole('group', { name: 'Deposit 2' }).getByLabel('Amount').fill(amount);
}

test(
  'what two people change in one booking is all kept',
  { tag: '@desktop' },
  async ({ page: ann, browser, control }) => {
    const desk = await browser.newContext({
      storageState: await storedSignIn(browser, control, BEN),
    });
    const ben = await desk.newPage();
    await ann.goto(view(14));
    await expect(unit(ann)).toContainText('#13-04');
    await ben.goto(view(14));
    await button(ben, 'Edit').click();
    await buyerName(ben).fill('Ida Moss');
    await form(ben).getByLabel('Amount').first().fill('77000');
    for (const last of [3, 2]) await press(form(ben), `Remove Deposit ${last}`);
    await press(form(ben), 'Save');
    await expect(ben.locator('app-buyer-card')).toContainText('Ida Moss');

    await button(ann, 'Edit').click();
    await expect(buyerName(ann)).toHaveValue('Ida Moss');
    await field(form(ann), 'Passport').first().fill('E1234567');
    await press(form(ann), 'Save');
    await expect(ann.locator('app-buyer-card')).toContainText(/Ida Moss.*E1234567/s);
    await expect(ann.locator('app-deposit-card .payment').first()).toContainText('77000');

    // Ben's form is still open. The service has also taken a step that his form doesn't show.
    await form(ann).getByLabel('Cheque no.').first().fill('000777');
    await addSecondDeposit(ann, '1500');
    await press(form(ann), 'Mark sold');
    await answer(ann, 'Mark this unit as sold?');
    await expect(unit(ann)).toContainText('Sold');
    await field(form(ben), 'Mobile').first().fill('81234567');
    await form(ben).getByLabel('Amount').first().fill('78000');
    await addSecondDeposit(ben, '2500');
    await press(form(ben), 'Save');
    await expect(ben.locator('app-buyer-card')).toContainText(/Ida Moss.*81234567.*E1234567/s);
    const payments = ben.locator('app-deposit-card .payment');
    await expect(payments).toContainText([/78000.*000777/s, '1500', '2500']);
    await expect(unit(ben)).toContainText('Sold');
    await desk.close();
  },
);

test(
  'a step whose reply was lost shows, and can be followed by the next',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto('/my-transaction');
    await page.getByText('#13-04').click();
    await loseReply(page, 'approvebookingrequest');
    await button(page, 'Mark sold').click();
    await answer(page, 'Mark this unit as sold?');
    await answer(page, FAILED);
    await expect(unit(page)).toContainText('Sold');

    // Without a reply to the look-up the booking may still be there, and so is the page.
    await control.next('approvebookingrequest', { fail: 0 });
    await control.next('GetBookingDetails', { fail: 0 });
    await button(page, 'Mark signed').click();
    await answer(page, /Mark this unit as .*signed/);
    await answer(page, FAILED);
    await expect(unit(page)).toContainText('Sold');

    await loseReply(page, 'CancelApprovedBooking');
    await button(page, 'Cancel booking').click();
    await page.getByRole('radio', { name: 'No loan' }).click();
    await page.locator('ion-modal').getByRole('button', { name: 'Cancel booking' }).click();
    await answer(page, 'The booking of #13-04 is cancelled.');
    await expect(page).toHaveURL(/my-transaction$/);
    await expect(page.getByText('#13-04')).toHaveCount(0);
    await expect(alertOf(page)).toBeHidden();
  },
);

test(
  'a second Reserve after a lost reply opens the booking that the first has made',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    const reserveTwice = async () => {
      await buyerName(page).fill('Ida Moss');
      await field(form(page), 'Mobile').first().fill('81234567');
      await loseReply(page, 'RequestBooking');
      await press(form(page), 'Reserve');
      await answer(page, FAILED);
      await press(form(page), 'Reserve');
      await expect(unit(page)).toContainText('Reserved');
      await expect(form(page)).toHaveCount(0);
    };
    await page.goto(unitPage('#08-01'));
    await button(page, 'Sell / Reserve').click();
    await reserveTwice();
    await page.goBack();
    await expect(page.locator('app-unit-tags .nv-tag').first()).toHaveText('Reserved');

    // Here the form is a page.
    await page.goto('/my-transaction');
    await page.getByText('On hold (2)').click();
    await page.getByText('#06-02').click();
    await reserveTwice();
    await page.goBack();
    await expect(page).toHaveURL(/my-transaction$/);
    await expect(page.getByText('On hold (1)')).toBeVisible();
    expect(await sentTo(control, 'RequestBooking')).toHaveLength(2);
  },
);

test(
  'a unit whose hold has ended leaves the holds',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.clock.install();
    await page.goto('/my-transaction');
    await page.getByText('On hold (2)').click();
    await page.getByText('#06-02').click();
    await expect(buyerName(page)).toBeVisible();
    await loseReply(page, 'unitstatusupdate');
    await page.evaluate(() => history.back());
    await answer(page, 'Everything that you entered is lost');
    await answer(page, FAILED);
    await expect(page.getByText('On hold (1)')).toBeVisible();
    await expect(page.getByText('#06-02')).toHaveCount(0);

    await page.getByRole('article').first().click();
    await expect(buyerName(page)).toBeVisible();
    await control.clearLog();
    await page.clock.setSystemTime(Date.now() + 259_200_000);
    await answer(page, 'Your hold has ended');
    await expect.poll(() => control.log('GetOnHoldTransactions')).toHaveLength(1);
  },
);

test(
  'an answer whose reply was lost removes its card',
  { tag: '@phone' },
  async ({ page, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto('/approval');
    const card = page.getByRole('article', { name: '#19-03' });
    await loseReply(page, 'approvebookingrequest');
    await card.getByRole('button', { name: 'Approve' }).click();
    await answer(page, 'Approve this request?');
    await answer(page, FAILED);
    await expect(card).toHaveCount(0);
  },
);
