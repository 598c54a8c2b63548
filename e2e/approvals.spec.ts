import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { press } from './forms';
import { colleague } from './live';
import { sentTo } from './organisation';
import { alertOf, answer, barriers, button, modal, nextReply, NO_REPLY, replyLate } from './screen';
import { ANN, BEN, sendSignIn } from './session';
import { doubleTap, pointOf } from './touch';

test.use({ user: ANN });

const FAILED = 'There was an error in processing this request';
const bookingId = (number: number) => idOf('booking', number);
const cards = (page: Page) => page.getByRole('article');
const card = (page: Page, name: string) => page.getByRole('article', { name });
const toast = (page: Page, text: string) => page.locator('ion-toast').filter({ hasText: text });

async function approve(request: Locator): Promise<void> {
  await request.getByRole('button', { name: 'Approve' }).click();
  await answer(request.page(), 'Approve this request?');
}

async function reject(request: Locator, reason: string): Promise<void> {
  const page = request.page();
  await request.getByRole('button', { name: 'Reject' }).click();
  await answer(page, 'Reject this request?');
  await modal(page).getByRole('textbox').fill(reason);
  await button(page, 'Send rejection').click();
}

test('an answer is for the tapped card, and is sent once', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  await page.goto('/approval');
  await expect(page.getByRole('heading', { name: 'Pending (6)' })).toBeVisible();
  expect(await barriers(page)).toEqual([]);

  // This request doesn't say what it asks for.
  await approve(card(page, '#02-06'));
  await answer(page, FAILED);
  expect(await control.log('approvebookingrequest')).toEqual([]);

  await control.next('approvebookingrequest', { reply: { Code: '1', Message: '' } });
  await approve(card(page, '#19-03'));
  await answer(page, 'The request could not be approved.');
  await control.next('approvebookingrequest', { fail: 0 });
  await approve(card(page, '#19-03'));
  await answer(page, FAILED);

  // Without a reply the list was read once more.
  await expect.poll(() => control.log('getbookingapprovalrequests')).toHaveLength(5);
  await control.clearLog();
  await control.next('approvecancelrequest', { pending: true });
  await approve(card(page, '#20-06'));
  await card(page, '#19-03').getByRole('button', { name: 'Approve' }).dispatchEvent('click');
  await button(page, '#17-02').dispatchEvent('click');
  await replyLate(page, control, 'approvecancelrequest');
  await expect(cards(page)).toHaveCount(5);
  await expect(alertOf(page)).toBeHidden();
  await reject(card(page, '#17-02'), '  ');
  await answer(page, 'Please fill in all required fields.');
  await modal(page).getByRole('textbox').fill(' No deposit ');
  await button(page, 'Send rejection').click();
  await expect(cards(page)).toHaveCount(4);
  expect(await sentTo(control, 'approvecancelrequest')).toMatchObject([
    { BookingId: bookingId(9), Status: 1 },
  ]);
  expect(await sentTo(control, 'cancelbooking')).toMatchObject([
    { BookingId: bookingId(3), RejectReason: 'No deposit' },
  ]);
  // Once before each answer, and once after it.
  expect(await control.log('getbookingapprovalrequests')).toHaveLength(4);
});

