import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { choose, field, press } from './forms';
import { chooseAction, leadCard, submitAction } from './lead-cards';
import { Phone } from './phone';
import { alertOf, answer, button, dealtWith, loseReply, modal, NO_REPLY } from './screen';
import { ANN, BEN } from './session';

// A phone loses a reply now and then: the service has done the work, and the app doesn't know.

test.use({ user: ANN });

const DANA = idOf('lead', 1);
const NILS = idOf('lead', 2);
const YEAR = new Date().getFullYear();
const FAILED = 'There was an error';

const openLead = (page: Page, id: string) => page.goto(`/lead-management/lead-detail/${id}`);
const header = (page: Page) => page.locator('app-lead-header');
const task = (page: Page, title: string) =>
  page.locator('section > app-nv-task', { hasText: title }).first();

test.beforeEach(({ expectedErrors }) => void expectedErrors.push(NO_REPLY));

test(
  'a move, a completion and a new task happen once',
  { tag: '@phone' },
  async ({ page, control }) => {
    await openLead(page, DANA);
    await task(page, 'Call about the loan').getByRole('checkbox').click();
    await choose(modal(page), 'Others');
    await field(modal(page), 'Others').fill('Wants a garden '); // is stored without the blank
    await loseReply(page, 'MarkTaskComplete');
    await press(modal(page), 'Save');
    await answer(page, FAILED);
    await press(modal(page), 'Save');
    await expect(modal(page)).toBeHidden();
    await expect(task(page, 'Call about the loan').getByRole('checkbox')).toBeChecked();
    expect(await control.log('MarkTaskComplete')).toHaveLength(1);

    await openLead(page, NILS);
    await chooseAction(header(page), 'Move');
    await expect(field(modal(page), 'Pipeline stage')).toHaveValue('New');
    await loseReply(page, 'UpdateStage');
    await submitAction(page, 'Move');
    await answer(page, FAILED);
    await expect(button(page, 'contacted')).toBeVisible();

    await press(page.locator('app-lead-detail'), 'Add');
    await press(page.locator('app-add-menu'), 'Task');
    await field(modal(page), 'Title').fill('Show the garden');
    await field(modal(page), 'Date').fill(`15/03/${YEAR + 1}`);
    await field(modal(page), 'Time').fill('10:00 AM');
    await loseReply(page, 'AddTask');
    // The form doesn't wait for the page below, but the next tap on that page does.
    await control.next('LeadDetail', { pending: true });
    await press(modal(page), 'Save details');
    await answer(page, FAILED);
    await press(modal(page), 'Save details');
    await answer(page, 'it may have worked', 'Cancel');
    await press(modal(page), 'Close');
    await answer(page, 'Close anyway?');
    await expect(page.locator('.custom-loading')).toBeVisible();
    await control.release('LeadDetail');
    await expect(page.locator('app-nv-task', { hasText: 'Show the garden' })).toHaveCount(1);
  },
);

test(
  'a lead whose form was left reloads on return',
  { tag: '@phone' },
  async ({ page, control }) => {
    const phone = await Phone.around(page, 'android');
    await openLead(page, DANA);
    await task(page, 'Call about the loan').getByRole('checkbox').click();
    await loseReply(page, 'MarkTaskComplete');
    await press(modal(page), 'Save');
    await answer(page, FAILED);
    await phone.tell('FirebaseMessaging', 'notificationActionPerformed', {
      notification: { data: { DeepLink: 'LEAD_LIST', DeepLinkParam: '{}' } },
    });
    await expect(leadCard(page, 'dana koh')).toBeVisible();
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await dealtWith(page);
    // Its loader would cover the list.
    expect(await control.log('LeadDetail')).toHaveLength(1);
    await page.goBack();
    await expect(task(page, 'Call about the loan').getByRole('checkbox')).toBeChecked();
  },
);

test('a linked call is no longer offered', { tag: '@phone' }, async ({ page }) => {
  await openLead(page, DANA);
  const calls = page.locator('app-call-logs article');
  await expect(calls).toHaveCount(3);
  await calls.first().getByRole('radio', { name: 'Create a new call task' }).check();
  await loseReply(page, 'AddTask');
  await press(calls.first(), 'Save');
  await answer(page, FAILED);
  await expect(calls).toHaveCount(2);
});

test('a deleted lead leaves the list', { tag: '@desktop' }, async ({ page }) => {
  await page.goto('/lead-management');
  await chooseAction(leadCard(page, 'nils berg'), 'Delete');
  await expect(alertOf(page)).toContainText('Nils Berg');
  await loseReply(page, 'DeleteLeads');
  await answer(page, 'Nils Berg', 'Delete');
  await answer(page, FAILED);
  await expect(leadCard(page, 'nils berg')).toBeHidden();
});

test.describe('an offered lead', () => {
  test.use({ user: BEN });
  const offer = (page: Page) => page.locator('app-nv-new-leads').getByRole('timer');
  test.beforeEach(({ page }) => page.goto('/lead-management'));

  test('is the user’s, though the first reply was lost', { tag: '@phone' }, async ({ page }) => {
    await loseReply(page, 'AcceptOfferedBuyer');
    await button(page, 'Accept').click();
    await expect(page.getByText(FAILED)).toBeVisible();
    await button(page, 'Accept').click();
    await expect(header(page)).toContainText('Iris Calder');
  });

  test('leaves the list once it has gone', { tag: '@phone' }, async ({ page, context }) => {
    const elsewhere = await context.newPage();
    await elsewhere.goto('/lead-management');
    await button(elsewhere, 'Reject').click();
    await expect(offer(elsewhere)).toBeHidden();
    await button(page, 'Accept').click();
    await expect(page.getByText('This lead has gone to a colleague.')).toBeVisible();
    await expect(offer(page)).toBeHidden();
  });
});
