import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { press } from './forms';
import { lastSent } from './organisation';
import { answer, barriers, button, isWide, nextReply, NO_REPLY, replyLate } from './screen';
import { BEN, GRACE } from './session';
import { swipe } from './touch';

const HARBOUR_ONE = idOf('project', 1);
const INVENTORY = 'GetInventoryStatusForProperty';
const PROJECT = 'SyncPropertySettings';

const home = (page: Page) => page.locator('app-home');
const allProjects = (page: Page) => page.locator('app-sales-allprojects');
const oneProject = (page: Page) => page.locator('app-sales-project');
const inventory = (page: Page) => page.locator('app-inventory-status');
const inventoryDetail = (page: Page) => page.locator('app-inventory-status-detail');
const rows = (within: Locator) => within.locator('app-nv-team-progress li');
const cards = (within: Locator) => within.locator('app-nv-inventory-card:visible');

/** Changes to the one period in which the demo has sales on any day of the year. */
async function chooseLifetime(within: Locator): Promise<void> {
  await within.locator('app-nv-period button').click();
  await press(within.page().locator('ion-action-sheet'), /Lifetime/);
  await expect(within.page().locator('ion-action-sheet')).toHaveCount(0);
  await expect(within.locator('app-nv-period')).toContainText('Lifetime');
}

async function chooseProject(within: Locator, name: string): Promise<void> {
  const choices = within.page().locator('ion-modal, ion-action-sheet');
  await within.locator('app-nv-header-dropdown button').click();
  await choices.getByText(name).click();
  await expect(choices).toHaveCount(0);
}

/** How many units the unit list has in all its groups. */
async function listedUnits(page: Page): Promise<number> {
  const titles = await page.locator('app-unit-list section > h2').allTextContents();
  return titles.reduce((sum, title) => sum + Number(/\((\d+)\)$/.exec(title)?.[1]), 0);
}

async function crossLayouts(page: Page): Promise<void> {
  await page.setViewportSize({ width: isWide(page) ? 958 : 959, height: 800 });
}

for (const user of [BEN, GRACE])
  test.describe(user, () => {
    test.use({ user });

    test('the dashboard’s inventory and sales lead to the same figures in full', async ({
      page,
    }) => {
      await page.goto('/home');
      await expect(cards(home(page))).toHaveCount(3);
      const mostAvailable = await cards(home(page)).allTextContents();
      await press(home(page), 'View all projects');
      await expect(cards(inventory(page))).toHaveCount(8);
      await expect(cards(inventory(page))).toContainText(mostAvailable);
      await page.goBack();
      await cards(home(page)).filter({ hasText: 'Harbour One' }).click();
      await expect(inventoryDetail(page).locator('app-nv-header-dropdown')).toHaveText(
        'Harbour One',
      );
      await page.goBack();

      await press(home(page).locator('app-nv-tab-buttons'), 'Sales');
      await chooseLifetime(home(page));
      const best = rows(home(page)).filter({ hasText: 'Harbour One' });
      const value = await best.locator('b').innerText();

      // Ben has sold in too few projects for the link to all of them.
      if (user === GRACE) {
        const title = await home(page).locator('app-project-ranking h2').innerText();
        const shown = await rows(home(page)).allTextContents();
        await press(home(page), 'View all projects');
        await expect(rows(allProjects(page))).toHaveCount(Number(/\d+/.exec(title)?.[0]));
        await expect(rows(allProjects(page))).toContainText(shown);
        expect(await barriers(page, 'app-sales-allprojects')).toEqual([]);
        await page.goBack();
      }

      await best.click();
      await expect(oneProject(page).locator('app-nv-summary strong').first()).toHaveText(value);
      await expect(oneProject(page).locator('app-nv-header-dropdown')).toHaveText('Harbour One');
      await expect(oneProject(page).locator('app-trend')).toHaveCount(0);
      await expect(oneProject(page).getByText('Internal Agents')).toBeVisible();
      await expect(oneProject(page).locator('app-nv-rank')).toHaveText(
        user === BEN ? [/\d(st|nd|rd|th)\s+of \d+ agents/] : [],
      );
      // His page has all that hers has, and the rank.
      if (user === BEN) expect(await barriers(page, 'app-sales-project')).toEqual([]);

      // The units of a whole ranking are those of the summary.
      const sold = await oneProject(page).locator('app-nv-summary strong').nth(1).innerText();
      const ranking = page.locator('app-sales-project-detail');
      await press(oneProject(page), 'Sales volume');
      for (const name of user === GRACE
        ? ['By block', 'By agents and agencies']
        : ['By unit type']) {
        await press(oneProject(page).getByRole('region', { name }), 'View all');
        await expect(ranking.getByRole('button', { pressed: true })).toHaveText('Sales volume');
        const counts = await rows(ranking).locator('b').allTextContents();
        expect(counts.reduce((sum, text) => sum + parseInt(text), 0)).toBe(Number(sold));
        await expect(ranking.getByRole('heading', { level: 2 })).toHaveText(
          `${name} (${counts.length})`,
        );
        await page.goBack();
      }
    });
  });

