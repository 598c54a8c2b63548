import type { Locator, Page } from '@playwright/test';
import { figureOf, listedLeads } from './counted-leads';
import { expect, test } from './fixture';
import { press } from './forms';
import { chooseAction, leadCards, pick, submitAction } from './lead-cards';
import { sentTo } from './organisation';
import { button, leavePage, nextReply, NO_REPLY } from './screen';
import { BEN, GRACE } from './session';
import { unitCards } from './units';

const DAY = 86_400_000;

const home = (page: Page) => page.locator('app-home');
const section = (page: Page, name: string | RegExp) => home(page).getByRole('group', { name });
const row = (within: Locator, name: RegExp) => within.getByRole('button', { name });

/** Moves the first listed lead on, and goes back. */
async function moveOneOn(page: Page): Promise<void> {
  await chooseAction(leadCards(page).first(), 'Move');
  await pick(page, 'Pipeline stage', 'Viewing');
  await submitAction(page, 'Move');
  await expect(page.locator('app-selected-lead')).toHaveCount(0);
  await page.goBack();
  await expect(page.locator('app-lead-management')).toHaveCount(0);
}

test.describe('a sales representative', () => {
  // A zone in which each day has 24 hours.
  test.use({ user: BEN, timezoneId: 'Asia/Singapore' });

  test(
    'a count follows the user’s own work, and stays on screen until the new one has loaded',
    { tag: '@phone' },
    async ({ page, control, expectedErrors }) => {
      expectedErrors.push(NO_REPLY);
      await page.clock.install();
      await page.goto('/home');
      await expect(home(page).locator('app-nv-inventory-card')).toHaveCount(3);
      const newLeads = row(section(page, 'Active leads pipeline'), /New$/);
      const count = await figureOf(newLeads);
      await newLeads.click();
      await expect(leadCards(page)).toHaveCount(count);
      await control.clearLog();
      await control.next('ActiveLeadsPipeline', { fail: 500 });
      await Promise.all([nextReply(page, 'ActiveLeadsPipeline'), moveOneOn(page)]);

      expect(await control.log('ActiveLeadsPipeline')).toHaveLength(1);
      await expect(newLeads).toContainText(String(count));
      await expect(home(page).locator('[aria-busy=true]')).toHaveCount(0);
      expect(await control.log('GetInventoryStatus')).toEqual([]);
      await page.clock.fastForward(31_000);
      await expect.poll(() => figureOf(newLeads)).toBe(count - 1);
      await newLeads.click();
      await expect.poll(() => listedLeads(page)).toBe(count - 1);
    },
  );

  test('a hold shows on the pages that led to its unit', { tag: '@phone' }, async ({ page }) => {
    const cards = (owner: string) => page.locator(owner).locator('app-nv-inventory-card');
    const passed: [owner: string, shares: string[]][] = [];
    const goOn = async (owner: string, link: Locator) => {
      await expect(link).toBeVisible();
      passed.push([owner, await cards(owner).allInnerTexts()]);
      await link.click();
    };
    const harbourOne = { hasText: 'Harbour One' };
    await page.goto('/home');
    await expect(cards('app-home')).toHaveCount(3);
    await goOn('app-home', button(page, 'View all projects'));
    await goOn('app-inventory-status', cards('app-inventory-status').filter(harbourOne));
    await goOn('app-inventory-status-detail', cards('app-inventory-status-detail').first());
    await unitCards(page).filter({ hasText: 'Available' }).first().click();
    await button(page, 'Hold unit').click();
    await expect(page.getByText('This unit is on hold by you.')).toBeVisible();
    await leavePage(page);
    for (const [owner, shares] of passed.reverse()) {
      await leavePage(page);
      await expect.poll(() => cards(owner).allInnerTexts()).not.toEqual(shares);
    }
  });

  test(
    'a new day replaces the last one, but not a chosen one',
    { tag: '@phone' },
    async ({ page, control }) => {
      const now = Date.now();
      await page.clock.install({ time: now - DAY });
      await page.goto('/home');
      const day = home(page).locator('app-nv-calendar-button');
      const stepTo = async (name: string) => {
        const before = await day.innerText();
        await press(day, name);
        await expect(day).not.toHaveText(before);
      };
      await expect(section(page, /^Tasks on this day/)).toBeVisible();
      const yesterday = await day.innerText();
      await stepTo('Next day');
      const today = await day.innerText();
      await stepTo('Previous day');
      await expect(day).toHaveText(yesterday);

      await page.clock.setSystemTime(now);
      await page.clock.runFor(60_000);
      await expect(day).toHaveText(today);
      await expect(section(page, /^Today’s tasks/)).toBeVisible();

      await stepTo('Next day');
      await stepTo('Next day');
      const chosen = await day.innerText();
      await expect(home(page).locator('[aria-busy=true]')).toHaveCount(0);
      await control.clearLog();
      await page.clock.setSystemTime(now + DAY);
      await page.clock.runFor(60_000);
      await expect.poll(() => sentTo(control, 'TaskList')).toHaveLength(2);
      await expect(day).toHaveText(chosen);
    },
  );
});

