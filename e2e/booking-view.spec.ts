import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { pdfFile } from './forms';
import { sentTo } from './organisation';
import { Phone } from './phone';
import {
  alertOf,
  answer,
  barriers,
  button,
  isWide,
  lookAway,
  modal,
  nextReply,
  NO_REPLY,
  replyLate,
} from './screen';
import { ANN } from './session';
import { chooseFromMenu, unitPage } from './units';

test.use({ user: ANN });

const bookingId = (number: number) => idOf('booking', number);
const address = (number: number) => `/booking-detail-view/${bookingId(number)}`;
const view = (page: Page) => page.locator('app-booking-detail-view').last();
const unit = (page: Page) => view(page).locator('app-unit-history .unit');
const actions = (page: Page) => view(page).locator('ion-footer').getByRole('button');
const slot = (page: Page, title: string) =>
  view(page).locator('app-nv-upload-file').filter({ hasText: title });
const rows = (part: Locator) => part.locator('dl > div, .total');

/** Opens a booking above the page that is on screen. */
async function tapNotice(phone: Phone, number: number): Promise<void> {
  const data = {
    DeepLink: 'BOOKING_DETAIL_VIEW',
    DeepLinkParam: `{'BookingId':'${bookingId(number)}'}`,
  };
  await phone.tell('FirebaseMessaging', 'notificationActionPerformed', { notification: { data } });
}

/** From now on every look-up says that the buyer has paid. */
async function payOnline(page: Page): Promise<void> {
  await page.route('**/GetBookingDetails', async (route) => {
    const json = (await (await route.fetch()).json()) as { BookingDetails: object };
    Object.assign(json.BookingDetails, { OnlinePaymentCompletedTime: '2031-03-05T14:30:00' });
    await route.fulfill({ json });
  });
}

async function upload(owner: Locator): Promise<void> {
  const file = pdfFile('scan.pdf');
  await owner.locator('input[type=file]').setInputFiles(file);
}

test(
  'an open booking stays as it is when a sync brings its project and the texts anew',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await page.goto('/project-list');
    await expect(page.locator('app-project-cards article').first()).toBeVisible();
    const LocaleSettings = { AppLocale: { lbl_Buyer: 'Purchaser' } };
    await control.next('SyncSettings', { pending: true, reply: { LocaleSettings } });
    await page.goto(address(7));
    await expect(unit(page)).toContainText('Linden Court');
    const tabs = view(page).locator('app-nv-anchor-buttons');
    await tabs.getByText('Buyer').click();

    const Property = { Id: idOf('project', 4), Name: 'Linden Gardens' };
    await control.next('SyncPropertySettings', { reply: { Property } });
    await control.release('SyncSettings');
    await expect(unit(page)).toContainText('Linden Gardens');
    await expect(view(page).locator('app-buyer-section')).toContainText('E-mail');
    await expect(tabs.locator('[aria-current]')).toHaveText('Purchaser');
  },
);

test('the figures of a booking add up', async ({ page }) => {
  await page.goto(address(7));
  await expect(unit(page)).toContainText('Linden Court, #07-02');
  const price = page.locator('app-booking-summary .price');
  await expect(price.getByText('Unit price:')).toBeHidden();
  await price.getByRole('button').click();
  await price.getByText('Unit price:').click();
  // 1,000 less 5 %, then 10 % of 950, then 20 % of 855.
  await expect(rows(price).filter({ visible: true })).toHaveText([
    /^Unit price:\s*\$1,000$/,
    /^Discount1 - Staff:\s*- \$95\.00$/,
    /^Discount2 - Loyalty:\s*- \$171\.00$/,
    /^Discount3 - Fair:\s*- \$50\.00$/,
    /^Total amount \(\$\):\s*\$684$/,
  ]);
  await expect(rows(page.locator('app-deposit-card .breakdown'))).toHaveText([
    /^5% of the transaction price:\s*\$34\.20$/,
    /^Booking fee:\s*-\$20\.00$/,
    /^Outstanding Booking fee \(\$\):\s*\$14\.20$/,
  ]);
  await expect(actions(page)).toHaveText(
    isWide(page) ? ['Cancel booking', 'Mark sold'] : ['Mark sold'],
  );
  expect(await barriers(page)).toEqual([]);
});

