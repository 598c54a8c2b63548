import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { CLOSED_PROJECT } from '../demo/records/reports';
import { expect, test } from './fixture';
import { chooseIn } from './forms';
import { sentTo } from './organisation';
import { answer, barriers, button, loseReply, NO_REPLY } from './screen';
import { ANN } from './session';

test.use({ user: ANN });

const report = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name });
const nameBox = (page: Page) => page.getByRole('textbox', { name: 'Report name' });
const field = (page: Page, label: string) => page.locator('app-select-field', { hasText: label });
const edit = (page: Page, name: string) =>
  report(page, name).getByRole('button', { name: 'Edit' }).click();

async function choose(page: Page, label: string, name: string): Promise<void> {
  await chooseIn(field(page, label), name);
}

test('a report is created, changed, sent and deleted', async ({ page, control }) => {
  await page.goto('/schedule-reports');
  await button(page, 'Schedule report').click();
  await expect(field(page, 'Projects')).toContainText('Harbour One');
  await button(page, 'Schedule report').click();
  await answer(page, 'Name missing');
  await nameBox(page).fill('Fridays');
  await choose(page, 'Report type', 'Leads');
  await choose(page, 'Data scope', 'Team data');
  await choose(page, 'Report type', 'Sales');
  await page.locator('ion-segment-button', { hasText: 'Weekly' }).click();
  await choose(page, 'Preferred day', 'Friday');
  expect(await barriers(page)).toEqual([]);
  await button(page, 'Send now').click();
  await answer(page, `on its way to ${ANN}.`);
  await button(page, 'Schedule report').dblclick();
  await expect(report(page, 'Fridays')).toContainText('Fri,');
  expect(await sentTo(control, 'schedulereportsave')).toMatchObject([
    { ReportName: null, ReportPreferredSlot: -1, ReportReportingPeriod: '1' },
    { ReportName: 'Fridays', ReportPreferredSlot: 6, Frequency: 1, Data: 1 },
  ]);

  await report(page, 'Fridays').getByRole('button', { name: 'E-mail report' }).click();
  await answer(page, 'on its way');
  await edit(page, 'Fridays');
  await expect(nameBox(page)).toHaveValue('Fridays');
  await page.locator('ion-segment-button', { hasText: 'No' }).click();
  const refusal = { Code: '1', Result: null, Message: 'Not now.' };
  await control.next('schedulereportsave', { reply: refusal });
  await button(page, 'Update report').click();
  await answer(page, 'Not now.');
  await button(page, 'Update report').click();
  await expect(report(page, 'Fridays')).toContainText('Inactive');

  await edit(page, 'Fridays');
  await button(page, 'Delete report').click();
  await answer(page, 'no longer be sent', 'Delete');
  await expect(report(page, 'Daily sales')).toBeVisible();
  await expect(report(page, 'Fridays')).toBeHidden();
});

test('the form shows where the keyboard is', { tag: '@desktop' }, async ({ page }) => {
  await page.goto('/schedule-reports');
  await button(page, 'Schedule report').click();
  await expect(field(page, 'Projects')).toContainText('Harbour One');
  await nameBox(page).press('Tab');
  await expect(field(page, 'Report type').locator('ion-select')).toHaveCSS('--border-width', '2px');
  await page.getByRole('tab', { name: 'Daily' }).press('Tab');
  const weekly = page.locator('ion-segment-button', { hasText: 'Weekly' });
  await expect(weekly).toHaveCSS('outline-style', 'solid');
});

test(
  'a report whose reply was lost is created again only if the user says so',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto('/schedule-reports');
    await button(page, 'Schedule report').click();
    await nameBox(page).fill('Fridays');
    await loseReply(page, 'schedulereportsave');
    await button(page, 'Schedule report').click();
    await answer(page, 'The report could not be saved.');
    await button(page, 'Schedule report').click();
    await answer(page, 'it may have worked', 'Cancel');
    expect(await control.log('schedulereportsave')).toHaveLength(1);
  },
);

test(
  'an update never overwrites what the form does not show',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto('/schedule-reports');
    await control.next('getscheduledreport', { fail: 500 });
    await edit(page, 'Team leads');
    await expect(button(page, 'Reload')).toBeVisible();
    await button(page, 'Update report').click();
    await button(page, 'Reload').click();
    await expect(nameBox(page)).toHaveValue('Team leads of the week');

    await nameBox(page).fill('Renamed');
    await control.next('schedulereportsave', { reply: { Error: { Message: 'Try later' } } });
    await button(page, 'Update report').click();
    await answer(page, 'Try later');
    expect(await sentTo(control, 'schedulereportsave')).toMatchObject([
      {
        ReportName: 'Renamed',
        Data: 2,
        ReportPrjId: expect.stringContaining(`${CLOSED_PROJECT},`),
      },
    ]);
  },
);

test(
  'a report keeps its projects when another is ticked',
  { tag: '@phone' },
  async ({ page, control }) => {
    const projects = field(page, 'Projects');
    const tick = async (name: string) => {
      await projects.click();
      await page.locator('ion-popover').getByRole('checkbox', { name }).click();
      await page.keyboard.press('Escape');
      await expect(page.locator('ion-popover')).toBeHidden();
    };
    await page.goto('/schedule-reports');
    await edit(page, 'Team leads');
    await tick('Mapped Mews');
    await button(page, 'Update report').click();
    await edit(page, 'Team leads');
    await expect(projects).toContainText('Harbour One, Quay Two, Mapped Mews');
    await tick('Quay Two');
    await button(page, 'Update report').click();
    await expect(report(page, 'Team leads')).toBeVisible();
    const [HARBOUR_ONE, QUAY_TWO, MAPPED_MEWS] = [1, 2, 14].map((n) => idOf('project', n));
    expect(
      (await sentTo(control, 'schedulereportsave')).map(({ ReportPrjId }) => ReportPrjId),
    ).toEqual([
      [HARBOUR_ONE, QUAY_TWO, MAPPED_MEWS, CLOSED_PROJECT].join(),
      [HARBOUR_ONE, MAPPED_MEWS, CLOSED_PROJECT].join(),
    ]);
  },
);
