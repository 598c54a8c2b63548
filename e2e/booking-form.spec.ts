import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { field, pdfFile, press } from './forms';
import type { Organisation } from './organisation';
import {
  alertOf,
  answer,
  barriers,
  button,
  leavePage,
  nextReply,
  NO_REPLY,
  replyLate,
} from './screen';
import { ANN } from './session';
import { chooseFromMenu, unitPage } from './units';

test.use({ user: ANN });

const FAILED = 'There was an error in processing this request';
const PDF = pdfFile('proof.pdf');

const form = (page: Page) => page.locator('app-booking-detail');
const group = (page: Page, name: string) => form(page).getByRole('group', { name, exact: true });
const buyerName = (page: Page) => field(form(page), 'Name*').first();
const otherUnit = (project: number, unit: number) =>
  `/project/${idOf('project', project)}/unit-details/${idOf('unit', project * 10_000 + unit)}`;

/** The booking records that an endpoint has received. */
const sent = async (control: Organisation, endpoint: string) =>
  (await control.log(endpoint)).map(({ body }) => body['BookingInfo'] as Record<string, unknown>);

/** All that the form's boxes and sums show. */
const shown = (page: Page) =>
  form(page)
    .locator('input:not([type=file], [type=hidden]), textarea, app-sum-lines dd')
    .evaluateAll((all) => all.map((one) => (one as HTMLInputElement).value ?? one.textContent));

/** The stored booking, as the first look-up finds it after an action, or after the reply of an endpoint. */
async function storedAfter(
  page: Page,
  act: () => Promise<void>,
  endpoint?: string,
): Promise<object> {
  const lookUp = () => page.waitForResponse('**/GetBookingDetails');
  const found = endpoint ? page.waitForResponse(`**/${endpoint}`).then(lookUp) : lookUp();
  const [reply] = await Promise.all([found, act()]);
  return ((await reply.json()) as { BookingDetails: object }).BookingDetails;
}

async function fillBuyer(buyer: Locator, name: string): Promise<void> {
  await field(buyer, 'Name').fill(name);
  await field(buyer, 'Mobile').fill('81234567');
}

/** Opens a new booking from a unit's page, and fills in what it must have. */
async function startBooking(page: Page, address: string): Promise<void> {
  await page.goto(address);
  await button(page, 'Sell / Reserve').click();
  await fillBuyer(group(page, 'Buyer'), 'Ida Moss');
}

async function search(page: Page, keyword: string): Promise<void> {
  await page.getByRole('searchbox').fill(keyword);
  await page.locator('ion-modal').getByRole('button', { name: keyword }).click();
  await expect(page.getByRole('searchbox')).toBeHidden();
}

async function upload(part: Locator): Promise<void> {
  await Promise.all([
    nextReply(part.page(), 'Upload'),
    part.locator('input[type=file]').setInputFiles(PDF),
  ]);
  await expect(part.getByRole('button', { name: 'More' })).toBeVisible();
}