test('every special booking opens with its sections', { tag: '@phone' }, async ({ page }) => {
  test.slow();
  const unusual: Record<number, string[]> = {
    1: [],
    12: ['Summary', 'Documents'],
    13: ['Summary', 'Buyer'],
  };
  const phone = await Phone.around(page, 'android');
  await page.goto(address(1));
  for (let number = 1; number <= 19; number++) {
    if (number > 1) await tapNotice(phone, number);
    await expect(page.locator('app-booking-detail-view')).toHaveCount(number);
    await expect(unit(page)).toContainText(', #');
    await expect(view(page).locator('app-nv-anchor-buttons button')).toHaveText(
      unusual[number] ?? ['Summary', 'Buyer', 'Documents'],
    );
    await expect(view(page)).not.toContainText(/undefined|null|NaN|lbl_/);
  }
});

test(
  'a booking is shown and edited, though the lists of its settings have empty entries',
  { tag: '@phone' },
  async ({ page }) => {
    await page.route('**/getBookingFormSetting', async (route) => {
      const response = await route.fetch();
      const body = (await response.text()).replaceAll('[{', '[null,{');
      await route.fulfill({ response, body });
    });
    await page.goto(address(14));
    const name = await page.locator('app-buyer-card dd').first().innerText();
    await button(page, 'Edit').click();
    await expect(page.getByRole('textbox', { name: 'Name*' })).toHaveValue(name);
  },
);

test(
  'an action goes out once, and leads back',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto(unitPage('#17-06'));
    await button(page, 'View booking').click();
    const markSold = async () => {
      await button(page, 'Mark sold').dblclick();
      await answer(page, 'Mark this unit as sold?');
    };

    await button(page, 'Mark sold').click();
    await answer(page, 'Mark this unit as sold?', 'Cancel');
    await control.next('approvebookingrequest', { fail: 500 });
    await markSold();
    await answer(page, 'There was an error in processing this request');

    await control.clearLog();
    await control.next('approvebookingrequest', { pending: true });
    await markSold();
    await button(page, 'Mark sold').dispatchEvent('click');
    await replyLate(page, control, 'approvebookingrequest');
    await expect(page.locator('app-booking-detail-view')).toHaveCount(0);
    await expect(page.locator('app-unit-tags .nv-tag').first()).toHaveText('Sold');
    await expect(alertOf(page)).toBeHidden();
    expect(await sentTo(control, 'approvebookingrequest')).toMatchObject([
      { BookingId: bookingId(4), ActionCode: 'SOLD' },
    ]);
    // Only to see whether the booking is still as shown.
    expect(await control.log('GetBookingDetails')).toHaveLength(1);
  },
);

test(
  'a booking isn’t affected by another one above it',
  { tag: '@phone' },
  async ({ page, control }) => {
    const phone = await Phone.around(page, 'android');
    await page.goto(address(10));
    await expect(unit(page)).toContainText('#18-06');
    await upload(slot(page, 'Identity card'));
    await expect(slot(page, 'Identity card')).toContainText('Ann Lee');

    await tapNotice(phone, 7);
    await expect(unit(page)).toContainText('Linden Court');
    await view(page).getByRole('button', { name: 'Documents' }).click();
    await expect(view(page).getByRole('heading', { name: 'Documents' })).toBeInViewport();
    await phone.pressBack();
    await expect(unit(page)).toContainText('#18-06');

    const reissue = page.locator('#idReissueDiv');
    await expect(rows(reissue).first()).toHaveText(/3$/);
    await reissue.getByRole('button').dblclick();
    await modal(page).locator('ion-footer').getByRole('button', { name: 'Reissue' }).dblclick();
    await expect(rows(reissue).first()).toHaveText(/4$/);
    await expect(modal(page)).toHaveCount(0);
    expect(await sentTo(control, 'BookingReissue')).toMatchObject([
      { BookingId: bookingId(10), Action: 'ADD' },
    ]);
    await expect(slot(page, 'Identity card')).toContainText('Ann Lee');
    expect(await control.log('GetBookingDetails')).toHaveLength(2);
  },
);

