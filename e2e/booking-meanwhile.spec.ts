import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { choose, chooseIn, field, group, pdfFile, press } from './forms';
import { colleague } from './live';
import { sentTo } from './organisation';
import { alertOf, answer, button, dealtWith, loseReply, NO_REPLY } from './screen';
import { ANN, BEN } from './session';
import { chooseFromMenu, unitPage } from './units';

test.use({ user: ANN });

const FAILED = 'There was an error in processing this request';
const view = (number: number) => `/booking-detail-view/${idOf('booking', number)}`;
const form = (page: Page) => page.locator('app-booking-detail');
const buyerName = (page: Page) => field(form(page), 'Name*').first();
const unit = (page: Page) => page.locator('app-unit-history .unit');

async function openForm(page: Page): Promise<void> {
  await button(page, 'Edit').click();
  await expect(buyerName(page)).toBeVisible();
}

async function addCarPark(page: Page): Promise<void> {
  await press(form(page), 'Add Extra');
  await choose(form(page).locator('app-nv-booking-addon'), 'Car park');
}

/** Saves the open form, and waits until it shows what is stored then. */
async function save(page: Page): Promise<void> {
  const reply = (endpoint: string) => page.waitForResponse(`**/${endpoint}`);
  const stored = reply('UpdateBooking').then(() => reply('GetBookingDetails'));
  await press(form(page), 'Save');
  await (await stored).finished();
  await dealtWith(page);
}

test(
  'what one of two people saves in a booking stays, or the other is asked',
  { tag: '@desktop' },
  async ({ page: ann, browser, control }) => {
    await ann.goto(view(14));
    const ben = await colleague(ann, browser, control, BEN);
    await ben.goto(view(14));
    await Promise.all([ann, ben].map(openForm));
    const total = (page: Page) => page.locator('app-booking-summary .total b');

    // Each has changed something else.
    await addCarPark(ben);
    await buyerName(ben).fill('Ida Moss');
    await save(ben);
    await form(ann).getByLabel('Amount').first().fill('78000');
    await save(ann);
    await expect(ann.locator('app-deposit-card .payment').first()).toContainText('78000');
    await expect(ann.locator('app-buyer-card')).toContainText('Ida Moss');
    await expect(total(ann)).toHaveText(await total(ben).innerText());

    // Ben's form is still open, and he has changed the same: no payment of his is joined with hers.
    await press(form(ben), 'Remove Deposit 1');
    await control.clearLog();
    await press(form(ben), 'Save');
    await expect(alertOf(ben)).toContainText(/Theirs: 78000.*Mine: 60000/s);
    await ben.keyboard.press('Escape');
    await expect(alertOf(ben)).toBeHidden();
    expect(await control.log('UpdateBooking')).toEqual([]);
    await press(form(ben), 'Save');
    await answer(ben, 'Mine: 60000', 'Theirs');
    await expect(form(ben).getByLabel('Amount')).toHaveCount(3);

    await buyerName(ben).fill('Ida Marsh');
    await save(ben);
    await buyerName(ann).fill('Ida Mossley');
    await press(form(ann), 'Save');
    await answer(ann, /Theirs: Ida Marsh.*Mine: Ida Mossley/s, 'Mine');
    await expect(ann.locator('app-buyer-card')).toContainText('Ida Mossley');

    // Ann must see the price at which she sells.
    await press(form(ben), 'Remove Extra');
    await save(ben);
    await press(form(ann), 'Mark sold');
    await answer(ann, 'Mark this unit as sold?');
    await answer(ann, 'This has changed in the meantime');
    await expect(form(ann).locator('app-sum-lines .total b').first()).toHaveText(
      await total(ben).innerText(),
    );
    expect(await sentTo(control, 'UpdateBooking')).not.toContainEqual(
      expect.objectContaining({ BookingInfo: expect.objectContaining({ ActionCode: 'SOLD' }) }),
    );
    await press(form(ann), 'Mark sold');
    await answer(ann, 'Mark this unit as sold?');
    await expect(unit(ann)).toContainText('Sold');

    // Ben's new price was for a unit that isn't sold yet.
    await addCarPark(ben);
    await control.clearLog();
    await press(form(ben), 'Save');
    await answer(ben, 'This has changed in the meantime');
    expect(await control.log('UpdateBooking')).toEqual([]);
    await save(ben);
    await ben.context().close();
  },
);