test('books a unit, and shows and saves the booking unchanged', async ({ page, control }) => {
  await page.goto(unitPage('#08-01'));
  await button(page, 'Sell / Reserve').click();
  await press(form(page), 'Discounts');
  await form(page).getByRole('checkbox', { name: 'Early bird' }).click();
  await press(form(page), 'Discounts');
  await press(form(page), 'Add Extra');
  await form(page).locator('app-nv-booking-addon ion-select').click();
  await page.getByRole('radio', { name: 'Car park' }).click();
  for (const [index, amount] of ['40000', '5000.5'].entries()) {
    await press(form(page), 'Add Deposit');
    const deposit = page.locator(`#divPartialDeposit${index + 1}`);
    await deposit.getByLabel('Amount').fill(amount);
    await upload(deposit);
  }
  await press(group(page, 'Buyer'), 'Select lead');
  await search(page, 'Dana Koh');
  await expect(buyerName(page)).toHaveValue('Dana Koh');
  await press(form(page), 'Add Buyer');
  await upload(group(page, 'Identity card'));

  await press(form(page), 'Reserve');
  await answer(page, 'Please fill in all required details.');
  await expect(group(page, 'Buyer 2').locator('.failing')).toHaveCount(2);
  await expect(field(group(page, 'Buyer 2'), 'Name')).toBeInViewport();
  await fillBuyer(group(page, 'Buyer 2'), 'Ida Moss');
  await press(form(page), 'Remove Buyer 2');
  await answer(page, 'will be cleared', 'Cancel');
  expect(await barriers(page, 'ion-modal')).toEqual([]);
  const [, ...entered] = await shown(page); // without the booking date
  await form(page).getByRole('button', { name: 'Reserve', exact: true }).dblclick();
  await expect(form(page)).toBeHidden();
  expect(await sent(control, 'RequestBooking')).toMatchObject([
    {
      StatusRequest: 1,
      Discounts: [{ Id: 'D1-1' }, { Id: 'D1-2' }],
      Addons: [{ AddonId: 'X1', Price: 40_000 }],
      Deposits: [
        { Amount: 40_000, PaymentDoc: { IsTempFile: true } },
        { Amount: 5000.5, OrderNo: 2 },
      ],
      Buyers: [
        { Name: 'Dana Koh', Id: expect.any(String) },
        { Mobile: '+65 81234567', Index: 2 },
      ],
    },
  ]);

  const before = await storedAfter(page, () => button(page, 'View booking').click());
  await button(page, /^Edit/).click();
  await expect(buyerName(page)).toHaveValue('Dana Koh');
  await expect.poll(async () => (await shown(page)).slice(1)).toEqual(entered); // without the reserve date
  await expect(
    form(page).locator('app-nv-upload-file').getByRole('button', { name: 'More' }),
  ).toHaveCount(3);
  const save = () => press(form(page), 'Save');
  expect(await storedAfter(page, save, 'UpdateBooking')).toEqual(before);
});

test(
  'a save after a step keeps the step; only changes lead to a question',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    await page.goto(`/booking-detail-view/${idOf('booking', 14)}`);
    await button(page, /^Edit/).click();
    await press(form(page), 'Mark sold');
    await answer(page, 'Mark this unit as sold?');
    await expect(button(page, 'Mark sold')).toBeHidden();
    await buyerName(page).fill('Ida Moss');
    await page.goBack();
    await answer(page, 'Close without saving?', 'Cancel');
    await press(form(page), 'Save');
    await expect
      .poll(() => sent(control, 'UpdateBooking'))
      .toMatchObject([{ Status: 2 }, { Status: 441850001, Buyers: [{ Name: 'Ida Moss' }] }]);
    await expect(async () => {
      await page.keyboard.press('Escape');
      await expect(form(page)).toBeHidden({ timeout: 1000 });
    }).toPass();

    // The form can't go on from what it knew before the save.
    expectedErrors.push(NO_REPLY);
    await button(page, /^Edit/).click();
    await expect(buyerName(page)).toHaveValue('Ida Moss');
    await page.route('**/UpdateBooking', async (route) => {
      await control.next('GetBookingDetails', { fail: 0, times: 2 });
      await route.continue();
    });
    await press(form(page), 'Save');
    await expect(form(page)).toBeHidden();
  },
);

test(
  'a save after a step whose reply was lost keeps the step',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto(`/booking-detail-view/${idOf('booking', 14)}`);
    await button(page, /^Edit/).click();
    await page.route('**/UpdateBooking', (route) => route.fetch().then(() => route.abort()), {
      times: 1,
    });
    await press(form(page), 'Mark sold');
    await answer(page, 'Mark this unit as sold?');
    await answer(page, FAILED);
    await buyerName(page).fill('Ida Moss');
    await press(form(page), 'Save');
    await expect
      .poll(() => sent(control, 'UpdateBooking'))
      .toMatchObject([{ Status: 2 }, { Status: 441850001, Buyers: [{ Name: 'Ida Moss' }] }]);
  },
);