test(
  'a refused reissue says why, and shows the dates as they are now',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto(address(10));
    await page.locator('#idReissueDiv').getByRole('button').click();
    await expect(modal(page).getByRole('listitem')).toHaveCount(3);
    await control.next('BookingReissue', { reply: { Code: '1', Message: 'Too late.' } });
    await control.clearLog();
    await modal(page).locator('ion-footer').getByRole('button', { name: 'Reissue' }).click();
    await expect(page.locator('ion-toast')).toContainText('Too late.');
    await expect.poll(() => control.log('GetBookingReissue')).toHaveLength(1);
  },
);

test(
  'lists the versions of a document, and takes a proof',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await page.goto(address(10));
    await chooseFromMenu(slot(page, 'Sale agreement'), 'Versions');
    const versions = page.locator('app-booking-doc-version li');
    await expect(versions.locator('b')).toHaveText(['Sale agreement', 'Version2', 'Version1']);
    await versions.nth(1).click();
    await expect(modal(page)).toContainText('Version 2');
    await page.goBack();
    await expect(modal(page)).toHaveCount(0);
    await button(page, 'Close').click();
    await expect(unit(page)).toContainText('#18-06');

    await page.goto(address(14));
    const third = page.locator('app-deposit-card .payment').nth(2);
    await expect(page.locator('app-deposit-card .total .nv-care')).toHaveText(/^-\$/);
    // The proof shows even when the reload after it finds nothing.
    await control.next('GetBookingDetails', { delay: 0 });
    await control.next('GetBookingDetails', { reply: { Code: '1', Message: 'Busy' } });
    await upload(third);
    await expect(third).toContainText('Ann Lee');
    expect(await sentTo(control, 'UploadDepositDoc')).toMatchObject([
      { BookingPaymentId: 'p1403' },
    ]);
  },
);

test(
  'asks for an online payment, and opens web addresses only',
  { tag: '@phone' },
  async ({ page, control }) => {
    const phone = await Phone.around(page, 'android');
    const opened = () => phone.askedFor('AppLauncher', 'openUrl');
    await page.goto(address(6));
    await control.next('RequestOnlinePayment', {
      reply: { Code: '1', LastSentDate: '2031-03-05T14:30:00' },
    });
    await button(page, 'Send payment link by e-mail').click();
    await answer(page, 'There was an error in processing this request');
    await expect(page.locator('app-deposit-card')).toContainText('2031 02:30:00PM');

    await control.next('RequestOnlinePayment', { reply: { PaymentUrl: 'intent://pay' } });
    await button(page, 'Pay now').click();
    await expect(page.locator('app-deposit-card')).not.toContainText('2031');
    await button(page, 'Pay now').click();
    await expect.poll(opened).toEqual([{ url: expect.stringContaining('payment.html') }]);

    // A reply that arrives when the user has moved on opens nothing.
    await control.next('RequestOnlinePayment', { pending: true });
    await button(page, 'Pay now').click();
    await tapNotice(phone, 7);
    await expect(unit(page)).toContainText('Linden Court');
    await replyLate(page, control, 'RequestOnlinePayment');
    expect(opened()).toHaveLength(1);
  },
);

test(
  'shows that an online deposit was paid when the user returns, or tries to pay again',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto(address(6));
    await expect(button(page, 'Pay now')).toBeVisible();
    await lookAway(page, true);
    await payOnline(page);
    await lookAway(page, false);
    await expect(page.locator('app-deposit-card')).toContainText('2031 02:30:00PM');
    await expect(button(page, 'Pay now')).toBeHidden();

    await page.unrouteAll({ behavior: 'wait' });
    await page.reload();
    await expect(button(page, 'Pay now')).toBeVisible();
    await payOnline(page);
    await control.next('RequestOnlinePayment', { reply: { Code: '1' } });
    await button(page, 'Pay now').click();
    await answer(page, 'There was an error in processing this request');
    await expect(button(page, 'Pay now')).toBeHidden();
  },
);

