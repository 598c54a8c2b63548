import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { chooseAction, leadCard, submitAction } from './lead-cards';
import { sentTo } from './organisation';
import { answer, barriers, button, NO_REPLY, replyLate } from './screen';
import { GRACE } from './session';

// The two modals of the lead list: the filter with its lists, and a change to leads that differ.

test.use({ user: GRACE });
test.beforeEach(({ page }) => page.goto('/lead-management'));

const header = (page: Page) => page.locator('app-lead-management ion-header');

test('campaigns follow the chosen projects', { tag: '@desktop' }, async ({ page, control }) => {
  const filter = page.locator('app-filter-leads');
  const row = (name: string) => filter.getByRole('button', { name });
  const list = page.locator('app-list-search');
  const tickOnly = async (...names: string[]) => {
    await list.getByRole('checkbox').click();
    for (const name of names) await list.getByRole('option', { name }).click();
    await list.getByRole('button', { name: 'Back' }).click();
    await expect(list).toBeHidden();
  };
  await expect(leadCard(page, 'dana koh')).toBeVisible();
  await button(page, /^Filter/).click();
  await row('Projects').click();
  await tickOnly('Harbour One', 'Quay Two');
  await row('Lead Campaign').click();
  await expect(list.getByRole('option')).toHaveText(['Launch', 'Spring']);
  await tickOnly('Launch');
  expect(await barriers(page, 'ion-modal')).toEqual([]);
  await filter.getByRole('button', { name: 'Filter', exact: true }).click();
  await expect
    .poll(async () => (await sentTo(control, 'LeadList')).at(-1))
    .toMatchObject({
      Filter: { Property: [expect.any(String), expect.any(String)], Campaign: [1] },
    });

  await button(page, /^Filter/).click();
  await expect(row('Projects')).toContainText('Harbour One, Quay Two');
  await row('Clear').click();
  await expect(row('Projects')).toContainText('All');
  await page.keyboard.press('Escape');
  await expect(button(page, 'Filters (2)')).toBeVisible();
});

test(
  'leads of different stages move only to a chosen one, and a deletion lists them',
  { tag: '@phone' },
  async ({ page, control }) => {
    const modal = page.locator('app-selected-lead');
    await chooseAction(header(page), 'Select several');
    for (const name of ['nils berg', 'omar aziz']) await leadCard(page, name).click();
    await chooseAction(header(page), 'Move');
    await submitAction(page, 'Move');
    await answer(page, 'required fields');
    await modal.getByRole('button', { name: 'Close' }).click();
    expect(await sentTo(control, 'UpdateStage')).toMatchObject([{ Confirm: false }]);

    await chooseAction(header(page), 'Delete');
    await modal.locator('summary', { hasText: '2 Leads' }).click();
    await expect(modal.getByRole('listitem')).toHaveText(['Nils Berg', 'Omar Aziz']);
    expect(await barriers(page, 'ion-modal')).toEqual([]);
    await submitAction(page, 'Delete');
    await expect(leadCard(page, 'omar aziz')).toBeHidden();
  },
);

test(
  'a change begins only with leads that could be read',
  { tag: '@desktop' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    const modal = page.locator('app-selected-lead');
    await control.next('LeadDetail', { fail: 500 });
    await chooseAction(leadCard(page, 'nils berg'), 'Move');
    await answer(page, 'There was an error');

    await chooseAction(header(page), 'Select several');
    for (const name of ['nils berg', 'omar aziz']) await leadCard(page, name).click();
    const Error = { Code: '1', Message: 'This lead no longer exists.' };
    await control.next('LeadDetail', { reply: { Code: '1', Error } });
    await chooseAction(header(page), 'Move');
    await expect(page.getByText(/(Nils Berg|Omar Aziz): This lead no longer exists/)).toBeVisible();
    await modal.getByRole('button', { name: 'Close' }).click();
    const [check] = await sentTo(control, 'UpdateStage');
    expect(check).toMatchObject({ lstStageUpdateRequest: [{}], Confirm: false });

    await leadCard(page, 'mia chua').click();
    await expect(page.locator('app-lead-header')).toBeVisible();
    await expect.poll(() => control.log('LeadDetail')).toHaveLength(4);
    await control.next('LeadDetail', { pending: true });
    await chooseAction(page.locator('app-lead-header'), 'Move');
    await expect.poll(() => control.log('LeadDetail')).toHaveLength(5);
    await page.goBack();
    await expect(leadCard(page, 'mia chua')).toBeVisible();
    await replyLate(page, control, 'LeadDetail');
    await expect(modal).toHaveCount(0);
    expect(await control.log('UpdateStage')).toHaveLength(1);
  },
);
