import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { chooseIn, field } from './forms';
import { viewer } from './media';
import { sentTo } from './organisation';
import { answer, button, nextReply } from './screen';
import { ANN } from './session';
import { chooseFromMenu, unitPage } from './units';

test.use({ user: ANN });

const PICTURE = { name: 'cheque.png', mimeType: 'image/png', buffer: Buffer.from('cheque') };

const total = (page: Page) => page.locator('app-price-breakdown .total b');
const outstanding = (page: Page) => page.locator('app-deposit-section .total b');
const deposit = (page: Page, number: number) =>
  page.getByRole('group', { name: `Deposit ${number}` });

async function type(box: Locator, text: string): Promise<void> {
  await box.focus();
  await box.fill(text);
  await box.blur();
}

async function choose(page: Page, select: string, option: string): Promise<void> {
  await chooseIn(page.locator(`${select} ion-select`), option);
}

test(
  'the sums follow discounts, add-ons and deposits',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto(unitPage('#08-01'));
    await button(page, 'Sell / Reserve').click();
    const lines = page.locator('app-price-breakdown dd');
    await type(field(page, 'Discount amount'), '17,000');
    await button(page, 'Add Extra').click();
    await choose(page, 'app-nv-booking-addon', 'Car park');
    await expect(lines).toHaveText(['$737,000', '- $12,897.50', '- $4,102.50', '$40,000.00']);
    await lines.first().click();
    await expect(page.locator('app-price-breakdown .expander--expanded')).toBeVisible();
    await expect(total(page)).toHaveText('$760,000');

    for (const [index, amount] of ['8000', '30000'].entries()) {
      await button(page, 'Add Deposit').click();
      const card = deposit(page, index + 1);
      await card.getByLabel('Amount').fill(amount);
      await card.locator('input[type=file]').setInputFiles(PICTURE);
      await expect(card.getByRole('button', { name: 'More' })).toBeVisible();
    }
    await expect(outstanding(page)).toHaveText('$0');

    await button(page, 'Remove Deposit 1').click();
    await expect(outstanding(page)).toHaveText('$8,000.00');
    await expect(deposit(page, 1).getByLabel('Amount')).toHaveValue('30000');
    await deposit(page, 1)
      .getByRole('button', { name: /^Cheque/ })
      .click();
    await expect(viewer(page)).toBeVisible();
    await page.keyboard.press('Escape');
    await chooseFromMenu(deposit(page, 1), 'Remove');
    await expect(deposit(page, 1).getByRole('button', { name: 'Upload' })).toBeVisible();
    const removed = (await control.log('RemoveDepositDocument')).map(
      ({ body }) => body['DepositTempName'],
    );
    expect(new Set(removed).size).toBe(2);
  },
);

test(
  "a new deposit's proof leaves the proofs of the others alone",
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto(`/booking-detail-view/${idOf('booking', 4)}`);
    await button(page, 'Edit').click();
    await button(page, 'Remove Deposit 1').click();
    // The next one has moved up under the finger when the second half of a double tap comes.
    await expect(button(page, /^Remove Deposit/)).toHaveCount(2);
    await page.mouse.down({ clickCount: 2 });
    await page.mouse.up({ clickCount: 2 });
    await button(page, 'Add Deposit').click();
    await deposit(page, 3).getByLabel('Amount').fill('100000');
    const upload = (number: number) =>
      deposit(page, number).locator('input[type=file]').setInputFiles(PICTURE);
    await Promise.all([nextReply(page, 'UploadDepositDoc'), upload(1)]);
    await upload(3);
    await expect(deposit(page, 3).getByRole('button', { name: 'More' })).toBeVisible();
    await page.getByRole('button', { name: 'Save', exact: true }).click();
    const payments = page.locator('app-deposit-card .payment');
    await expect(payments.last()).toContainText('100000');
    await expect(payments.filter({ hasText: 'Ann Lee -' })).toHaveCount(3);
    const uploads = await sentTo(control, 'UploadDepositDoc');
    expect(uploads.map(({ BookingPaymentId }) => BookingPaymentId)).toEqual(['p402', undefined]);
  },
);

test(
  'a typed total and a cheque are sent as entered',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await page.goto(`/project/${idOf('project', 2)}/unit-details/${idOf('unit', 20_004)}`);
    await button(page, 'Sell / Reserve').click();
    await field(page, 'Name*').fill('Ida Moss');
    await field(page, 'Mobile').fill('81234567');
    await type(field(page, 'Total amount'), '900,000.10');
    await type(page.locator('app-single-deposit').getByLabel('Amount'), '1,500');
    await expect(outstanding(page)).toHaveText('RM43,500.01');

    const reserve = page.getByRole('button', { name: 'Reserve', exact: true });
    await choose(page, '#bookingDepositMethod', 'Cheque');
    await reserve.click();
    await answer(page, 'Please check the field Cheque no.');
    await expect(page.locator('app-single-deposit ion-input.ion-invalid')).toHaveCount(2);
    await field(page, 'Cheque no.').fill('000123');
    await field(page, 'Bank').fill('First Demo Bank');
    await type(field(page, 'Paid on'), '05/03/2026');
    await reserve.click();
    await expect(page.locator('app-booking-detail')).toBeHidden();
    expect((await control.log('RequestBooking'))[0]?.body['BookingInfo']).toMatchObject({
      Price: 900_000.1,
      Deposit: 1500,
      DepositMode: 1,
      T6: '000123',
      T7: 'First Demo Bank',
      PaymentSectionD1: '2026-3-5',
    });
  },
);
