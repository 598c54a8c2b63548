import type { Locator, Page } from '@playwright/test';
import { expectItsLeads, figureOf, listedLeads } from './counted-leads';
import { expect, test } from './fixture';
import { chooseIn, press } from './forms';
import { leadCards } from './lead-cards';
import { lastSent, sentTo } from './organisation';
import {
  alertOf,
  answer,
  barriers,
  button,
  isWide,
  modal,
  nextReply,
  NO_REPLY,
  replyLate,
} from './screen';
import { ANN, BEN, chooseOrganisation, GRACE, sendSignIn } from './session';
import { swipe } from './touch';
import { unitCards } from './units';

const home = (page: Page) => page.locator('app-home');
const section = (page: Page, name: string | RegExp) => home(page).getByRole('group', { name });
const pipeline = (page: Page) => section(page, 'Active leads pipeline');
const pager = (page: Page) => home(page).locator('app-nv-pager:visible');
const openTab = (page: Page, name: string) => press(home(page).locator('app-nv-tab-buttons'), name);

async function filterToAgent(page: Page, name: string): Promise<void> {
  const modal = page.locator('app-filter-leads');
  const list = page.locator('app-list-search');
  await press(home(page), /^Filters/);
  await press(modal, /^Sales representative/);
  await list.getByRole('checkbox').click();
  await list.getByRole('option', { name }).click();
  await press(list, 'Back');
  await press(modal, 'Filter');
  await expect(modal).toBeHidden();
}

for (const user of [BEN, ANN, GRACE])
  test.describe(user, () => {
    test.use({ user });

    test('a tapped count of leads opens exactly that many', async ({ page }) => {
      await page.goto('/');
      const rows = [
        pipeline(page).getByRole('listitem').getByRole('button', { disabled: false }).last(),
        pipeline(page).getByRole('button', { name: /^Leads without upcoming tasks/ }),
        pipeline(page).getByRole('button', { name: /^Idle leads/ }),
        section(page, 'Leads funnel').getByRole('button', { name: /^Current leads/ }),
      ];
      if (user !== BEN)
        rows.push(section(page, 'Unassigned leads').locator('app-figure-row button').first());
      // The last widget to load: from then on nothing moves.
      await expect(home(page).locator('app-nv-inventory-card')).toHaveCount(3);
      for (const row of rows) await expectItsLeads(page, row);
    });
  });

