import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { indexList } from '#core/functions/lists';
import { expectItsLeads, figureOf, listedLeads } from './counted-leads';
import { expect, test } from './fixture';
import { chooseAction, leadCards } from './lead-cards';
import { lastSent, sentTo } from './organisation';
import { barriers, button, isWide, NO_REPLY, replyLate } from './screen';
import { BEN, GRACE } from './session';

const home = (page: Page) => page.locator('app-home');
const section = (page: Page, name: string | RegExp) => home(page).getByRole('group', { name });
const pipeline = (page: Page) => section(page, 'Active leads pipeline');
const named = (within: Locator, name: string | RegExp) => within.getByRole('button', { name });
const viewAll = (widget: Locator) => named(widget, /^View (all|the whole)/).click();
const taskCards = (page: Page) => page.locator('app-overdue-tasks app-nv-overdue-task');
/** Reads on, and counts the tasks that are drawn by then. */
const listedTasks = async (page: Page) => {
  await taskCards(page).last().scrollIntoViewIfNeeded();
  return taskCards(page).count();
};
const agentCards = (page: Page) =>
  page.locator('app-pipeline app-nv-lead-pipeline:not(.unassigned)');
const unassignedCard = (page: Page) => page.locator('app-pipeline app-nv-lead-pipeline.unassigned');

const sumOf = async (figures: Locator) =>
  (await figures.allTextContents()).reduce((sum, text) => sum + Number(text), 0);
const countIn = async (widget: Locator) =>
  Number(/\((\d+)\)/.exec(await widget.locator('h2', { hasText: '(' }).innerText())?.[1]);

async function openHome(page: Page): Promise<void> {
  await page.goto('/home');
  // The last widget to load: from then on nothing moves.
  await expect(home(page).locator('app-nv-inventory-card')).toHaveCount(3);
}

/** Goes back as the layout offers it. */
async function backHome(page: Page, from: Locator): Promise<void> {
  const back = named(from, 'Back').and(page.locator('app-nv-back-button button'));
  const crumb = named(page.locator('app-nv-breadcrumb:visible'), 'Dashboard');
  await back.or(crumb).click();
  await expect(from).toHaveCount(0);
}

/** Narrows a page to some projects or agents. */
async function filterTo(within: Locator, field: RegExp, names: readonly string[]): Promise<void> {
  const modal = within.page().locator('app-filter-leads');
  const list = within.page().locator('app-list-search');
  await named(within, /^Filters/).click();
  await named(modal, field).click();
  await list.getByRole('checkbox').click();
  for (const name of names) await list.getByRole('option', { name }).click();
  await named(list, 'Back').click();
  await named(modal, /^Filter$/).click();
  await expect(modal).toBeHidden();
}

async function choosePeriod(within: Locator, name: string): Promise<void> {
  await within.locator('app-nv-period button').click();
  await named(within.page().locator('ion-action-sheet'), name).click();
  await expect(within.page().locator('ion-action-sheet')).toHaveCount(0);
}

async function sortBy(within: Locator, name: string): Promise<void> {
  await named(within, /^Sort by/).click();
  await within.page().getByRole('radio', { name }).click();
}

/** Both counts of lost leads on the dashboard open a page that has as many. */
async function expectLostLeads(page: Page): Promise<void> {
  const lost = page.locator('app-lost-leads-detail');
  const count = await figureOf(named(pipeline(page), /^Leads lost/));
  for (const widget of [pipeline(page), section(page, 'Leads funnel')]) {
    await named(widget, /^Leads lost/).click();
    await expect(lost.getByText('Total leads')).toHaveText(`Total leads: ${count}`);
    await backHome(page, lost);
  }
}