test(
  'an answer is only sent for the request and the price that the card shows',
  { tag: '@phone' },
  async ({ page: ann, browser, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await ann.goto('/approval');
    const request = card(ann, '#19-03');
    await expect(request).toContainText('Reserved');
    const ben = await colleague(ann, browser, control, BEN);
    await ben.goto(`/booking-detail-view/${bookingId(2)}`);
    await button(ben, 'Edit').click();
    const form = ben.locator('app-booking-detail');
    await press(form, 'Add Extra');
    await form.locator('app-nv-booking-addon ion-select').click();
    await ben.getByRole('radio', { name: 'Car park' }).click();
    await press(form, 'Add Deposit');
    await form.getByLabel('Amount').fill('200000');
    await Promise.all([nextReply(ben, 'UpdateBooking'), press(form, 'Save')]);

    const old = await request.getByText('$').innerText();
    await approve(request);
    await answer(ann, 'This has changed in the meantime');
    await expect(request.getByText('$')).not.toHaveText(old);
    expect(await control.log('approvebookingrequest')).toEqual([]);

    // Nor when the request can't be read.
    await control.next('getbookingapprovalrequests', { fail: 0 });
    await approve(request);
    await answer(ann, FAILED);
    expect(await control.log('approvebookingrequest')).toEqual([]);

    const other = await ann.context().newPage();
    await other.goto('/approval');
    await expect(card(other, '#19-03')).toBeVisible();
    await approve(request);
    await expect(request).toHaveCount(0);
    await approve(card(other, '#19-03'));
    await answer(other, '#19-03 is no longer in this list');
    expect(await control.log('approvebookingrequest')).toHaveLength(1);
    await ben.context().close();
  },
);

test('filters and searches the requests', { tag: '@phone' }, async ({ page, control }) => {
  await page.goto('/approval');
  await expect(cards(page)).toHaveCount(6);
  await button(page, /Filter by/i).click();
  const editor = page.locator('app-esales-filter');
  await editor.getByText('Request', { exact: true }).click();
  await page.getByRole('checkbox', { name: 'Select or deselect all' }).click();
  await page.getByRole('option', { name: 'Request: Reserved' }).click();
  await modal(page).getByRole('button', { name: 'Back' }).click();
  await editor.locator('.nv-button').click();
  await expect(cards(page)).toHaveCount(1);

  await button(page, 'Search by unit name').click();
  await page.getByRole('searchbox').fill('19-0');
  await expect(page.getByText('Showing 1 result(s)')).toBeVisible();
  await page.getByRole('searchbox').fill('');
  await control.clearLog();
  await approve(card(page, '#19-03'));
  await expect(page.getByText('Showing 0 result(s)')).toBeVisible();
  // The covered list catches up only when it shows again.
  expect(await sentTo(control, 'getbookingapprovalrequests')).toMatchObject([
    { Filter: { UnitName: '19-0' } },
    { Filter: { UnitName: '19-0' } },
  ]);
  await page.goBack();
  await button(page, 'Clear all filters').click();
  await expect(cards(page)).toHaveCount(5);
});

test('a search that hangs or fails keeps the back button and the last results', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  const search = page.locator('app-approval-search');
  await page.goto('/approval');
  await button(page, 'Search by unit name').click();
  await page.getByRole('searchbox').fill('19-0');
  await expect(search.getByText('Showing 1 result(s)')).toBeVisible();
  await control.next('getbookingapprovalrequests', { fail: 500 });
  await page.getByRole('searchbox').fill('17-0');
  await answer(page, 'The requests could not be loaded.');
  await expect(button(page, 'Reload')).toBeVisible();

  await control.next('GetBookingDetails', { pending: true });
  await button(page, '#19-03').click();
  await expect(page.locator('.custom-loading')).toBeVisible();
  await search.getByRole('button', { name: 'Back' }).click();
  await replyLate(page, control, 'GetBookingDetails');
  await expect(page).toHaveURL('/approval');
  await expect(alertOf(page)).toBeHidden();
});

test('pages through the transactions, tab by tab', async ({ page, control, expectedErrors }) => {
  expectedErrors.push(NO_REPLY);
  const toEnd = () => page.locator('app-more-cards').scrollIntoViewIfNeeded();
  const tabs = page.locator('app-nv-tab-buttons button');
  await page.goto('/my-transaction');
  await expect(tabs).toHaveText(['On hold (2)', 'Ongoing (45)', 'Completed']);
  await expect(cards(page)).toHaveCount(20);
  expect(await barriers(page)).toEqual([]);

  await control.next('GetTransactionsList', { fail: 500 });
  await toEnd();
  await answer(page, FAILED);
  await button(page, 'Reload').click();
  await expect(cards(page)).toHaveCount(40);
  await toEnd();
  await expect(cards(page)).toHaveCount(45);
  expect(await sentTo(control, 'GetTransactionsList')).toMatchObject(
    [1, 2, 2, 3].map((PageIndex) => ({ Sort: { Name: 'Newest' }, Filter: { PageIndex } })),
  );

  await button(page, 'Pre-reserved').click();
  await expect(cards(page)).toHaveCount(2);
  await tabs.last().click();
  await expect(cards(page)).toHaveCount(12);
  const tip = page.locator('app-info-message');
  await control.next('GetTransactionsList', { reply: { CompletedStatus: null } });
  await Promise.all([
    nextReply(page, 'GetTransactionsList'),
    button(page, 'Agreement stamped').click(),
  ]);
  await expect(tip).toContainText('"Agreement stamped"');
  await tip.getByRole('button').click();
  await page.reload();
  await tabs.last().click();
  await expect(cards(page)).toHaveCount(12);
  await expect(tip).toHaveCount(0);
});

test(
  'finds holds and bookings together, and books a held unit under its own project',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto('/my-transaction-search');
    await page.getByRole('searchbox').fill('nothing');
    await expect(page.getByText('No transactions match your search')).toBeVisible();
    await page.getByRole('searchbox').fill('#06-');
    await expect(cards(page).first()).toContainText(/On hold.*#06-02.*Ann Lee/s);
    await expect(card(page, '#06-04')).toContainText('Quay Two');
    await cards(page).first().click();
    await expect(page.locator('app-booking-detail')).toContainText('Harbour One');
    await page.goBack();
    await answer(page, /./);

    await page.getByRole('searchbox').fill('#03-01');
    await card(page, '#03-01').filter({ hasText: 'On hold' }).click();
    await expect(page.locator('app-booking-detail')).toContainText('Linden Court');
    expect((await sentTo(control, 'getBookingFormSetting')).at(-1)).toMatchObject({
      PropertyId: idOf('project', 4),
    });
  },
);

