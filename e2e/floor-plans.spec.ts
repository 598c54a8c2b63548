import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { HARBOUR_ONE, openHarbourOne } from './media';
import { sentTo } from './organisation';
import { answer, barriers, button, isWide, leavePage, NO_REPLY } from './screen';
import { BEN } from './session';
import { unitCards } from './units';

test.use({ user: BEN });

const cards = (page: Page) => page.locator('app-floor-plan-page app-floor-plan');
const box = (page: Page, name: string) =>
  cards(page).filter({ hasText: name }).locator('ion-checkbox');

test('two floor plans are compared', async ({ page }) => {
  await page.goto(`/project/${HARBOUR_ONE}/floor-plan`);
  await expect(cards(page)).toHaveCount(isWide(page) ? 20 : 10);
  await box(page, 'B1').click();
  const compare = page.locator('app-compare-tray').getByRole('button', { name: 'Compare' });
  await expect(compare).toBeDisabled();
  await box(page, 'A1').click();
  await expect(box(page, 'A2')).toHaveJSProperty('disabled', true);
  expect(await barriers(page, 'app-floor-plan-page')).toEqual([]);
  await compare.click();

  const comparison = page.locator('app-floor-plan-compare');
  await expect(comparison.getByRole('heading', { name: /sqm/ })).toHaveText([/B1/, /A1/]);
  await comparison
    .getByRole('button', { name: /units available/ })
    .first()
    .click();
  await expect(page).toHaveURL('/unit-list');
  await leavePage(page);
  await comparison.getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('app-compare-tray')).toBeHidden();
  await expect(box(page, 'A1')).toHaveJSProperty('checked', false);

  await expect(async () => {
    await page.locator('app-floor-plan-page h2').last().scrollIntoViewIfNeeded();
    await page.locator('app-floor-plan-page app-more-cards').scrollIntoViewIfNeeded();
    expect(await cards(page).count()).toBe(30);
  }).toPass();
});

test(
  'a unit type leads to its plans, and a failure keeps them',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    const summary = {
      UnitType: 'One room',
      UnitTypeValue: '1 Bedroom',
      AllUnits: 55,
      Floorplans: 4,
    };
    await control.next('unitsummary', { times: 2, reply: { UnitSummaryList: [summary] } });
    await openHarbourOne(page);
    await control.next('getfloorplans', { reply: { Code: '2', Message: 'None of these.' } });
    const type = page.getByRole('article').filter({ hasText: 'One room' });
    await expect(type).toContainText('0/55');
    await type.getByRole('button', { name: /floor plan/i }).click();
    await expect(page.getByText('None of these.')).toBeVisible();
    await button(page, 'Clear all filters').click();
    await expect(cards(page)).toHaveCount(10);
    const asked = await sentTo(control, 'getfloorplans');
    expect(asked.map((body) => body['Filter'])).toEqual([{ UnitType: ['1 Bedroom'] }, undefined]);
    expect(asked[0]).toMatchObject({ Sort: { Name: 'Name' } });

    expectedErrors.push(NO_REPLY);
    await control.next('getfloorplans', { fail: 500 });
    await button(page, /Sort by/).click();
    await page.getByRole('radio', { name: 'Most available' }).click();
    await answer(page, 'The floor plans could not be loaded.');
    await expect(cards(page)).toHaveCount(10);
  },
);

test('a hold shows on the plan that led to its unit', { tag: '@phone' }, async ({ page }) => {
  await page.goto(`/project/${HARBOUR_ONE}/floor-plan`);
  const plan = cards(page).first();
  const units = plan.getByRole('button', { name: /units available/ });
  // Not `innerText`, which is empty until the card is drawn.
  const before = (await units.textContent()) ?? '';
  await units.click();
  await unitCards(page).first().click();
  await button(page, 'Hold unit').click();
  await expect(page.getByText('This unit is on hold by you.')).toBeVisible();
  await leavePage(page);
  await leavePage(page);
  await expect(plan).not.toContainText(before);
});

test('a project that hides its floor plans shows none', { tag: '@desktop' }, async ({ page }) => {
  await page.goto(`/project/${HARBOUR_ONE.replace(/01$/, '0f')}/floor-plan`);
  await expect(page).toHaveURL('/project-list');
});
