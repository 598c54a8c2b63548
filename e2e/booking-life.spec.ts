import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { sentTo } from './organisation';
import { answer, button, modal } from './screen';
import { ANN, BEN, storedSignIn } from './session';
import { unitPage } from './units';

test.use({ user: ANN });

const UNIT = '#20-01';

const card = (page: Page) => page.getByRole('article', { name: UNIT });
const colourOf = (cell: Locator) =>
  cell.locator('.status').evaluate((one) => getComputedStyle(one).backgroundColor);

test(
  'Ben books a unit, and Ann answers his requests up to the stamping',
  { tag: '@desktop' },
  async ({ page: ann, browser, control }) => {
    test.slow();
    const storageState = await storedSignIn(browser, control, BEN);
    const phone = await browser.newContext({ storageState, viewport: { width: 390, height: 844 } });
    const [ben, plan] = [await phone.newPage(), await phone.newPage()];
    const cell = button(plan, new RegExp(`^${UNIT},`));
    let colour = '';
    const planShows = async (status: string) => {
      await expect(cell).toHaveAccessibleName(new RegExp(status));
      await expect.poll(() => colourOf(cell)).not.toBe(colour);
      colour = await colourOf(cell);
    };
    const benAsks = async (request: string) => {
      await button(ben, 'View booking').click();
      await button(ben, request).click();
      await expect(ben).toHaveURL(unitPage(UNIT));
    };

    await test.step('the reservation', async () => {
      await plan.goto(`/project/${idOf('project', 1)}/stack-plan/${idOf('plan', 101)}`);
      await planShows('Available');
      await ben.goto(unitPage(UNIT));
      await button(ben, 'Sell / Reserve').click();
      await modal(ben).getByRole('textbox', { name: 'Name' }).fill('Ida Moss');
      await modal(ben).getByRole('textbox', { name: 'Mobile' }).fill('91234567');
      await modal(ben).getByRole('button', { name: 'Reserve', exact: true }).click();
      await planShows('Reserved');
    });

    await test.step('the sale, approved on the card', async () => {
      await benAsks('Request sale');
      await ann.goto('/approval');
      await expect(card(ann)).toContainText(/Request: Sold.*Ida Moss.*Ben Tan/s);
      await card(ann).getByRole('button', { name: 'Approve' }).click();
      await answer(ann, 'Approve this request?');
      await expect(ann.locator('ion-toast')).toContainText('Request approved: Sold.');
      await expect(card(ann)).toHaveCount(0);
      await planShows('Sold');
    });

    await test.step('the signing, rejected at first', async () => {
      await benAsks('Request signing');
      await ann.reload();
      await card(ann).getByRole('button', { name: UNIT }).click();
      await expect(ann).toHaveURL(/booking-detail-view/);
      const view = ann.url();
      await ann.locator('ion-footer').getByRole('button', { name: 'Reject' }).click();
      await modal(ann).getByRole('textbox').fill(' No witness ');
      await button(ann, 'Send rejection').click();
      await expect(ann).toHaveURL('/approval');
      await expect(card(ann)).toHaveCount(0);

      await ben.goto('/my-transaction');
      await expect(card(ben)).toContainText(/Sold.*Rejected.*No witness/s);
      await expect(card(ben)).not.toContainText('Sales representative');

      // Opened by its address, the view has nothing to go back to: it stays and follows.
      await ann.goto(view);
      await expect(ann.locator('app-nv-timeline .rejected')).toHaveCount(1);
      await button(ann, 'Mark signed').click();
      await answer(ann, /Mark this unit as .*signed/);
      await expect(ann.locator('app-unit-history .unit')).toContainText('Agreement signed');
      await planShows('Signed');
    });

    await test.step('the stamping', async () => {
      await card(ben).getByRole('button', { name: UNIT }).click();
      await button(ben, 'View booking log').click();
      await expect(modal(ben)).toContainText('No witness');
      await modal(ben).getByRole('button', { name: 'Close' }).click();
      await button(ben, 'Request stamping').click();
      await expect(card(ben)).toContainText(/Agreement signed.*Pending approval/is);

      await ann.reload();
      await button(ann, 'Approve stamping').click();
      await answer(ann, 'Approve this request?');
      await planShows('Stamped');
      await button(ben, 'Completed').click();
      await expect(card(ben)).toContainText(/Agreement stamped.*Approved/s);
    });

    await phone.close();
    expect(await sentTo(control, 'approvebookingrequest')).toMatchObject([
      { ActionCode: 'REQSOLD' },
      { Status: 2 },
      { ActionCode: 'REQSPASIGN' },
      { ActionCode: 'REJECTSPASIGN', RejectReason: 'No witness' },
      { ActionCode: 'SPASIGN' },
      { ActionCode: 'REQSPASTAMP', RejectReason: null },
      { ActionCode: 'APPROVESPASTAMP', RejectReason: null },
    ]);
  },
);