test(
  'reissues up to the warning, and cancels the newest date',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await page.goto(`/booking-detail-view/${bookingId(10)}`);
    await page.locator('#idReissueDiv').getByRole('button').click();
    const dates = modal(page).getByRole('listitem');
    const date = modal(page).getByRole('textbox');
    const reissue = () => modal(page).getByRole('button', { name: 'Reissue', exact: true }).click();
    await expect(dates).toHaveCount(3);
    expect(await barriers(page, 'app-booking-reissue')).toEqual([]);
    await date.fill('');
    await reissue();
    await expect(toast(page, 'Please choose a valid date.')).toBeVisible();

    const reply = { Code: '300', Message: 'The last one', AllowAdd: false };
    await control.next('BookingReissue', { reply });
    await date.fill('07/03/2031');
    await reissue();
    await expect(modal(page).getByRole('status')).toHaveText('The last one');
    await expect(dates).toHaveCount(4);
    await expect(date).toBeHidden();
    await button(page, 'Cancel reissue').evaluate((one: HTMLElement) => [one.click(), one.click()]);
    await answer(page, '2031');
    await expect(dates).toHaveCount(3);
    // The box is back, and shows the date that the button would send.
    await expect(date).toHaveValue('07/03/2031');
    expect(await sentTo(control, 'BookingReissue')).toMatchObject([
      { Action: 'ADD', NewDate: '2031-3-7', LastId: 'issue-3' },
      { Action: 'CANCEL', LastId: 'issue-4' },
    ]);
  },
);

test(
  'looks a reservation up, and requires a reason to cancel it',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await page.goto('/booking-search?bookingref=R-0007');
    await button(page, 'Search').click();
    await answer(page, 'Please fill in all required details.');
    await page.getByRole('textbox', { name: 'Booking ID' }).fill('R-0007');
    await page.getByRole('textbox', { name: 'Email' }).fill('dana@x.test');
    const details = page.waitForResponse('**/GetBookingDetails');
    await page.keyboard.press('Enter');
    await expect(page).toHaveURL(`/booking-search-detail/${bookingId(7)}`);
    const { UnitDetail: unit } = (await (await details).json()) as {
      UnitDetail: { Id: string; PropertyId: string };
    };

    await button(page, 'Cancel booking').click();
    const confirm = () => modal(page).getByRole('button', { name: 'Cancel booking' }).click();
    await modal(page).getByRole('radio', { name: 'Other', exact: true }).click();
    await expect(modal(page).getByRole('textbox')).toBeFocused();
    await confirm();
    await answer(page, 'Reason missing');
    await modal(page).getByRole('textbox').fill('Second thoughts');
    await modal(page).getByRole('radio', { name: 'No loan' }).click();
    await confirm();
    await expect(toast(page, '#07-02 is available again')).toBeVisible();
    expect(await sentTo(control, 'CancelApprovedBooking')).toMatchObject([
      { CancelReasonId: 1, CancelReason: null },
    ]);
    await page.goto(`/project/${unit.PropertyId}/unit-details/${unit.Id}`);
    await expect(page.locator('app-unit-tags .nv-tag').first()).toHaveText('Available');
  },
);

test.describe(() => {
  test.use({ user: '' });

  test(
    'the link to a reservation survives a sign-in',
    { tag: '@phone' },
    async ({ page, control }) => {
      await page.goto('/booking-search?bookingref=R-0007&email=dana%2Bhome%40x.test');
      await sendSignIn(page, BEN);
      await answer(page, 'No reservation has this booking ID');
      await expect(page.getByRole('textbox', { name: 'Email' })).toHaveValue('dana+home@x.test');
      expect(await sentTo(control, 'BookingSearch')).toMatchObject([
        { SearchOption: { BookingId: 'R-0007', Email: 'dana+home@x.test' } },
      ]);
    },
  );
});

test.describe('with animations', () => {
  test.use({ still: false });

  test('a double tap on an alert never reaches the page below', async ({ page, hasTouch }) => {
    await page.goto('/approval');
    await card(page, '#19-03').getByRole('button', { name: 'Approve' }).click();
    const cancel = alertOf(page).getByRole('button', { name: 'Cancel' });
    await cancel.click({ trial: true }); // waits for the end of the alert's animation
    const { x, y } = await pointOf(cancel);
    const clicks = await page.locator('ion-router-outlet').evaluateHandle((pages) => {
      const heard = { count: 0 };
      pages.addEventListener('click', () => heard.count++, { capture: true });
      return heard;
    });

    if (hasTouch) await doubleTap(page, { x, y });
    else await page.mouse.dblclick(x, y, { delay: 40 });
    await expect(alertOf(page)).toBeHidden();
    expect(await clicks.jsonValue()).toEqual({ count: 0 });

    await page.mouse.click(x, y);
    expect(await clicks.jsonValue()).toEqual({ count: 1 });
  });
});