test.describe('the head of all agents', () => {
  test.use({ user: GRACE });

  test(
    'the agents’ pipelines follow a moved lead, and the reader keeps the place',
    { tag: '@phone' },
    async ({ page }) => {
      await page.goto('/home');
      const pipeline = section(page, 'Active leads pipeline');
      await expect(home(page).locator('app-nv-inventory-card')).toHaveCount(3);
      await row(pipeline, /^View (all|the whole)/).click();
      const agents = page.locator('app-pipeline app-nv-lead-pipeline:not(.unassigned)');
      await page.locator('app-pipeline app-more-cards').scrollIntoViewIfNeeded();
      await expect(agents).toHaveCount(20);
      const name = await agents.nth(14).locator('h3, h2').first().innerText();
      const card = agents.filter({ hasText: name });
      const newLeads = card.locator('li button:enabled').first();
      const count = await figureOf(newLeads);
      await newLeads.click();
      await moveOneOn(page);
      await expect.poll(() => figureOf(newLeads)).toBe(count - 1);
      await expect(agents).toHaveCount(20);
      await expect(card).toBeInViewport();
    },
  );

  test(
    'lost leads and sources are those of the chosen agents',
    { tag: '@desktop' },
    async ({ page }) => {
      await page.goto('/home');
      await expect(home(page).locator('app-nv-inventory-card')).toHaveCount(3);
      const filter = page.locator('app-filter-leads');
      const list = page.locator('app-list-search');
      await press(home(page), /^Filters/);
      await press(filter, /^Sales representative/);
      await list.getByRole('checkbox').click();
      for (const name of ['Ben Tan', 'Cara']) await list.getByRole('option', { name }).click();
      await press(list, 'Back');
      await press(filter, 'Filter');
      await expect(filter).toBeHidden();

      const total = (name: string) => page.locator(name).getByText('Total leads');
      const lost = row(section(page, 'Leads funnel'), /^Leads lost/);
      const count = parseInt(await lost.locator('b').innerText());
      await lost.click();
      await expect(total('app-lost-leads-detail')).toHaveText(`Total leads: ${count}`);
      await page.goBack();

      await press(home(page).locator('app-nv-tab-buttons'), 'Leads stats');
      await home(page).locator('app-nv-period button').click();
      await press(page.locator('ion-action-sheet'), /Lifetime/);
      await expect(home(page).locator('app-nv-period')).toContainText('Lifetime');
      const summary = section(page, /^Team summary/).locator('app-nv-summary');
      await expect(home(page).locator('[aria-busy=true]')).toHaveCount(0);
      const newLeads = /\d+/.exec(await summary.innerText())?.[0];
      await row(summary, /View sources/)
        .first()
        .click();
      await expect(total('app-leads-source-detail')).toHaveText(`Total leads: ${newLeads}`);
    },
  );
});