test(
  'a buyer signs only for the price on screen',
  { tag: '@desktop' },
  async ({ page: ann, browser, control }) => {
    await ann.goto(view(14));
    const agreement = group(ann.locator('app-booking-detail-view'), 'Sale agreement');
    await press(agreement, 'Generate');
    await press(ann.locator('ion-modal.modal-full-screen'), 'Close');
    const ben = await colleague(ann, browser, control, BEN);
    await ben.goto(view(14));
    await openForm(ben);

    const signWhile = async (slot: Locator, changePrice: () => Promise<void>) => {
      await changePrice();
      await save(ben);
      await chooseFromMenu(slot, 'Sign document');
      await answer(ann, 'This has changed in the meantime');
      const total = await ben.locator('app-booking-summary .total b').innerText();
      await expect(ann.locator('.total b', { hasText: total }).last()).toBeVisible();
    };
    await signWhile(agreement, () => addCarPark(ben));
    await openForm(ann);
    const inForm = group(form(ann), 'Sale agreement');
    await signWhile(inForm, () => press(form(ben), 'Remove Extra'));
    // A price that isn't saved yet would be missing in the document.
    await addCarPark(ann);
    await chooseFromMenu(inForm, 'Sign document');
    await answer(ann, 'save the new price');
    await press(form(ann), 'Remove Extra');
    await chooseFromMenu(inForm, 'Sign document');
    await expect(ann.locator('app-nv-booking-doc-signature')).toBeVisible();
    await ben.context().close();
  },
);

test(
  'a proof becomes that of no other payment when an earlier one was removed',
  { tag: '@phone' },
  async ({ page: ann, browser, control }) => {
    const upload = (payment: Locator) =>
      payment.locator('input[type=file]').setInputFiles(pdfFile('cheque.pdf'));
    const payments = ann.locator('app-deposit-card .payment');
    await ann.goto(view(14));
    const ben = await colleague(ann, browser, control, BEN);
    await ben.goto(view(14));
    await Promise.all([ann, ben].map(openForm));
    await press(form(ben), 'Remove Deposit 1');
    await save(ben);
    await ben.context().close();

    // In the form it waits for the question whose payments to save.
    await upload(group(form(ann), 'Deposit 2'));
    await expect(group(form(ann), 'Deposit 2')).toContainText('Ann Lee');
    await press(form(ann), 'Close');
    await answer(ann, 'Close without saving?');
    await expect(payments).toHaveCount(3);
    await upload(payments.nth(1));
    await answer(ann, 'This has changed in the meantime');
    await expect(payments).toHaveCount(2);
    const uploads = await sentTo(control, 'UploadDepositDoc');
    expect(uploads.map(({ BookingPaymentId }) => BookingPaymentId)).toEqual([undefined]);
    await upload(payments.nth(1));
    await expect(payments.nth(1)).toContainText(/50000.*Ann Lee/s);
  },
);

test(
  'a save whose reply was lost can be corrected',
  { tag: '@phone' },
  async ({ page, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto(view(2));
    await openForm(page);
    await press(form(page), 'Add Deposit');
    await form(page).getByLabel('Amount').fill('200000');
    await buyerName(page).fill('Ida Mos');
    await loseReply(page, 'UpdateBooking');
    await press(form(page), 'Save');
    await answer(page, FAILED);
    await form(page).getByLabel('Amount').fill('300000');
    await buyerName(page).fill('Ida Moss');
    await save(page);
    await expect(page.locator('app-deposit-card .payment')).toHaveText([/300000/]);
    await expect(page.locator('app-buyer-card')).toContainText('Ida Moss');
    await expect(alertOf(page)).toBeHidden();
  },
);

test(
  'a deposit that the buyer has paid online meanwhile stays so, and the rest is saved',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto(view(6));
    await openForm(page);
    await buyerName(page).fill('Ida Moss');
    await form(page).locator('ion-segment-button', { hasText: 'Pay Offline' }).click();
    await page.route('**/GetBookingDetails', async (route) => {
      const json = (await (await route.fetch()).json()) as { BookingDetails: object };
      Object.assign(json.BookingDetails, { OnlinePaymentRequestStatus: 2 });
      await route.fulfill({ json });
    });
    await press(form(page), 'Save');
    await answer(page, 'The deposit was paid online');
    await save(page);
    expect(await sentTo(control, 'UpdateBooking')).toMatchObject([
      { BookingInfo: { IsDepositOnline: 1, Buyers: [{ Name: 'Ida Moss' }] } },
    ]);
    await page.unrouteAll({ behavior: 'wait' });
  },
);

