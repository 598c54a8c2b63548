import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { box, group, press } from './forms';
import { joined } from './live';
import type { Organisation } from './organisation';
import {
  answer,
  barriers,
  button,
  leavePage,
  nextReply,
  NO_REPLY,
  replyLate,
  syncChangedProjects,
} from './screen';
import { BEN } from './session';
import { chooseFromMenu, openUnitList, unitCards } from './units';

test.use({ user: BEN });

const LIST = 'getunitinfolist';
const LINDEN_COURT = 4;

const scrollToEnd = (page: Page) =>
  page.locator('app-unit-list app-more-cards').evaluate((end) => end.scrollIntoView());
const lastRequest = async (control: Organisation) => (await control.log(LIST)).at(-1)?.body;

test(
  'loads page by page, asks for a failed page again, and keeps its depth in a live update',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    await Promise.all([joined(page), openUnitList(page, LINDEN_COURT)]);
    await expect(unitCards(page)).toHaveCount(40);

    expectedErrors.push(NO_REPLY);
    await control.next(LIST, { fail: 500 });
    await scrollToEnd(page);
    await answer(page, /units/);
    await control.next(LIST, { reply: { TotalCount: 40 } }); // those of this page alone
    await button(page, 'Reload').click();
    await expect(unitCards(page)).toHaveCount(80);
    await scrollToEnd(page);
    await expect(unitCards(page)).toHaveCount(100);
    await expect(page.locator('app-unit-list h2')).toHaveText([/\(60\)/, /\(40\)/]);

    const card = unitCards(page).nth(80);
    await card.scrollIntoViewIfNeeded();
    const element = await card.elementHandle();
    await Promise.all([
      nextReply(page, LIST),
      control.socket({ room: idOf('project', LINDEN_COURT) }),
    ]);
    expect(await lastRequest(control)).toMatchObject({ Filter: { PageSize: 120, PageIndex: 1 } });
    expect(await element?.evaluate((same) => same.isConnected)).toBe(true);
    await expect(card).toBeInViewport();
  },
);

test(
  'returns to a unit far down the list after its booking',
  { tag: '@phone' },
  async ({ page }) => {
    await openUnitList(page, 1);
    for (const count of [40, 80]) {
      await expect(unitCards(page)).toHaveCount(count);
      await scrollToEnd(page);
    }
    const card = unitCards(page).filter({ hasText: '#05-01' });
    await card.getByRole('button', { name: '#05-01' }).press('Enter');
    await button(page, 'Sell / Reserve').click();
    const form = page.locator('app-booking-detail');
    await box(group(form, 'Buyer'), 'Name').fill('Ida Moss');
    await box(group(form, 'Buyer'), 'Mobile').fill('81234567');
    await press(form, 'Reserve');
    await expect(form).toBeHidden();
    await leavePage(page);
    await expect(card).toContainText('Reserved');
    await expect(card).toBeInViewport();
  },
);

test(
  'sorts, and drops a live reply that a new order has overtaken',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await Promise.all([joined(page), openUnitList(page, 1)]);
    expect(await barriers(page, 'app-unit-list')).toEqual([]);
    await control.next(LIST, { pending: true });
    await control.socket({ room: idOf('project', 1) });
    await expect.poll(async () => (await control.log(LIST)).length).toBe(2);
    await button(page, /Sort by/).click();
    await page.getByRole('radio', { name: 'Price' }).click();
    await expect(unitCards(page).first()).toContainText('#01-01');
    expect(await lastRequest(control)).toMatchObject({ Sort: { Field: '2', Order: 1 } });

    await control.next(LIST, { pending: true });
    await replyLate(page, control, LIST);
    await expect(unitCards(page).first()).toContainText('#01-01');
  },
);

