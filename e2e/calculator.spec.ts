import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { chooseIn, field } from './forms';
import { sentByWhatsApp, viewer } from './media';
import { sentTo } from './organisation';
import { Phone } from './phone';
import { answer, barriers, button, replyLate } from './screen';
import { BEN } from './session';
import { chooseFromMenu } from './units';

test.use({ user: BEN });

const [HARBOUR_ONE, IN_INDONESIA, LINDEN_COURT, FERN_VALLEY] = [1, 3, 4, 6];

/** Opens the calculator from the page of a project's first unit, whose list price is set. */
async function openCalculator(page: Page, project: number, listPrice: number): Promise<void> {
  await page.route('**/getunitdetails', async (route) => {
    const reply = (await (await route.fetch()).json()) as {
      Unit: { Fields: { FieldName: string; Value2?: number }[] };
    };
    reply.Unit.Fields.find(({ FieldName }) => FieldName === 'formatPrice')!.Value2 = listPrice;
    await route.fulfill({ json: reply });
  });
  const unit = idOf('unit', project * 10_000 + 1);
  await page.goto(`/project/${idOf('project', project)}/unit-details/${unit}`);
  await button(page, 'Calculator').click();
  await expect(total(page)).toBeVisible();
}

const total = (page: Page) => page.locator('app-calculator .total b');
const line = (page: Page, text: string) =>
  page.locator('app-calculator dl > div').filter({ hasText: text }).getByRole('definition');

async function type(page: Page, name: string, text: string): Promise<void> {
  await field(page, name).click();
  await page.keyboard.press('ControlOrMeta+a');
  await page.keyboard.type(text);
  await page.keyboard.press('Enter');
}

async function choose(page: Page, label: string, option: RegExp): Promise<void> {
  await chooseIn(page.locator('app-select-field').filter({ hasText: label }), option);
}

test('a buyer sees what a unit costs a month, and stage by stage', async ({ page, control }) => {
  await openCalculator(page, HARBOUR_ONE, 1_234_567);
  const result = page.locator('app-loan-result');
  await expect(total(page)).toHaveText('$1,212,962.08');
  await expect(line(page, 'Malaysia')).toContainText('RM');
  await expect(result).toBeInViewport();
  expect(await barriers(page)).toEqual([]);

  // A look into the field rounds nothing.
  await field(page, 'Discount amount').click();
  await expect(field(page, 'Discount amount')).toHaveValue('21604.92');
  await page.keyboard.press('Enter');
  await expect(field(page, 'Discount amount')).toHaveValue('$21,604.92');
  expect(await control.log('calcCurrency')).toHaveLength(1);

  await type(page, 'Discount amount', '10,000');
  await expect(line(page, 'Others')).toHaveText('-$11,604.92');
  // The tab key selects the next field's number, so that typing replaces it.
  await field(page, 'Loan percentage').focus();
  await page.keyboard.press('Tab');
  await expect(field(page, 'Loan amount')).toHaveValue('918425.25');
  await page.keyboard.type('900000');
  await page.keyboard.press('Enter');
  await expect(field(page, 'Loan percentage')).toHaveValue('73.50%');
  await expect(field(page, 'Loan amount')).toHaveValue('$900,000');
  await expect(result).toContainText(/\$4,041\.40.*\$13,471/);
  await button(page, 'Clear: Interest rate').click();
  await expect(result).not.toContainText('$');
  await page.keyboard.type('2.5');
  await expect(result).toContainText('$3,556.09');
  // What is typed replaces a 0, even after a tap before it.
  await button(page, 'Clear: Loan period').click();
  await page.keyboard.press('Enter');
  await expect(field(page, 'Loan period')).toHaveValue('0 years');
  await field(page, 'Loan period').click({ position: { x: 1, y: 20 } });
  await page.keyboard.type('25');
  await page.keyboard.press('Enter');
  await expect(field(page, 'Loan period')).toHaveValue('25 years');

  await button(page, 'Payment schedule').click();
  await choose(page, 'Citizen', /Foreigner/);
  await expect(line(page, 'Additional buyer')).toHaveText('$244,913');
  await button(page, 'Reset').click();
  await expect(total(page)).toHaveText('$1,212,962.08');
  await expect(line(page, 'Additional buyer')).toBeEmpty();
});

test('takes off no discount that is switched off', { tag: '@phone' }, async ({ page }) => {
  await openCalculator(page, FERN_VALLEY, 1_000_000);
  await expect(total(page)).toHaveText('$1,000,000');
});

test(
  'a plan in rupiah is dated, for the price that has one',
  { tag: '@phone' },
  async ({ page }) => {
    await openCalculator(page, IN_INDONESIA, 1_000_000_000);
    await button(page, /^Remove Launch/).click();
    await expect(field(page, 'Discount amount')).toBeHidden();
    await button(page, 'Payment schedule').click();
    await type(page, 'Booking date', '17012027');
    await page.keyboard.press('Tab');
    await expect(line(page, 'Down payment #2 (03/03/2027)')).toHaveText(/^Rp ?50\.000\.000$/);

    await page.locator('app-select-field').click();
    await page.getByRole('radio', { name: /Furnished/ }).click();
    await answer(page, 'Cannot find plan for selected price scheme');
    await expect(page.getByRole('heading', { name: 'Schedule', exact: true })).toBeHidden();

    await page.reload();
    await expect(page).toHaveURL('/project-list');
  },
);

test(
  'a schedule is made for the figures on show, and shared',
  { tag: '@desktop' },
  async ({ page, context, control }) => {
    await openCalculator(page, LINDEN_COURT, 1_000_000);
    await button(page, 'Payment schedule').click();

    // The loader stops the mouse, not the keyboard.
    await control.next('ViewPaymentSchedule', { pending: true });
    await button(page, 'Progressive').click();
    await expect.poll(() => control.log('ViewPaymentSchedule')).toHaveLength(1);
    await button(page, /^Remove Launch/).press('Enter');
    await expect(total(page)).toHaveText('$1,000,000');
    await replyLate(page, control, 'ViewPaymentSchedule');
    await expect(page).toHaveURL('/calculator');

    await button(page, 'Progressive').click();
    await expect(viewer(page)).toContainText('Progressive');
    await page.goBack();
    await page.locator('app-template-list').getByRole('button', { name: 'More' }).first().click();
    const text = await sentByWhatsApp(context, () => page.getByText('Share via WhatsApp').click());
    expect(text).toMatch(/^Payment schedule of unit #[\d-]+, Linden Court: http/);
    expect(await sentTo(control, 'ViewPaymentSchedule')).toMatchObject([
      { SelectedPrice: 1_000_000, DiscountAmount: 17_500, PurchasePrice: 982_500 },
      { SelectedPrice: 1_000_000, DiscountAmount: 0, PurchasePrice: 1_000_000 },
    ]);
  },
);

test('a phone shares a schedule as a file', { tag: '@phone' }, async ({ page }) => {
  const phone = await Phone.around(page, 'android');
  await openCalculator(page, LINDEN_COURT, 1_000_000);
  await button(page, 'Payment schedule').click();
  await chooseFromMenu(page.locator('app-template-list .nv-card').first(), 'Share');
  await expect
    .poll(() => phone.askedFor('Share', 'share'))
    .toMatchObject([{ files: [expect.stringMatching(/\/Progressive.*\.pdf$/)] }]);
});
