import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { group, pickLead, tap } from './forms';
import { alertOf, answer, button, nextReply, NO_REPLY } from './screen';
import { ANN, BEN, GRACE } from './session';
import { swipe } from './touch';
import { unitPage } from './units';

test.use({ user: ANN });
test.beforeEach(({ expectedErrors }) => void expectedErrors.push(NO_REPLY));

const HARBOUR_ONE = idOf('project', 1);
const reload = (page: Page) => button(page, 'Reload').filter({ visible: true });

/** A request that fails, how a user comes to what it should bring, and what must be there after a reload. */
interface Case {
  readonly without: string;
  readonly open: (page: Page) => Promise<unknown>;
  readonly brings: (page: Page) => Locator;
}

const cases: Record<string, Case> = {
  'interests in a unit': {
    without: 'GetUnitInterestList',
    open: async (page) => {
      await page.goto(unitPage('#05-02'));
      await button(page, 'Unit interest (3)').click();
    },
    brings: (page) => button(page, 'Dana Koh'),
  },
  'priorities of a unit': {
    without: 'GetUnitPriorityList',
    open: async (page) => {
      await page.goto(unitPage('#05-02'));
      await button(page, 'Priority (4)').click();
    },
    brings: (page) => page.locator('app-priority-tab').getByText('Theo Marsh'),
  },
  'pictures of a project': {
    without: 'propertymedia',
    open: async (page) => {
      await page.goto(`/project-detail/${HARBOUR_ONE}`);
      await answer(page, 'The pictures could not be loaded.');
    },
    brings: (page) => page.locator('app-featured-site-plan app-zoom-frame'),
  },
  'documents of a new ballot': {
    without: 'GetBallotDocTemplates',
    open: async (page) => {
      await page.goto(`/project/${idOf('project', 6)}/ballots`);
      await button(page, 'Add ballot').click();
    },
    brings: (page) => group(page.locator('app-ballot-form'), 'Cheque'),
  },
  'project and plan of an address': {
    without: 'GetInternalPropertyDetail',
    open: async (page) => {
      await page.goto(`/project/${HARBOUR_ONE}/site-plan/${idOf('plan', 151)}`);
      await expect(alertOf(page)).toContainText('The project could not be loaded.');
    },
    brings: (page) => page.locator('app-canvas-map img'),
  },
  'plans on the address of a site plan': {
    without: 'getSiteAndStackplanList',
    open: async (page) => {
      await page.goto(`/project/${HARBOUR_ONE}/site-plan/${idOf('plan', 151)}`);
      await answer(page, 'The site and stack plans could not be loaded.');
    },
    brings: (page) => page.locator('app-canvas-map img'),
  },
  'plans on the address of a stack plan': {
    without: 'getSiteAndStackplanList',
    open: async (page) => {
      await page.goto(`/project/${HARBOUR_ONE}/stack-plan/${idOf('plan', 101)}`);
      await answer(page, 'The site and stack plans could not be loaded.');
    },
    brings: (page) => button(page, /^#20-01/),
  },
};

for (const [title, { without, open, brings }] of Object.entries(cases))
  test(`${title} are offered again`, { tag: '@phone' }, async ({ page, control }) => {
    await control.next(without, { fail: 500 });
    await open(page);
    await reload(page).first().click();
    await expect(brings(page)).toBeVisible();
    // Without waiting, since a toast goes by itself: the page has already told of the failure.
    expect(await page.locator('ion-toast').count()).toBe(0);
    await expect(reload(page)).toHaveCount(0);
  });

test.describe(() => {
  test.use({ user: BEN });
  test(
    'the newest notices and the queues are offered again',
    { tag: '@desktop' },
    async ({ page, control }) => {
      await page.goto('/project-list');
      await expect(page.getByText('9+')).toBeVisible();
      await control.next('Announcements', { fail: 500 });
      await button(page, 'Notifications').click();
      await reload(page).click();
      await expect(page.locator('app-notices-pull-down .notice')).toHaveCount(3);

      await control.next('GetQueueStatus', { reply: { Code: '1', ListQueueStatus: null } });
      await button(page, 'Ben Tan').click();
      await button(page, 'View queue status').click();
      await reload(page).click();
      await expect(page.getByText('You are next')).toBeVisible();
      await expect(reload(page)).toHaveCount(0);
    },
  );
});

test(
  'a site plan offers to reload its picture',
  { tag: '@phone' },
  async ({ page, expectedErrors }) => {
    expectedErrors.push(/^Image loading failed/);
    const picture = /Ground/;
    await page.route(picture, (route) => route.abort());
    await page.goto(`/project/${HARBOUR_ONE}/site-plan/${idOf('plan', 151)}`);
    await expect(reload(page)).toBeVisible();
    await page.unroute(picture);
    await reload(page).click();
    await expect(page.locator('app-canvas-map img')).toBeVisible();
    await expect(reload(page)).toHaveCount(0);
  },
);

test(
  'a search or filter of projects that fails doesn’t find none',
  { tag: '@phone' },
  async ({ page, control }) => {
    await control.next('GetInternalPropertyList', { pending: true });
    await control.next('propertydata', { fail: 500 });
    await page.goto('/project-list');
    await button(page, /^Search/)
      .first()
      .click();
    await reload(page).click();
    await page.getByRole('searchbox').fill('harbour');
    await expect(page.getByText('Showing 1 project(s)')).toBeVisible();
    await page.goBack();
    await control.release('GetInternalPropertyList');

    await control.next('propertyfilter', { fail: 500 });
    await page.locator('app-nv-quick-filter-new').getByRole('button').first().click();
    await answer(page, 'Error when filter project');
    await expect(page.getByText('No projects match your filters')).toBeHidden();
    await reload(page).click();
    await expect(page.locator('app-project-list app-project-cards')).toBeVisible();
  },
);

test(
  'a search of the marketplace needn’t wait for its list',
  { tag: '@phone' },
  async ({ page, control }) => {
    await control.next('GetMarketplacePropertiesV2', { pending: true });
    await control.next('GetMarketplacePropertiesV2', { fail: 500 });
    await page.goto('/marketplace');
    await button(page, /^Search/)
      .first()
      .click();
    await page.getByRole('searchbox').fill('arbour hall');
    await reload(page).click();
    await expect(page.getByText('Showing 1 project(s)')).toBeVisible();
  },
);

test(
  'a lead that can’t be had doesn’t become the buyer without a word',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto(unitPage('#05-02'));
    await button(page, 'Unit interest (3)').click();
    await button(page, 'Add unit interest').click();
    await control.next('GetProspectForAssignById', { fail: 500 });
    await pickLead(page.locator('app-unit-interest-form'), 'Dana Koh');
    await answer(page, 'There was an error in processing this request.');
  },
);