test.describe('a manager', () => {
  test.use({ user: ANN });

  test('an agent’s overdue row counts their tasks and opens their leads', async ({
    page,
    control,
  }) => {
    await page.goto('/home');
    const row = section(page, 'Overdue tasks').getByRole('button', { name: /^Ben Tan/ });
    const tasks = await figureOf(row);
    await row.click();
    await expect(leadCards(page).first()).toContainText('Ben Tan');
    expect(await listedLeads(page)).toBeLessThanOrEqual(tasks);
    expect(await lastSent(control, 'LeadList')).toMatchObject({ Filter: { Task: [0] } });
    await page.goBack();

    // Filtered to him, the dashboard is his, and so are the counts.
    await filterToAgent(page, 'Ben Tan');
    await expect(section(page, `Overdue tasks (${tasks})`)).toBeVisible();
    await expect(section(page, 'Unassigned leads')).toBeHidden();
    await expectItsLeads(
      page,
      section(page, 'Leads funnel').getByRole('button', { name: /^Current/ }),
    );
    expect(await lastSent(control, 'TaskList')).toMatchObject({ IsManager: false });

    // On all other pages she stays a manager.
    if (!isWide(page)) await button(page, 'menu').click();
    await page.getByRole('link', { name: 'Enquiries' }).click();
    await expect(home(page)).toHaveCount(0);
    await press(page.locator('app-nv-quick-filter'), /^New/i);
    await expect.poll(() => lastSent(control, 'LeadList')).toMatchObject({ IsManager: true });
  });

  test('no list comes later than what it would push down', async ({ page, control }) => {
    await control.next('UnassignedLeads', { delay: 700 });
    await page.goto('/home');
    const below = [
      section(page, /^Today/).locator('app-nv-overdue-task'),
      pipeline(page).getByRole('listitem'),
    ];
    const seen = below.map(async (entries) => {
      await expect(entries.first()).toBeVisible();
      return section(page, 'Unassigned leads').isVisible();
    });
    expect(await Promise.all(seen)).toEqual([true, true]);
  });

  test('filters to an agent, and asks for approvals as herself', async ({ page, control }) => {
    await page.goto('/home');
    await filterToAgent(page, 'Ben Tan');
    await expect(section(page, 'Unassigned leads')).toBeHidden();
    if (!isWide(page)) await button(page, 'menu').click();
    await page.getByRole('link', { name: 'Approvals' }).click();
    await expect(page.getByRole('heading', { name: /^Pending/ })).toBeVisible();
    expect(await lastSent(control, 'getbookingapprovalrequests')).toMatchObject({
      Role: 1,
      IsManager: true,
    });
  });

  test(
    'the dashboard finds her role when the start could not',
    { tag: '@desktop' },
    async ({ page, control, expectedErrors }) => {
      expectedErrors.push(NO_REPLY);
      await control.next('AgentList', { fail: 500 });
      await Promise.all([nextReply(page, 'AgentList'), page.goto('/settings')]);
      await page.getByRole('link', { name: 'Dashboard' }).click();
      await expect(section(page, 'Unassigned leads')).toBeVisible();
      await page.getByRole('link', { name: 'Approvals' }).click();
      await expect
        .poll(() => lastSent(control, 'getbookingapprovalrequests'))
        .toMatchObject({ Role: 1 });
    },
  );

  test(
    'her agents’ overdue tasks are shown when the agents could be loaded only later',
    { tag: '@desktop' },
    async ({ page, expectedErrors }) => {
      expectedErrors.push(NO_REPLY);
      await page.clock.install();
      await page.route('**/AgentList', (route) => route.abort());
      await page.goto('/home');
      await expect(
        section(page, /^Today/)
          .locator('app-nv-overdue-task')
          .first(),
      ).toBeVisible();
      await page.unroute('**/AgentList');
      await page.clock.fastForward(31_000);
      await expect(home(page).locator('app-nv-overdue-row')).toHaveCount(3);
    },
  );

  test(
    'a new booking changes sales and inventory',
    { tag: '@desktop' },
    async ({ page, control }) => {
      const bar = home(page)
        .locator('app-nv-inventory-card', { hasText: 'Harbour One' })
        .getByRole('img');
      await page.goto('/home');
      const before = await bar.getAttribute('aria-label');

      // The dashboard stays open under the pages that lead to the booking.
      await control.next('GetSaleRevenue', { reply: { Code: '2' } });
      await openTab(page, 'Sales');
      await press(home(page).locator('app-sales-chart'), 'View available projects');
      await page.locator('app-featured-projects').getByText('Harbour One').click();
      await press(page.locator('app-quick-links'), /units/i);
      await unitCards(page).filter({ hasText: 'Available' }).first().click();
      await button(page, 'Sell / Reserve').click();
      const form = page.locator('app-booking-detail');
      await form.getByRole('textbox', { name: 'Name*' }).first().fill('Ida Moss');
      await form.getByRole('textbox', { name: 'Mobile' }).first().fill('81234567');
      await press(form, 'Reserve');
      await expect(form).toBeHidden();

      await page
        .locator('app-nv-breadcrumb:visible')
        .getByRole('button', { name: 'Dashboard' })
        .click();
      await expect.poll(() => control.log('GetSaleSummary')).toHaveLength(2);
      await openTab(page, 'Overview');
      await expect(bar).not.toHaveAttribute('aria-label', before ?? '');
    },
  );

  test('“Filters” waits for its lists, and opens nothing once the page is left', async ({
    page,
    control,
  }) => {
    const openFilters = async () => {
      await control.next('AccessProperties', { pending: true });
      await page.goto('/home');
      await press(home(page), /^Filters/);
      await expect(page.locator('.custom-loading')).toBeVisible();
    };
    await openFilters();
    await control.release('AccessProperties');
    await expect(page.locator('app-filter-leads')).toBeVisible();

    await openFilters();
    if (!isWide(page)) await button(page, 'menu').click();
    await page
      .locator(isWide(page) ? '#desktopMenu' : '#mobileMenu')
      .getByRole('link', { name: 'Settings' })
      .click();
    await expect(page).toHaveURL('/settings');
    await replyLate(page, control, 'AccessProperties');
    await expect(page.locator('ion-modal, .custom-loading')).toHaveCount(0);
  });

  test('period, measure and project are kept across tabs and layouts', async ({
    page,
    control,
  }) => {
    // A tab that is tapped before the start has its lists waits for them.
    await control.next('AccessProperties', { pending: true });
    await page.goto('/home');
    await openTab(page, 'Sales');
    await control.release('AccessProperties');
    await press(home(page), 'Last 7 days');
    await button(page, 'Lifetime').click();
    await press(home(page), 'Sales volume');
    await expect
      .poll(() => lastSent(control, 'GetTopProjectUnitSold'))
      .toMatchObject({ GroupId: '2', Filter: { Period: 99, PageSize: isWide(page) ? 5 : 3 } });
    await expect(home(page).locator('canvas')).toBeVisible();
    await expect(home(page).getByRole('button', { name: /Harbour One/ })).toBeVisible();
    expect(await barriers(page)).toEqual([]);

    await openTab(page, 'Leads stats');
    await press(pager(page), 'Next project');
    await expect(section(page, /^Team summary \(3 /).getByText('New leads')).toBeVisible();
    await expect(section(page, 'Average lead acceptance rate')).toContainText('Ben Tan');
    expect(await sentTo(control, 'FirstContactTimeManager')).toMatchObject([
      { role: 1, Filter: { Period: 99, Property: [], PageSize: 3 } },
    ]);
    expect(await barriers(page)).toEqual([]);

    await openTab(page, 'Sales');
    await expect(button(page, 'Sales volume')).toHaveAttribute('aria-pressed', 'true');
    await openTab(page, 'Overview');
    await expect(pager(page)).toContainText('(1 of 8)');
    await press(pager(page), 'Next project');
    await expect(home(page).locator('[aria-busy=true]')).toHaveCount(0);
    expect(await barriers(page)).toEqual([]);

    await control.clearLog();
    await page.setViewportSize({ width: isWide(page) ? 958 : 959, height: 800 });
    await expect(pager(page)).toContainText('(2 of 8)');
    await expect(home(page).locator('[aria-busy=true]')).toHaveCount(0);
    expect(await control.log('ActiveLeadsPipeline')).toEqual([]);
    expect(await control.log('AgentList')).toEqual([]);
  });
});

test.describe('a sales representative', () => {
  test.use({ user: BEN });

  test('a task leaves its list when it is completed there or on its lead', async ({ page }) => {
    const complete = async (tasks: Locator) => {
      await tasks.getByRole('checkbox').first().click();
      const completion = page.locator('ion-modal');
      await chooseIn(completion.locator('ion-select').first(), 'No answer');
      await press(completion, 'Save');
      await expect(completion).toHaveCount(0);
    };
    await page.goto('/home');
    const overdue = section(page, /^Overdue tasks/);
    const count = Number(/\d+/.exec(await overdue.locator('h2').innerText())?.[0]);
    await complete(overdue);
    await expect(overdue.locator('h2')).toHaveText(`Overdue tasks (${count - 1})`);

    await overdue.getByRole('heading', { level: 3 }).first().click();
    await expect(page).toHaveURL(/lead-detail/);
    await complete(page.locator('app-lead-detail section > app-nv-task'));
    await page.goBack();
    await expect(overdue.locator('h2')).toHaveText(`Overdue tasks (${count - 2})`);
  });

  test(
    'a day’s tasks are listed under that day',
    { tag: '@phone' },
    async ({ page, control, expectedErrors }) => {
      expectedErrors.push(NO_REPLY);
      await page.goto('/home');
      const day = home(page).locator('app-nv-calendar-button');
      await expect(
        section(page, /^Today/)
          .locator('app-nv-overdue-task')
          .first(),
      ).toBeVisible();
      const empty = { Code: '2', TaskLists: [{ Key: 1, Title: 'A free day' }] };
      await control.next('TaskList', { pending: true });
      await control.next('TaskList', { reply: { ...empty, CustomMessage: { Title: 'No tasks' } } });
      await press(day, 'Next day');
      await expect.poll(() => control.log('TaskList')).toHaveLength(3);
      await expect(section(page, /^Tasks$/)).toBeVisible();
      await press(day, 'Next day');
      await expect(section(page, 'A free day')).toContainText('No tasks');
      await replyLate(page, control, 'TaskList');
      await expect(section(page, 'A free day')).toContainText('No tasks');

      const shown = await day.innerText();
      await openTab(page, 'Leads stats');
      await expect(section(page, 'Lead acceptance rate')).toContainText('Team average');
      await openTab(page, 'Overview');
      expect(await day.innerText()).toBe(shown);

      await press(day, 'Previous day');
      await expect(section(page, /^Tomorrow’s tasks/)).toBeVisible();
      await control.next('TaskList', { fail: 500 });
      await press(day, 'Previous day');
      await expect(section(page, /^Today's tasks$/)).toContainText('Reload');
    },
  );

  test(
    'opened by a notice it leads back, and opened offline it says so and sends no request',
    { tag: '@phone' },
    async ({ page, context, expectedErrors }) => {
      await page.goto('/notifications');
      await page.locator('app-nv-tab-buttons').getByText('Announcements').click();
      await button(page, /Your figures/)
        .first()
        .click();
      await expect(home(page).locator('app-nv-inventory-card')).toHaveCount(3);
      await expect(home(page).locator('ion-menu-button')).toHaveCount(0);
      await press(home(page), 'Back');
      await expect(home(page)).toHaveCount(0);
      await expect(page).toHaveURL(/notifications/);

      await button(page, 'menu').click();
      const unsent: string[] = [];
      page.on('requestfailed', (request) => unsent.push(request.url()));
      expectedErrors.push(NO_REPLY);
      await context.setOffline(true);
      await page.getByRole('link', { name: 'Dashboard' }).click();
      await answer(page, 'Network disconnected');
      await expect(home(page).locator('ion-menu-button')).toBeVisible();
      await expect(home(page).locator('app-nv-tab-buttons button')).toHaveText(['Overview']);
      await expect(home(page).locator('app-overview-tab')).toHaveCount(0);
      expect(unsent.join()).not.toContain('TaskList');
    },
  );

  test(
    'the projects that could not be read are offered again',
    { tag: '@phone' },
    async ({ page, control, expectedErrors }) => {
      expectedErrors.push(NO_REPLY);
      await control.next('AccessProperties', { fail: 500 });
      await page.goto('/home');
      await expect(home(page).locator('app-nv-inventory-card')).toHaveCount(3);
      await control.next('AccessProperties', { fail: 500 });
      await press(home(page), /^Filters/);
      await answer(page, 'There was an error in processing this request');
      await openTab(page, 'Leads stats');
      await expect(page.locator('app-lead-stats-tab')).toContainText('Reload');
      await openTab(page, 'Overview');
      await press(pipeline(page), 'Reload');
      await expect(pipeline(page)).toContainText('Idle leads');
      await press(home(page), /^Filters/);
      await expect(modal(page)).toContainText('Projects');
    },
  );

  test(
    'a failing widget affects no other',
    { tag: '@phone' },
    async ({ page, control, expectedErrors }) => {
      expectedErrors.push(NO_REPLY);
      await control.next('ActiveLeadsPipeline', { fail: 500 });
      await control.next('TaskList', { fail: 500, times: 2 });
      await control.next('GetInventoryStatus', { reply: { ListInventoryStatusCharts: null } });
      await control.next('LeadFunnel', { reply: { ListStageDetails: null } });
      await page.goto('/home');
      await expect(home(page).getByText('Project information not available yet')).toBeVisible();
      await expect(section(page, 'Leads funnel')).toContainText('Current leads');
      await press(pipeline(page), 'Reload');
      await expect(pipeline(page)).toContainText('Idle leads');
      // Without a reply nobody can say that the day is free.
      await press(section(page, /^Today/), 'Reload');
      await expect(section(page, /^Today/)).toContainText('Call back');
      await expect(alertOf(page)).toHaveCount(0);

      // A pull reloads all but the inventory, and a closed tip stays closed.
      await press(home(page).locator('app-info-message').first(), 'Close');
      await control.clearLog();
      await swipe(page, home(page).getByRole('heading', { name: /^Today/ }), { y: 400 });
      await expect.poll(() => control.log('LeadFunnel')).toHaveLength(1);
      await expect(home(page).getByText('Project information not available yet')).toBeVisible();
      await page.reload();
      await expect(home(page).locator('app-info-message')).toHaveText([/^Tips/]);
    },
  );
});

test(
  'an organisation with only the inventory shows just that',
  { tag: '@phone' },
  async ({ page }) => {
    await page.goto('/login');
    await sendSignIn(page, ANN);
    await chooseOrganisation(page, 'Stockwell Homes');
    await expect(home(page).locator('app-nv-inventory-card')).toHaveCount(3);
    await expect(home(page).locator('h2').first()).toHaveText('Project inventory status');
    await expect(home(page).locator('app-home-section')).toHaveCount(1);
    await expect(home(page).locator('app-nv-tab-buttons button')).toHaveText(['Overview']);
  },
);