test(
  'an online deposit that is paid now opens the payment page, if necessary by a further tap',
  { tag: '@desktop' },
  async ({ page, context, control }) => {
    await startBooking(page, otherUnit(2, 4));
    await form(page).locator('ion-segment-button', { hasText: 'Pay Online' }).click();
    await form(page).getByRole('radio', { name: 'Pay now' }).click();
    await page.evaluate(() => {
      // Safari opens no window after a request.
      const { open } = window;
      window.open = () => {
        window.open = open;
        return null;
      };
    });
    await press(form(page), 'Reserve');
    const [payment] = await Promise.all([
      context.waitForEvent('page'),
      answer(page, /^.*Open localhost:\d+ in a new window\?/),
    ]);
    await expect(payment).toHaveURL(/payment\.html/);
    await expect(form(page)).toBeHidden();
    expect(await sent(control, 'RequestBooking')).toMatchObject([
      { Deposit: 5000, IsDepositOnline: 1, IsOnlineSendEmailRequest: false },
    ]);
  },
);

test(
  'takes the buyers of a ballot, and keeps them when another fails',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto(otherUnit(5, 20));
    await button(page, /^Priority/).click();
    await control.next('GetProspectListForAssignById', { fail: 0 });
    await button(page, 'Sell / Reserve').click();
    await answer(page, FAILED);
    await expect(field(form(page), 'Ballot number')).toHaveValue('B-5001');
    await control.next('GetProspectListForAssignById', { reply: { Code: '300' } });
    await press(form(page), 'Select ballot');
    await search(page, 'B-5001');
    await expect(field(group(page, 'Buyer 2'), 'Name')).toHaveValue('Farah Pillai');
    await expect(buyerName(page)).not.toBeEditable();
    await expect(button(page, 'Add Buyer')).toBeHidden();

    await control.next('GetProspectListForAssignById', { fail: 0 });
    await press(form(page), 'Select ballot');
    await search(page, 'B-5030');
    await answer(page, FAILED);
    await press(form(page), 'Reserve');
    await expect(page.getByText('#12-02 is reserved.')).toBeVisible();
    await expect(form(page)).toBeHidden();
    expect(await sent(control, 'RequestBooking')).toMatchObject([
      {
        BallotDetailId: idOf('ballot', 5),
        Buyers: [{ Name: 'Nadia Mendes' }, { Name: 'Farah Pillai' }],
      },
    ]);
    await expect(page.locator('app-priority-tab ion-button')).toHaveCount(0);
  },
);

test(
  'a changed price is chosen again, or agreed to',
  { tag: '@phone' },
  async ({ page, control }) => {
    await startBooking(page, unitPage('#09-02'));
    await press(form(page), 'Reserve');
    await answer(page, 'Please choose it again.');
    await press(form(page), 'Reserve');
    await answer(page, 'Please choose a unit price.');
    await expect(page.locator('#bookingUnitPrice')).toBeInViewport();
    await page.locator('#bookingUnitPrice ion-select').click();
    await page.getByRole('radio', { name: 'List price' }).click();
    await press(form(page), 'Reserve');
    await expect(form(page)).toBeHidden();
    const [old] = await sent(control, 'ValidatePriceBeforeBookingCreation');
    expect(await sent(control, 'RequestBooking')).toMatchObject([
      {
        OriginalUnitPrice: Number(old?.['OriginalUnitPrice']) + 10_000,
        Buyers: [{ Name: 'Ida Moss' }],
      },
    ]);

    await startBooking(page, unitPage('#09-03'));
    await press(form(page), 'Reserve');
    await answer(page, 'Book it at the old price?', 'Cancel');
    expect(await sent(control, 'RequestBooking')).toHaveLength(1);
    await press(form(page), 'Reserve');
    await answer(page, 'Book it at the old price?');
    await expect(button(page, 'View booking')).toBeVisible();
  },
);

test(
  'a refusal and a lost reply keep the form; closing frees no booked unit',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    await startBooking(page, unitPage('#08-01'));
    const refusal = {
      Code: '1',
      CustomMessages: [{ Title: 'Not today', Body: 'The gallery is closed.' }],
    };
    await page.route('**/RequestBooking', (route) => route.fulfill({ json: refusal }), {
      times: 1,
    });
    await press(form(page), 'Reserve');
    await answer(page, 'The gallery is closed.');

    // The service books the unit, but its reply never arrives.
    expectedErrors.push(NO_REPLY);
    await page.route('**/RequestBooking', (route) => route.fetch().then(() => route.abort()));
    await press(form(page), 'Reserve');
    await answer(page, FAILED);
    await expect(buyerName(page)).toHaveValue('Ida Moss');
    await press(form(page), 'Close');
    await answer(page, 'Close the booking form?');
    await expect(button(page, 'View booking')).toBeVisible();
    expect(await control.log('unitstatusupdate')).toEqual([]);
  },
);