test.describe('the head of all agents', () => {
  test.use({ user: GRACE });

  test('the lists behind the overview agree with their widgets', async ({ page }) => {
    await openHome(page);
    const unassigned = page.locator('app-unassigned-leads');
    const projects = await section(page, 'Unassigned leads')
      .locator('app-figure-row')
      .allTextContents();
    await viewAll(section(page, 'Unassigned leads'));
    await expect(unassigned.locator('app-figure-row')).toContainText(projects);
    await backHome(page, unassigned);

    const tasks = page.locator('app-overdue-tasks');
    const agents = await section(page, 'Overdue tasks')
      .locator('app-nv-overdue-row')
      .allTextContents();
    await viewAll(section(page, 'Overdue tasks'));
    await expect(tasks.locator('app-nv-overdue-row')).toContainText(agents);
    await backHome(page, tasks);

    const today = await countIn(section(page, /^Today/));
    await viewAll(section(page, /^Today/));
    await expect.poll(() => listedTasks(page)).toBe(today);
    expect(await barriers(page, 'app-overdue-tasks')).toEqual([]);
    await backHome(page, tasks);

    await expectLostLeads(page);

    await viewAll(pipeline(page));
    await expect(agentCards(page)).toHaveCount(10);
    await expect(unassignedCard(page)).toHaveCount(isWide(page) ? 1 : 0);
  });

  test(
    'the menu leads from the leads of a figure to all, and keeps the user’s own filter',
    { tag: '@desktop' },
    async ({ page, control }) => {
      await openHome(page);
      const row = pipeline(page).locator('li button:enabled').first();
      const count = await figureOf(row);
      const menu = page.getByRole('link', { name: 'Enquiries' });
      await row.click();
      await expect.poll(() => listedLeads(page)).toBe(count);
      await menu.click();
      await expect.poll(() => listedLeads(page)).toBeGreaterThan(count);

      await button(page, 'Hot').click();
      await leadCards(page).first().click();
      await expect(page).toHaveURL(/lead-detail/);
      await menu.click();
      await button(page, 'Favourite').first().click();
      await expect
        .poll(() => lastSent(control, 'LeadList'))
        .toMatchObject({
          Filter: { Stage: [], Status: [expect.anything()], Tag: [expect.anything()] },
        });
    },
  );

  test(
    'a board that the menu leads to has the menu button, though a figure opened the page',
    { tag: '@desktop' },
    async ({ page }) => {
      await openHome(page);
      await pipeline(page).locator('li button:enabled').first().click();
      await button(page, 'Choose a view').click();
      await page.getByRole('radio', { name: 'Pipeline view' }).click();
      await expect(page.getByRole('region', { name: 'Contacted' })).toBeVisible();
      await page.getByRole('link', { name: 'Enquiries' }).click();
      await page.setViewportSize({ width: 820, height: 1180 }); // a tablet is turned
      await expect(page.locator('app-lead-management ion-menu-button')).toBeVisible();
    },
  );

  test('thousands of tasks are drawn as one reads on', { tag: '@phone' }, async ({ page }) => {
    await openHome(page);
    await page.route('**/TaskList', async (route) => {
      const reply = (await (await route.fetch()).json()) as { TaskLists: [{ Tasks: object[] }] };
      const [list] = reply.TaskLists;
      const [task] = list.Tasks;
      list.Tasks = indexList(3000).map((n) => ({ ...task, Id: `task-${n}`, Title: `Task ${n}` }));
      await route.fulfill({ json: reply });
    });
    await viewAll(section(page, /^Today/));
    await expect(taskCards(page).first()).toContainText('Task 0');
    const drawn = await taskCards(page).count();
    expect(drawn).toBeLessThan(300);
    await taskCards(page).last().scrollIntoViewIfNeeded();
    await expect(taskCards(page).nth(drawn)).toContainText(`Task ${drawn}`);
  });

  test(
    'the agents’ pipelines add up, and each count opens its leads',
    { tag: '@phone' },
    async ({ page, control }) => {
      await openHome(page);
      const tasks = page.locator('app-overdue-tasks');
      await viewAll(section(page, 'Overdue tasks'));
      await named(tasks, /^Ben Tan/).click();
      await expect(leadCards(page).first()).toContainText('Ben Tan');
      await page.goBack();
      await backHome(page, tasks);

      const active = await sumOf(pipeline(page).locator('li b'));
      const nobodys = await figureOf(named(section(page, 'Unassigned leads'), /^Harbour One/));
      await viewAll(pipeline(page));
      const team = page.locator('app-pipeline');
      const first = agentCards(page).first();
      await expect(agentCards(page)).toHaveCount(10);
      // The other cards are made alike.
      expect(await barriers(page, 'app-pipeline app-nv-lead-pipeline:first-child')).toEqual([]);
      await expectItsLeads(page, first.locator('li button:enabled').first());
      await expectItsLeads(page, named(first, /^Leads without upcoming tasks/));

      for (const count of [20, 24]) {
        await team.locator('app-more-cards').scrollIntoViewIfNeeded();
        await expect(agentCards(page)).toHaveCount(count);
      }
      expect((await sumOf(agentCards(page).locator('li b'))) + nobodys).toBe(active);
      expect(await sentTo(control, 'TeamActiveLeadsPipeline')).toMatchObject(
        [1, 2, 3].map((PageIndex) => ({ Filter: { PageIndex }, Sort: { Name: 'Most leads' } })),
      );

      const row = named(agentCards(page), /^Leads lost [1-9]/).first();
      const count = await figureOf(row);
      await row.click();
      const lost = page.locator('app-lost-leads-detail');
      await expect(lost.getByText('Total leads')).toHaveText(`Total leads: ${count}`);
      await expect(lost.locator('li').first()).not.toContainText('#1');
      await named(lost, 'By reason').click();
      await named(lost, /^#1/).click();
      await expect(lost.locator('li p').first()).toBeVisible();
    },
  );

  test(
    'a failed page of agents is asked for again, and one of an old order is dropped',
    { tag: '@desktop' },
    async ({ page, control }) => {
      const endpoint = 'TeamActiveLeadsPipeline';
      const team = page.locator('app-pipeline');
      await openHome(page);
      await control.next(endpoint, { reply: { Code: '1', AgentPipeline: null } });
      await viewAll(pipeline(page));
      await expect(team.getByRole('status')).toContainText(/server/i);
      await named(team, 'Reload').click();
      await expectItsLeads(page, unassignedCard(page).locator('li button').first());

      await control.next(endpoint, { reply: { AgentPipeline: null, Error: { Message: 'Busy' } } });
      await team.locator('app-more-cards').scrollIntoViewIfNeeded();
      await expect(page.locator('ion-toast')).toContainText('Busy');
      await control.next(endpoint, { pending: true });
      await named(team, 'Reload').click();
      await sortBy(team, 'Name');
      await expect(agentCards(page).first()).toContainText('Alicia Chong');
      await replyLate(page, control, endpoint);
      await expect(agentCards(page)).toHaveCount(10);

      // A window that shows the end of the list fills itself.
      await page.setViewportSize({ width: 1500, height: 5000 });
      await expect(agentCards(page)).toHaveCount(24);
      const pages = [1, 1, 2, 2, 1, 2, 3].map((PageIndex) => ({ Filter: { PageIndex } }));
      expect(await sentTo(control, endpoint)).toMatchObject(pages);
    },
  );

  test('sources and rankings agree with the lead statistics', async ({ page, control }) => {
    await page.goto('/home');
    await named(home(page), 'Leads stats').click();
    await choosePeriod(home(page), 'Lifetime');
    const summary = section(page, /^Team summary/);
    await expect
      .poll(() => sentTo(control, 'LeadsSummary'))
      .toContainEqual(expect.objectContaining({ Filter: expect.objectContaining({ Period: 99 }) }));
    const newLeads = /\d+/.exec(await summary.locator('app-nv-summary').innerText())?.[0];
    await named(summary, /View sources/)
      .first()
      .click();
    const sources = page.locator('app-leads-source-detail');
    const total = sources.getByText('Total leads');
    await expect(total).toHaveText(`Total leads: ${newLeads}`);
    await expect(sources.locator('canvas')).toBeVisible();
    expect(await barriers(page, 'app-leads-source-detail')).toEqual([]);

    // While another period loads, no tab shows figures of the last.
    await control.next('LeadsSummarySources', { pending: true, reply: { OnlineTotal: 77 } });
    await choosePeriod(sources, 'Last 7 days');
    await named(sources, 'Online leads').click();
    await expect(total).toBeHidden();
    await expect.poll(() => control.log('LeadsSummarySources')).toHaveLength(2);
    await control.release('LeadsSummarySources');
    await expect(total).toHaveText('Total leads: 77');
    await backHome(page, sources);

    const statistic = page.locator('app-leads-dashboard-detail');
    const rows = statistic.locator('li');
    for (const name of ['Average lead acceptance rate', 'Average first contact time']) {
      const best = await section(page, name).locator('li').first().textContent();
      await viewAll(section(page, name));
      await expect(statistic.locator('ion-title')).toContainText(name);
      await expect(rows.first()).toHaveText(best ?? '');
      expect(await rows.count()).toBeGreaterThan(4);
      await sortBy(statistic, 'Name');
      await expect(rows.first()).toContainText('Alicia Chong');
      await backHome(page, statistic);
    }
  });

  test('all unassigned leads keep the filter of the dashboard', async ({ page, control }) => {
    await openHome(page);
    // With more leads than the widget has rows, it links to all of them.
    await control.next('UnassignedLeads', { reply: { TotalCount: 9 } });
    await filterTo(home(page), /^Project/, ['Harbour One']);
    const widget = section(page, 'Unassigned leads').locator('app-figure-row');
    await expect(widget).toHaveText([/^\s*Harbour One/]);
    await viewAll(section(page, 'Unassigned leads'));
    const unassigned = page.locator('app-unassigned-leads');
    await expect(unassigned.locator('app-figure-row')).toHaveText([/^\s*Harbour One/]);
    await expect(named(unassigned, /^Filters\W+1/)).toBeVisible();
  });

  test('whole statistics have no filter, whatever that of the dashboard', async ({
    page,
    control,
  }) => {
    const ofAll = { Filter: expect.not.objectContaining({ Agent: expect.anything() }) };
    await openHome(page);
    await filterTo(home(page), /^Sales representative/, ['Alicia Chong', 'Ben Tan']);
    const statistics = {
      'Average first contact time': 'FirstContactTimeManager',
      'Average lead acceptance rate': 'AverageAcceptanceRateManager',
    };
    // With more agents than the widgets have rows, they link to all of them.
    for (const endpoint of Object.values(statistics))
      await control.next(endpoint, { reply: { Count: 9 } });
    await named(home(page), 'Leads stats').click();
    const statistic = page.locator('app-leads-dashboard-detail');
    for (const [name, endpoint] of Object.entries(statistics)) {
      await viewAll(section(page, name));
      await expect(statistic.locator('li').nth(2)).toBeVisible();
      expect(await lastSent(control, endpoint)).toMatchObject(ofAll);
      await backHome(page, statistic);
    }
  });

  test(
    'unassigned leads stay through a reload and a failure, and can be filtered',
    { tag: '@phone' },
    async ({ page, control, expectedErrors }) => {
      expectedErrors.push(NO_REPLY);
      const unassigned = page.locator('app-unassigned-leads');
      const CustomMessage = { Title: 'All done', Body: 'Nobody waits.' };
      await control.next('UnassignedLeads', { fail: 500 });
      await control.next('UnassignedLeads', {
        reply: { Code: null, UnassignedLeads: null, Error: { Code: '2', CustomMessage } },
      });
      await page.goto('/unassigned-leads');
      await named(unassigned, 'Reload').click();
      await expect(unassigned.locator('app-nv-zero-state')).toContainText('All done');

      await filterTo(unassigned, /^Project/, ['Quay Two']);
      await expect(unassigned.locator('ion-content')).toHaveText(/^\s*Quay Two\s+\d+\s*$/);
      await expect(named(unassigned, 'Filters 1')).toBeVisible();
      await expectItsLeads(page, unassigned.locator('app-figure-row button'));

      await backHome(page, unassigned);
      await expect(page).toHaveURL('/home');
    },
  );
});

test.describe('a sales representative', () => {
  test.use({ user: BEN });

  test('his tasks and lost leads agree with their widgets', async ({ page }) => {
    await openHome(page);
    await expectLostLeads(page);

    const tasks = page.locator('app-overdue-tasks');
    for (const widget of [section(page, /^Today/), section(page, /^Overdue tasks/)]) {
      const count = await countIn(widget);
      await viewAll(widget);
      await expect(taskCards(page)).toHaveCount(count);
      await backHome(page, tasks);
    }
  });

  test(
    'the open list follows a completed task, a notice of today’s tasks, and an edit',
    { tag: '@desktop' },
    async ({ page, control }) => {
      await openHome(page);
      const count = await countIn(section(page, /^Today/));
      const late = section(page, /^Overdue tasks/);
      const stillLate = (await countIn(late)) - 1;
      await viewAll(late);
      await taskCards(page).first().getByRole('checkbox').click();
      const completion = page.locator('ion-modal');
      await completion.locator('ion-select').first().click();
      await page.locator('ion-popover').getByRole('radio').first().click();
      await named(completion, 'Save').click();
      await expect(taskCards(page)).toHaveCount(stillLate);
      await expect(taskCards(page).first()).toContainText('Overdue since');

      // From the bell, so that the page stays open.
      const notice = { Id: idOf('notice', 1), Message: 'Your day', Route: 'TODAY_TASKS' };
      await control.next('Announcements', { reply: { PushMessages: [notice] } });
      const bell = button(page, /Notifications/);
      await expect(bell).toHaveText(/\d/); // without a count it opens a page
      await bell.click();
      await page.getByText('Your day').click();
      await expect(
        taskCards(page)
          .first()
          .getByText(/\d:\d\d [AP]M/),
      ).toBeVisible();
      await expect(taskCards(page)).toHaveCount(count);
      await expect(taskCards(page).filter({ hasText: 'Overdue since' })).toHaveCount(0);
      const [overdue, today] = (await sentTo(control, 'TaskList')).slice(-2);
      expect(overdue).not.toHaveProperty('Filter.Schedule');
      expect(today).toMatchObject({ Filter: { Completed: 0, Schedule: expect.any(String) } });

      // The card of an edited task stays, and shows its new time.
      await chooseAction(taskCards(page).first(), 'Edit');
      const editor = page.locator('ion-modal');
      await editor.getByRole('textbox', { name: /^Time/ }).fill('11:55 PM');
      await named(editor, 'Save details').click();
      await expect(taskCards(page).last()).toContainText('11:55 PM');

      await backHome(page, page.locator('app-overdue-tasks'));
      await expect.poll(() => countIn(late)).toBe(stillLate);
    },
  );
});