test(
  'starts with the filter that it was opened with, and clears it',
  { tag: '@phone' },
  async ({ page, control }) => {
    await control.next(LIST, { reply: { Code: '2' } });
    await Promise.all([joined(page), page.goto(`/project-detail/${idOf('project', 1)}`)]);
    await button(page, 'Units available').first().click();
    await expect(page.getByText('No units match your filters')).toBeVisible();
    expect(await control.log(LIST)).toMatchObject([
      { body: { Filter: { UnitType: ['Studio'], Status: ['441850000'], PageIndex: 1 } } },
    ]);
    await button(page, /Clear all filters/i).click();
    await expect(unitCards(page)).toHaveCount(40);
    expect((await lastRequest(control))?.['Filter']).toEqual({
      PageSize: 40,
      PageIndex: 1,
      UnitName: '',
    });
  },
);

test(
  'lists all units when the filters fail to load, but not when it was opened for free ones',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    const failure = page
      .locator('app-unit-list')
      .getByText('The unit filters could not be loaded.');
    // The project page asks for them, too.
    const failTwice = () => control.next('getunitfiltersetting', { fail: 500, times: 2 });
    await failTwice();
    await openUnitList(page, 1);
    await expect(failure).toBeVisible();
    await button(page, 'Reload').click();
    await expect(button(page, /Filter by/)).toBeVisible();
    await expect(failure).toBeHidden();

    await failTwice();
    await control.clearLog();
    await page.goto(`/project-detail/${idOf('project', LINDEN_COURT)}`);
    await button(page, 'Units available').first().click();
    await expect(failure).toBeVisible();
    expect(await control.log(LIST)).toEqual([]);
    await button(page, 'Reload').click();
    await expect(unitCards(page).first()).toContainText('Available');
    expect(await lastRequest(control)).toMatchObject({ Filter: { Status: ['441850000'] } });
  },
);

test(
  'offers the filters of now when a sync has brought the project anew',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto('/project-list');
    await expect(page.getByRole('article').first()).toBeVisible();
    await syncChangedProjects(page);
    await control.next('SyncSettings', { pending: true });
    const filters = nextReply(page, 'getunitfiltersetting');
    await page.goto(`/project-detail/${idOf('project', 1)}`);
    await filters;
    await Promise.all([nextReply(page, 'SyncPropertySettings'), control.release('SyncSettings')]);

    const ListFilters = [
      { Key: 'UnitTag', Title: 'Launch', Type: 1, Values: [{ Id: 1, Value: 'May' }] },
    ];
    await control.next('getunitfiltersetting', { reply: { FilterSettings: { ListFilters } } });
    await page.locator('app-quick-links').getByRole('button', { name: 'Units' }).click();
    await button(page, /Filter by/).click();
    await expect(page.locator('app-esales-filter')).toContainText('May');
  },
);

test('finds a unit, releases it on its card, and opens it', async ({ page, control }) => {
  await openUnitList(page, 1);
  await button(page, 'Search units').click();
  const field = page.getByRole('searchbox');
  await field.fill('07-01');
  await expect(page.getByRole('status').filter({ hasText: 'Showing' })).toHaveText(
    /Showing 3 units/,
  );
  expect(await lastRequest(control)).toMatchObject({ Filter: { PageSize: 10, PageIndex: 0 } });

  const card = unitCards(page).first();
  await control.next('unitstatusupdate', { reply: { Code: '1', Message: 'Not before Monday.' } });
  await chooseFromMenu(card, 'Release unit');
  await answer(page, 'Release unit #07-01?');
  await answer(page, 'Not before Monday.');
  await expect(card).toContainText('Not released');
  await unitCards(page).first().click();
  await expect(page.locator('app-unit-details ion-title')).toHaveText('#07-01');

  await leavePage(page);
  await field.fill('08-01');
  await expect(card).toContainText('#08-01');
  await chooseFromMenu(card, 'Set as not released');
  await expect(card).toContainText('Not released');
  await field.fill('08');
  await expect(unitCards(page)).toHaveCount(0);
});