test(
  'Escape and Back ask before the hold is given up',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await startBooking(page, unitPage('#06-02'));
    await expect(form(page).getByText(/will be released in \d+m \d+s/)).toBeVisible();
    await press(form(page), 'Add Deposit');
    await expect(button(page, 'Remove Deposit 1')).toBeVisible();
    await page.keyboard.press('Tab');
    await expect(button(page, 'Remove Deposit 1')).toBeFocused();
    await page.keyboard.press('Enter'); // the focus is lost with the button
    await expect(button(page, 'Remove Deposit 1')).toBeHidden();
    await page.keyboard.press('Escape');
    await answer(page, 'Close the booking form?', 'Cancel');
    await page.goBack();
    await answer(page, 'Close the booking form?');
    await expect(button(page, 'Hold unit')).toBeVisible();
    expect(await control.log('unitstatusupdate')).toMatchObject([
      { body: { StatusId: 441850000 } },
    ]);
  },
);

test(
  'closing releases no unit that is free, or that a colleague has booked since',
  { tag: '@desktop' },
  async ({ page, control }) => {
    const booked = { BookingDetails: { Id: 'theirs' } };
    const cases = [
      { name: '#08-01', reply: {} },
      { name: '#08-01', reply: booked },
      { name: '#06-02', reply: booked }, // held, and booked on another device
    ];
    for (const { name, reply } of cases) {
      await page.goto(unitPage(name));
      await button(page, 'Sell / Reserve').click();
      await expect(buyerName(page)).toBeVisible();
      await control.next('GetBookingDetails', { reply });
      await press(form(page), 'Close');
      await answer(page, 'Close the booking form?');
      await expect(form(page)).toBeHidden();
    }
    expect(await control.log('unitstatusupdate')).toEqual([]);
  },
);

test(
  'Back closes the overlays over the form one by one, and Forward drops nothing',
  { tag: '@desktop' },
  async ({ page }) => {
    const view = `/booking-detail-view/${idOf('booking', 14)}`;
    await page.goto('/my-transaction');
    await page.getByText('#13-04').click();
    await expect(page).toHaveURL(view);
    const slot = page.getByRole('group', { name: 'Sale agreement' }).last();
    for (let version = 0; version < 2; version++) await upload(slot);
    await chooseFromMenu(slot, 'Versions');
    await expect(page).toHaveURL(/booking-doc-version/);
    await leavePage(page);

    await button(page, /^Edit/).click();
    await buyerName(page).fill('Ida Moss');
    await chooseFromMenu(slot, 'Versions');
    const versions = page.locator('ion-modal:not(.overlay-hidden) app-booking-doc-version');
    await expect(versions).toContainText('Current');
    await page.goBack();
    await expect(versions).toHaveCount(0);
    await page.goForward();
    await answer(page, 'Close without saving?', 'Cancel');
    await expect(page).toHaveURL(view);
    await expect(buyerName(page)).toHaveValue('Ida Moss');
  },
);

test(
  'expiry closes the form, and a request under way still counts',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.clock.install();
    await startBooking(page, unitPage('#06-02'));
    await control.next('RequestBooking', { pending: true });
    await press(form(page), 'Reserve');
    await expect.poll(() => control.log('RequestBooking')).toHaveLength(1);
    // As after a phone was asleep: the clock has advanced, the timers haven't.
    await page.clock.setSystemTime(Date.now() + 3_600_000);
    await answer(page, 'Your hold has ended');
    await expect(form(page)).toBeHidden();
    await replyLate(page, control, 'RequestBooking');
    await expect(page.getByText('#06-02 is reserved.')).toBeVisible();
    await expect(button(page, 'View booking')).toBeVisible();
    expect(await control.log('unitstatusupdate')).toEqual([]);
  },
);