test(
  'units on hold have no number while it isn’t known',
  { tag: '@phone' },
  async ({ page, control }) => {
    const tab = page.locator('app-nv-tab-buttons button').first();
    await control.next('GetOnHoldTransactions', { fail: 500 });
    await Promise.all([nextReply(page, 'GetOnHoldTransactions'), page.goto('/my-transaction')]);
    await expect(tab).toHaveText('On hold');
    // No alert covers the list that is on screen.
    await tab.click();
    await expect(tab).toHaveText('On hold (2)');
  },
);

test.describe('the dashboard', () => {
  test.use({ user: GRACE });

  const section = (page: Page, name: string) => page.getByRole('group', { name });

  test('names each widget that has failed', async ({ page, control }) => {
    for (const endpoint of ['UnassignedLeads', 'AgentTaskCount', 'GetInventoryStatus'])
      await control.next(endpoint, { fail: 500 });
    await control.next('AccessProperties', { reply: { Code: '1', PropertyList: null } });
    // This one is an answer.
    await control.next('GetInventoryStatus', { reply: { ListInventoryStatusCharts: null } });
    await page.goto('/home');
    await expect(section(page, 'Leads funnel')).toContainText('Reload');
    for (const [name, content] of [
      ['Unassigned leads', 'Harbour One'],
      ['Overdue tasks', 'Ben Tan'],
      ['Active leads pipeline', 'Viewing'],
      ['Project inventory', 'Project information not available yet'],
    ] as const) {
      await tap(section(page, name), 'Reload');
      await expect(section(page, name)).toContainText(content);
    }
    await expect(section(page, 'Leads funnel')).toContainText('Current leads');
  });

  test(
    'keeps its sections in place during a pull, which also reloads a failed inventory',
    { tag: '@phone' },
    async ({ page, control }) => {
      await control.next('GetInventoryStatus', { fail: 500 });
      await page.goto('/home');
      await expect(section(page, 'Unassigned leads')).toContainText('Harbour One');
      await expect(section(page, 'Project inventory')).toContainText('Reload');
      await control.next('UnassignedLeads', { pending: true });
      await swipe(page, page.getByRole('heading', { name: 'Overdue tasks' }), { y: 400 });
      await expect(section(page, 'Project inventory')).toContainText('Harbour One');
      await expect(section(page, 'Unassigned leads')).toBeVisible();
      await control.release('UnassignedLeads');
      await expect(section(page, 'Unassigned leads')).toContainText('Harbour One');
    },
  );
});