test(
  'a tap goes on with the newest reply when the return from a payment reloads the booking under it',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto(address(6));
    await expect(button(page, 'Pay now')).toBeVisible();
    await control.next('GetBookingDetails', { pending: true });
    await Promise.all([page.waitForRequest('**/GetBookingDetails'), button(page, 'Edit').click()]);
    await lookAway(page, true);
    await payOnline(page);
    await lookAway(page, false);
    await expect(page.locator('app-booking-detail')).toBeVisible();
    await replyLate(page, control, 'GetBookingDetails');
    await expect(page.locator('app-deposit-card')).toContainText('2031 02:30:00PM');
  },
);

test(
  'says why a booking can not be shown, and goes back',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto(unitPage('#17-06'));
    await control.next('getBookingFormSetting', { reply: { BookFormConfig: null } });
    await button(page, 'View booking').click();
    await answer(page, 'There was an error in processing this request');
    await expect(page).toHaveURL(unitPage('#17-06'));

    await control.next('GetBookingDetails', { reply: { Code: '1', Message: 'Not yours.' } });
    await page.goto(`/booking-search-detail/${bookingId(7)}`);
    await answer(page, 'Not yours.');
    await expect(page.locator('app-booking-search-detail')).toHaveCount(0);
  },
);

test('opens a version in the project of its booking', { tag: '@phone' }, async ({ page }) => {
  const phone = await Phone.around(page, 'android');
  await page.goto(address(7));
  const agreement = slot(page, 'Sale agreement');
  for (let count = 0; count < 2; count++)
    await Promise.all([nextReply(page, 'UploadBookingDoc'), upload(agreement)]);
  await chooseFromMenu(agreement, 'Versions');
  const versions = page.locator('app-booking-doc-version li');
  await expect(versions).toHaveCount(2);

  // The same page gets the versions of a booking in another project.
  await tapNotice(phone, 10);
  await expect(unit(page)).toContainText('#18-06');
  await chooseFromMenu(slot(page, 'Sale agreement'), 'Versions');
  await expect(versions).toHaveCount(3);
  const asked = page.waitForRequest(/docId=/);
  await versions.first().click();
  expect((await asked).url()).toContain(idOf('project', 1));
});

test('follows the form above it, saved or not', { tag: '@desktop' }, async ({ page }) => {
  await page.goto(address(10));
  await button(page, 'Edit').click();
  const form = page.locator('app-booking-detail');
  await upload(form.locator('app-nv-upload-file').filter({ hasText: 'Identity card' }));
  await expect(slot(page, 'Identity card')).toContainText('Ann Lee');

  await form.getByRole('textbox', { name: /^Name/ }).first().fill('Noor Aziz');
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(view(page).locator('app-buyer-card')).toContainText('Noor Aziz');
});

test.describe('the reservation page', () => {
  const reservation = `/booking-search-detail/${bookingId(7)}`;

  test('shows what the buyer may see, and cancels with a reason', async ({ page, control }) => {
    await page.goto(reservation);
    const screen = page.locator('app-booking-search-detail');
    await expect(screen).toContainText(/Booking ID - R-0007.*dana@x\.test.*Dana Koh.*\$100/s);
    await expect(screen).not.toContainText(/Sales representative|Booking fee|Mark sold/);
    expect(await barriers(page)).toEqual([]);

    await button(page, isWide(page) ? 'Cancel booking' : 'Cancel Reservation').click();
    await modal(page).getByRole('radio', { name: 'Other' }).last().click();
    await modal(page).getByRole('textbox').fill('Moving abroad');
    await modal(page).locator('ion-footer').getByRole('button').click();
    await expect(page.locator('ion-toast')).toContainText('cancelled');
    expect(await sentTo(control, 'CancelApprovedBooking')).toMatchObject([
      { BookingId: bookingId(7), CancelReasonId: 99, CancelReason: 'Moving abroad' },
    ]);
    // There is no earlier page, and the booking has gone: it must not stay on screen as confirmed.
    await expect(screen).toHaveCount(0);
  });
});