test.describe('the head of sales', () => {
  test.use({ user: GRACE });

  test('the figures of a project stand side by side', { tag: '@desktop' }, async ({ page }) => {
    await page.setViewportSize({ width: 1440, height: 900 });
    await page.goto('/sales-allprojects');
    await chooseLifetime(allProjects(page));
    await press(allProjects(page), /Harbour One/);
    const figures = oneProject(page).locator('app-nv-summary strong');
    await expect(figures).toHaveCount(4);
    const tops = await figures.evaluateAll((all) =>
      all.map((one) => one.getBoundingClientRect().y),
    );
    expect(new Set(tops).size).toBe(1);
  });

  test(
    'an agent filter and the measure are kept across pages, projects and layouts',
    { tag: '@phone' },
    async ({ page, control }) => {
      await page.goto('/sales-allprojects');
      await chooseLifetime(allProjects(page));
      await press(allProjects(page), /^Filters/);
      await press(page.locator('app-esales-filter'), /^Sales representative/);
      await page.locator('ion-modal').getByRole('checkbox').click();
      await page.getByRole('option', { name: 'Ben Tan' }).click();
      await press(page.locator('ion-modal'), 'Back');
      await press(page.locator('app-esales-filter'), 'Filter');
      await expect.poll(() => control.log('GetTopProjectUnitSold')).toHaveLength(3);
      await press(allProjects(page), /Harbour One/);
      await expect(oneProject(page).locator('app-nv-rank')).toContainText('Ben Tan');
      // The whole ranking shows no filter, so it has none.
      await press(oneProject(page).getByRole('region', { name: 'By unit type' }), 'View all');
      await expect(rows(page.locator('app-sales-project-detail')).first()).toBeVisible();
      expect(await lastSent(control, 'GetTopProjectUnitType')).toMatchObject({
        Filter: expect.not.objectContaining({ Agent: expect.anything() }),
      });
      await page.goBack();

      // Only what is measured reloads, the reader keeps the place, and the toggle comes back as it was hidden.
      const agents = rows(oneProject(page).getByRole('region', { name: /^By agents/ }));
      await agents.scrollIntoViewIfNeeded();
      await control.clearLog();
      await press(oneProject(page), 'Sales volume');
      await expect(agents).toContainText('unit');
      await expect(agents).toBeInViewport();
      await swipe(page, { x: 200, y: 200 }, { y: 400 });
      expect(await control.log('GetSaleSummary')).toEqual([]);
      expect(await control.log('GetAgentLeaderboard')).toEqual([]);
      await control.next('GetSaleSummary', { reply: { HideSaleValue: true } });
      await chooseProject(oneProject(page), 'Quay Two');
      await expect(oneProject(page).locator('app-sales-toggle')).toHaveCount(0);
      await chooseProject(oneProject(page), 'Linden Court');
      await expect(button(page, 'Sales volume')).toHaveAttribute('aria-pressed', 'true');
      await expect(oneProject(page).locator('[aria-busy=true]')).toHaveCount(0);
      expect(await lastSent(control, 'GetAgentLeaderboard')).toMatchObject({
        Filter: { Property: [idOf('project', 4)], Agent: [expect.any(String)], Period: 99 },
        GroupId: '2',
      });

      await control.clearLog();
      await crossLayouts(page);
      await expect(button(page, 'Filters (1)')).toBeVisible();
      await expect(oneProject(page).locator('app-nv-header-dropdown')).toHaveText('Linden Court');
      await expect(oneProject(page).locator('[aria-busy=true]')).toHaveCount(0);
      expect(await control.log('GetSaleSummary')).toEqual([]);
    },
  );

  test(
    'the sales pages recover from failed and empty replies',
    { tag: '@desktop' },
    async ({ page, control, expectedErrors }) => {
      expectedErrors.push(NO_REPLY);
      await control.next('AgentList', { reply: { AgentLists: null }, times: 2 });
      await control.next('GetTopProjectUnitSold', { fail: 500 });
      await control.next('GetTopProjectUnitSold', { reply: { ProjectPerformances: null } });
      await page.goto('/sales-allprojects');
      await press(allProjects(page), 'Reload');
      await expect(allProjects(page)).toContainText('Your team have no sales recorded yet');
      await chooseLifetime(allProjects(page));

      await control.next('GetSaleRevenue', { reply: { Code: '1' } });
      await expect(rows(allProjects(page)).first()).toBeVisible();
      await control.next('GetTopProjectUnitType', { reply: { Code: '1' } });
      await control.next('GetTopAgentSales', { fail: 500 });
      await press(allProjects(page), /Harbour One/);
      await press(oneProject(page).locator('app-sales-chart'), 'Reload');
      const agents = oneProject(page).getByRole('region', { name: /^By agents/ });
      await control.next('GetTopAgentSales', { pending: true });
      await press(agents, 'Reload');
      await expect(agents.locator('[aria-busy=true]')).toBeVisible();
      await control.release('GetTopAgentSales');
      await expect(oneProject(page).locator('canvas')).toBeVisible();
      await expect(oneProject(page).locator('app-nv-team-progress h2')).toHaveText([
        'By block',
        'By agents and agencies',
      ]);

      // A ranking keeps its rows when the other measure has none.
      await press(agents, 'View all');
      const ranking = page.locator('app-sales-project-detail');
      await expect(ranking.locator('h3')).toHaveText(['Internal Agents', 'External Agencies']);
      await control.next('GetTopAgentSales', { reply: { Code: '2' } });
      await Promise.all([nextReply(page, 'GetTopAgentSales'), press(ranking, 'Sales volume')]);
      await expect(rows(ranking).first()).toContainText('$');

      // After a reload the history still has these pages, but not what they were opened with.
      await page.reload();
      await expect(home(page)).toBeVisible();
      await page.goBack();
      await expect(page).toHaveURL('/home');
    },
  );

  test('the inventory is that of the project in the picker', async ({ page, control }) => {
    const detail = inventoryDetail(page);
    const picker = detail.locator('app-nv-header-dropdown');
    const legend = detail.locator('app-legend-panel');
    // This project isn't on the picker's list.
    await control.next(INVENTORY, { reply: { ListInventoryStatusByBlockCharts: null } });
    await page.goto(`/inventory-status-detail/${idOf('project', 11)}`);
    await expect(picker).toHaveText('Bare Lane');
    await press(detail, 'By block');
    await expect(detail.getByRole('button', { name: 'Reload' })).toHaveCount(1);

    await control.next(INVENTORY, { pending: true });
    await chooseProject(detail, 'Quay Two');
    await expect(legend).toBeHidden();
    await chooseProject(detail, 'Linden Court');
    const blocks = cards(detail.getByRole('group', { name: 'By block' }));
    await expect(blocks).toHaveText([/60 units/, /40 units/]);
    await replyLate(page, control, INVENTORY);

    if (isWide(page)) await press(legend, 'Unit status');
    else await swipe(page, legend.getByRole('heading'), { y: -200 });
    await expect(legend.getByText('Available', { exact: true })).toBeInViewport();
    expect(await barriers(page, 'app-inventory-status-detail')).toEqual([]);

    await crossLayouts(page);
    await expect(picker).toHaveText('Linden Court');
    await expect(blocks).toHaveText([/60 units/, /40 units/]);
  });

  test(
    'a card leads to as many units as it counts, but not without its project, nor once its page has closed',
    { tag: '@phone' },
    async ({ page, control }) => {
      await page.goto('/home');
      await expect(cards(home(page))).toHaveCount(3);
      await press(home(page), 'View all projects');
      const harbourOne = cards(inventory(page)).filter({ hasText: 'Harbour One' });
      const mostAvailable = await cards(inventory(page)).first().textContent();
      await press(inventory(page), /^Sort by/i);
      await page.getByRole('radio', { name: 'Least available' }).click();
      await expect(cards(inventory(page)).last()).toHaveText(mostAvailable ?? '');
      await expect(page.locator('ion-action-sheet')).toHaveCount(0);
      expect(await barriers(page, 'app-inventory-status')).toEqual([]);

      await harbourOne.click();
      await expect(page).toHaveURL(`/inventory-status-detail/${HARBOUR_ONE}`);
      await control.next(PROJECT, { reply: { Property: null } });
      await cards(inventoryDetail(page)).first().click();
      await answer(page, 'The project was not found.');

      await control.next(PROJECT, { pending: true });
      await cards(inventoryDetail(page)).first().click();
      await expect.poll(() => control.log(PROJECT)).toHaveLength(2);
      await page.goBack();
      await expect(inventoryDetail(page)).toHaveCount(0);
      await replyLate(page, control, PROJECT);
      await expect(page).toHaveURL('/inventory-status');

      await harbourOne.click();
      for (const name of ['By unit type', 'By block']) {
        const card = cards(inventoryDetail(page).getByRole('group', { name })).last();
        const count = parseInt(await card.locator('.subtitle').innerText());
        await card.click();
        await expect.poll(() => listedUnits(page), name).toBe(count);
        await page.goBack();
      }
    },
  );
});