test(
  'the search for a lead closes with the form when the hold ends',
  { tag: '@phone' },
  async ({ page }) => {
    await page.clock.install();
    await startBooking(page, unitPage('#06-02'));
    await press(group(page, 'Buyer'), 'Select lead');
    await expect(page.getByRole('searchbox')).toBeVisible();
    await page.clock.setSystemTime(Date.now() + 3_600_000);
    await answer(page, 'Your hold has ended');
    await expect(page.locator('ion-modal')).toHaveCount(0);
  },
);

test(
  'as a page it stays after each refused Back, and then releases the unit',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto('/my-transaction');
    await page.getByText('On hold (').click();
    await page.getByText('#06-02').click();
    await fillBuyer(group(page, 'Buyer'), 'Ida Moss');
    const back = () => page.evaluate(() => history.back());
    await back();
    await answer(page, 'Everything that you entered is lost', 'Cancel');
    await back();
    await expect(alertOf(page)).toBeVisible();
    await back(); // closes the question
    await expect(alertOf(page)).toBeHidden();
    await expect(page).toHaveURL(/booking-detail$/);
    await expect(buyerName(page)).toHaveValue('Ida Moss');

    await back();
    await answer(page, 'Everything that you entered is lost');
    await expect(page).toHaveURL(/my-transaction$/);
    await expect(form(page)).toBeHidden();
    await page.evaluate(() => history.forward());
    await answer(page, FAILED);
    await expect(page).toHaveURL(/my-transaction$/);
    expect(await control.log('unitstatusupdate')).toHaveLength(1);
  },
);

test(
  'as a page with a booking id it edits, and leaving frees nothing',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await page.goto('/approval-search');
    await page.getByRole('searchbox').fill('19-03');
    await page.getByText('#19-03').click();
    await expect(page).toHaveURL(`/booking-detail/${idOf('booking', 2)}`);
    await expect(buyerName(page)).not.toHaveValue('');
    const stored = await buyerName(page).inputValue();
    await buyerName(page).fill('Ida Moss');

    // The way to a document's versions and back asks nothing, and loses nothing.
    const slot = group(page, 'Identity card');
    for (let version = 0; version < 2; version++) await upload(slot);
    await chooseFromMenu(slot, 'Versions');
    await expect(page).toHaveURL(/booking-doc-version/);
    await leavePage(page);
    await press(form(page), 'Close');
    await answer(page, 'Close without saving?');
    await expect(page).toHaveURL(/approval-search$/);
    await expect(form(page)).toHaveCount(0);

    // Forward looks the booking up again: it may have changed, or be gone.
    await page.goForward();
    await expect(buyerName(page)).toHaveValue(stored);
    await page.goBack();
    await expect(form(page)).toHaveCount(0);
    await control.next('GetBookingDetails', { reply: { Code: '1', Message: 'It was cancelled.' } });
    await page.goForward();
    await answer(page, 'It was cancelled.');
    await expect(page).toHaveURL(/approval-search$/);
    expect(await control.log('unitstatusupdate')).toEqual([]);
  },
);

test.describe('with animations', () => {
  test.use({ still: false });

  test(
    'the page below is readable again after the form and its question have faded',
    { tag: '@phone' },
    async ({ page }) => {
      await page.goto(`/booking-detail-view/${idOf('booking', 14)}`);
      await button(page, /^Edit/).click();
      await buyerName(page).fill('Ida Moss');
      await page.keyboard.press('Escape');
      await answer(page, 'Close without saving?');
      await expect(button(page, /^Edit/)).toBeVisible();
    },
  );

  test(
    'the keyboard reaches the header of the form after it has slid away',
    { tag: '@desktop' },
    async ({ page }) => {
      await page.goto(unitPage('#08-01'));
      await button(page, 'Sell / Reserve').click();
      await form(page).getByText('Transaction details').hover();
      await expect(async () => {
        await page.mouse.wheel(0, 100);
        const header = form(page).locator('ion-header');
        await expect(header).toHaveClass(/hideHeader/, { timeout: 1000 });
      }).toPass();
      await form(page).getByRole('button', { name: 'Reserve', exact: true }).press('Tab');
      const close = form(page).getByRole('button', { name: 'Close' });
      await expect(close).toBeFocused();
      await expect(close).toBeInViewport({ ratio: 1 });
    },
  );
});
