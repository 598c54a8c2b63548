import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { chooseAction, pick, submitAction } from './lead-cards';
import { lastSent, sentTo } from './organisation';
import { answer, barriers, button, emptyReply, NO_REPLY, replyLate } from './screen';
import { GRACE } from './session';

test.use({ user: GRACE });
test.beforeEach(({ page }) => page.goto('/lead-management/lead-search'));

const cards = (page: Page) => page.locator('app-lead-list-item');
const count = (page: Page) => page.getByText(/Showing \d+ Leads/);
const type = (page: Page, text: string) => page.getByRole('searchbox').fill(text);

test(
  'a failed page comes again, and an emptied search stays empty',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await type(page, '+6');
    await type(page, '+65');
    await expect(cards(page)).toHaveCount(10);
    expect(await barriers(page, 'app-lead-search')).toEqual([]);
    await control.next('SearchLeads', { fail: 500 });
    await cards(page).last().scrollIntoViewIfNeeded();
    await button(page, 'Reload').click();
    await expect(cards(page)).toHaveCount(20);
    const pages = (await sentTo(control, 'SearchLeads')).map(({ PageIndex }) => PageIndex);
    expect(pages).toEqual([1, 2, 2]);

    // The hits of the last search don't pass for those of one that failed.
    await control.next('SearchLeads', { fail: 500 });
    await type(page, 'omar');
    await expect(page.getByText('There was an error in processing')).toBeVisible();
    await expect(count(page)).toBeHidden();
    await expect(cards(page)).toHaveCount(0);

    await control.next('SearchLeads', { pending: true });
    await type(page, 'dana');
    await expect.poll(() => control.log('SearchLeads')).toHaveLength(5);
    await type(page, '');
    await replyLate(page, control, 'SearchLeads');
    await expect(count(page)).toHaveText('Showing 0 Leads');
    await expect(cards(page)).toHaveCount(0);
  },
);

test(
  'a found lead is lost for a reason, and a refused star goes back',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await type(page, 'nils berg');
    const star = cards(page).getByRole('button', { name: 'Favourite' });
    await control.next('AddTag', { reply: { Code: '1' } });
    await star.click();
    await expect(page.getByText('could not be marked as favourite')).toBeVisible();
    await expect(star).toHaveAttribute('aria-pressed', 'false');
    await emptyReply(page, 'AddTag');
    await star.click();
    await expect(page.getByText('Added to the favourites')).toBeVisible();
    await expect(star).toHaveAttribute('aria-pressed', 'true');

    // A field of the lead form: no reason.
    await control.next('LeadDetail', { reply: { Notes: 'Likes the view' } });
    await chooseAction(cards(page), 'Move');
    await pick(page, 'Pipeline stage', 'Lost');
    await submitAction(page, 'Move');
    await answer(page, 'required fields');
    await pick(page, 'Reason', 'Price');
    await button(page, 'Add remarks').click();
    await page.getByRole('textbox', { name: 'Remarks' }).fill('Bought next door');
    expect(await barriers(page, 'ion-modal')).toEqual([]);
    await submitAction(page, 'Move');

    await expect(cards(page).locator('app-stage-label')).toHaveText('lost');
    const BuyerId = idOf('lead', 2);
    expect(await sentTo(control, 'UpdateStage')).toMatchObject([
      { lstStageUpdateRequest: [{ BuyerId, StageId: 'S1' }], Confirm: false },
      {
        lstStageUpdateRequest: [{ BuyerId, StageId: 'S7', Remarks: 'R1' }],
        Confirm: true,
        Notes: 'Bought next door',
      },
    ]);
  },
);

test(
  'a hit follows the changes on its own page, and the search stays',
  { tag: '@phone' },
  async ({ page, control }) => {
    await control.next('LeadDetail', { times: 3, reply: { Notes: 'Likes the view' } });
    await type(page, 'nils berg');
    await cards(page).click();
    await chooseAction(page.locator('app-lead-header'), 'Move');
    await pick(page, 'Pipeline stage', 'Viewing');
    await submitAction(page, 'Move');
    await expect(page.locator('app-lead-header')).toContainText(/viewing/i);
    const move = await lastSent(control, 'UpdateStage');
    const row = { BuyerId: idOf('lead', 2), StageId: 'S3' }; // without the notes
    expect(move?.['lstStageUpdateRequest']).toEqual([row]);
    await page.goBack();
    await expect(cards(page).locator('app-stage-label')).toHaveText('viewing');
    expect(await control.log('SearchLeads')).toHaveLength(1);

    await chooseAction(cards(page), 'Move');
    await button(page, 'Close').click();
    expect(await lastSent(control, 'UpdateStage')).toMatchObject({
      lstStageUpdateRequest: [{ StageId: 'S3' }],
    });
  },
);

test("the service's objections name their leads", { tag: '@phone' }, async ({ page }) => {
  await type(page, 'rosa vega');
  await chooseAction(cards(page), 'Update status');
  await page.locator('app-selected-lead').getByText('Cold').click();
  await submitAction(page, 'Update status');
  await answer(page, /This lead is blocked.*Harbour One\s+Rosa Vega/s);

  await type(page, 'dana koh');
  await chooseAction(cards(page).filter({ hasText: 'Linden Court' }), 'Delete');
  await answer(page, 'A lead with a booking');
});