test(
  'a step is sent only for the booking that the user has seen',
  { tag: '@desktop' },
  async ({ page: ann, browser, control }) => {
    await ann.goto('/my-transaction');
    await ann.getByText('#13-04').click();
    await expect(unit(ann)).toContainText('Reserved');
    const ben = await colleague(ann, browser, control, BEN);
    await ben.goto(view(14));
    await button(ben, 'Request sale').click();
    await expect(button(ben, 'Request sale')).toHaveCount(0);

    await button(ann, 'Cancel booking').click();
    await ann.getByRole('radio', { name: 'No loan' }).click();
    await ann.locator('ion-modal').getByRole('button', { name: 'Cancel booking' }).click();
    await answer(ann, 'This has changed in the meantime');
    await expect(button(ann, 'Approve sale')).toBeVisible();
    expect(await control.log('CancelApprovedBooking')).toEqual([]);
    await ben.context().close();
  },
);

test(
  'a booking that was cancelled elsewhere leaves the screen with its form',
  { tag: '@phone' },
  async ({ page, context }) => {
    await page.goto('/my-transaction');
    await page.getByText('#13-04').click();
    await openForm(page);
    const other = await context.newPage();
    await other.goto(view(14));
    await button(other, 'Cancel booking').click();
    await other.getByRole('radio', { name: 'No loan' }).click();
    await other.locator('ion-modal').getByRole('button', { name: 'Cancel booking' }).click();
    await expect(other.locator('app-booking-detail-view')).toHaveCount(0);

    await buyerName(page).fill('Ida Moss');
    await press(form(page), 'Save');
    await answer(page, 'The booking of #13-04 is cancelled.');
    await press(form(page), 'Close');
    await answer(page, 'Close without saving?');
    await expect(page).toHaveURL(/my-transaction$/);
    await expect(page.getByText('#13-04')).toHaveCount(0);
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

    const cancel = async () => {
      await button(page, 'Cancel booking').click();
      await page.getByRole('radio', { name: 'No loan' }).click();
      await page.locator('ion-modal').getByRole('button', { name: 'Cancel booking' }).click();
    };
    await control.next('GetBookingDetails', { fail: 0 });
    await cancel();
    await answer(page, 'The booking could not be cancelled.');
    await loseReply(page, 'CancelApprovedBooking');
    await cancel();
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
    // For each of these names, the reply is lost.
    const reserve = async (...names: string[]) => {
      for (const [index, name] of names.entries()) {
        await buyerName(page).fill(name);
        await field(form(page), 'Mobile').first().fill('81234567');
        await loseReply(page, index ? 'UpdateBooking' : 'RequestBooking');
        await press(form(page), 'Reserve');
        await answer(page, FAILED);
      }
      await buyerName(page).fill('Ida Moss');
      await press(form(page), 'Reserve');
      await expect(unit(page)).toContainText('Reserved');
      await expect(page.locator('app-buyer-card')).toContainText('Ida Moss');
      await expect(form(page)).toHaveCount(0);
    };
    await page.goto(unitPage('#08-01'));
    await button(page, 'Sell / Reserve').click();
    await reserve('Ida Moss');
    await page.goBack();
    await expect(page.locator('app-unit-tags .nv-tag').first()).toHaveText('Reserved');

    // Here the form is a page.
    await page.goto('/my-transaction');
    await page.getByText('On hold (2)').click();
    await page.getByText('#06-02').click();
    await reserve('Ida Moss', 'Ida Mos');
    await page.goBack();
    await expect(page).toHaveURL(/my-transaction$/);
    await expect(page.getByText('On hold (1)')).toBeVisible();
    expect(await sentTo(control, 'RequestBooking')).toHaveLength(2);
    // Without the id that the first has given the buyer, each correction would make another person.
    const correction = { BookingInfo: { Buyers: [{ Id: expect.any(String) }] } };
    expect(await sentTo(control, 'UpdateBooking')).toMatchObject([correction, correction]);
  },
);

test(
  'a booking whose reply was lost keeps the price at which it was made',
  { tag: '@phone' },
  async ({ page, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto(unitPage('#08-01'));
    await button(page, 'Sell / Reserve').click();
    await buyerName(page).fill('Ida Moss');
    await field(form(page), 'Mobile').first().fill('81234567');
    await loseReply(page, 'RequestBooking');
    await press(form(page), 'Reserve');
    await answer(page, FAILED);
    await chooseIn(form(page).locator('#bookingUnitPrice ion-select'), /Furnished/);
    await press(form(page), 'Reserve');
    await answer(page, 'The booking was already made at the price chosen first');
    await press(form(page), 'Reserve');
    await expect(page.locator('app-booking-summary .total b')).toHaveText('$724,102.50');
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
    // Once for the hold, and once for the new day.
    await expect.poll(() => control.log('GetOnHoldTransactions')).toHaveLength(2);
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
