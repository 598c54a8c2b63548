import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { joined } from './live';
import {
  answer,
  barriers,
  button,
  dealtWith,
  isWide,
  leavePage,
  nextReply,
  NO_REPLY,
  replyLate,
} from './screen';
import { BEN } from './session';

test.use({ user: BEN });

const HARBOUR_ONE = idOf('project', 1);
const tableOf = (project: number, plan = 1) =>
  `/project/${idOf('project', project)}/stack-plan/${idOf('plan', project * 100 + plan)}`;
const unit = (page: Page, name: string) => button(page, new RegExp(`^${name},`));
const chooser = (page: Page) => page.locator('app-stack-plan app-nv-header-dropdown');

async function choosePlan(page: Page, name: string): Promise<void> {
  await chooser(page).click();
  await page.locator('ion-modal').getByText(name).click();
}

test('the hub leads to a table, whose filter, view and position are kept while a unit is opened', async ({
  page,
  control,
}) => {
  await page.goto(`/project-detail/${HARBOUR_ONE}`);
  await page
    .getByRole('navigation', { name: 'Quick links' })
    .getByRole('button', { name: /^Site/ })
    .click();
  await button(page, /^Tower A$/).click();
  await expect(unit(page, '#20-01')).toContainText(/Available.*Studio.*38 sqm.*\$787,000/s);
  expect(await control.log('getSiteAndStackplanList')).toHaveLength(1);
  expect(await barriers(page, 'app-stack-plan')).toEqual([]);

  await page.locator('app-stack-plan app-sort-filter button').click();
  const highest = page.getByRole('textbox', { name: 'To' }).first();
  await highest.click();
  await expect(highest).toHaveValue(/^\d+$/);
  await highest.fill('1,000,000');
  await page.locator('app-esales-filter .nv-button').click();
  await expect(unit(page, '#20-01')).toBeVisible();
  await expect(unit(page, '#20-03')).toBeHidden();

  if (!isWide(page)) await page.locator('app-stack-plan app-nv-ellipsis-menu').click();
  await page.getByText(isWide(page) ? 'Compact view' : 'Collapse All').click();
  await expect(unit(page, '#20-01')).toHaveText('Available');
  await expect(unit(page, '#05-02')).toHaveText(/Available\s*3/);
  await unit(page, '#05-02').click();
  await expect(page).toHaveURL(/unit-details/);
  await leavePage(page);
  await expect(unit(page, '#05-02')).toBeInViewport();

  await page.locator('app-stack-table').evaluate((table) => table.scrollTo(0, 0));
  await choosePlan(page, 'Garden Villas');
  await expect(page.getByText('No units to show.')).toBeVisible();
  await button(page, 'Clear all filters').click();
  await expect(unit(page, 'Lot 11')).toHaveText('On hold');
  await expect(page.getByRole('columnheader')).toHaveCount(0);
});

test(
  'a filter and a view begin with a unit in view, and reloads leave the table where it is',
  { tag: '@phone' },
  async ({ page, control }) => {
    const live = joined(page);
    await page.goto(tableOf(2));
    await Promise.all([live, expect(unit(page, '#12-01')).toBeVisible()]);
    await page.locator('app-stack-plan app-sort-filter button').click();
    const editor = page.locator('app-esales-filter');
    await editor.getByRole('group', { name: 'Bedrooms' }).getByText('4').click();
    // On a fast line the reply comes before the editor has left.
    await page.evaluate(() => (history.go = () => undefined));
    await Promise.all([nextReply(page, 'getunitstable'), editor.locator('.nv-button').click()]);
    await leavePage(page);
    await expect(unit(page, '#12-06')).toBeInViewport();

    await page.locator('app-stack-table').evaluate((table) => table.scrollTo(0, 0));
    const reload = nextReply(page, 'getunitstable');
    await control.socket({ room: idOf('project', 2) });
    await reload;
    await expect(unit(page, '#12-06')).not.toBeInViewport();

    await page.locator('app-stack-plan app-nv-ellipsis-menu').click();
    await page.getByText('Collapse All').click();
    await expect(unit(page, '#12-06')).toBeInViewport();
  },
);

test.describe('with a header that slides away', { tag: '@desktop' }, () => {
  test.use({ still: false });

  test('the choice of the view stays when the table scrolls by itself', async ({ page }) => {
    await page.goto(tableOf(1));
    await button(page, 'Compact view').click();
    for (const top of [400, 300]) {
      await page.locator('app-stack-table').evaluate((table, y) => table.scrollTo(0, y), top);
      await dealtWith(page);
    }
    await button(page, 'Full view').click();
    await expect(unit(page, '#14-01')).toBeInViewport();
    await dealtWith(page);
    await button(page, 'Compact view').click();
  });
});

test(
  'units never appear under the name of another plan',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    const live = joined(page);
    await page.goto(tableOf(1));
    await Promise.all([live, expect(unit(page, '#20-01')).toBeVisible()]);

    await control.next('getunitstable', { pending: true });
    const refresh = page.waitForRequest('**/getunitstable');
    await control.socket({ room: HARBOUR_ONE });
    await refresh;
    await choosePlan(page, 'Tower C');
    await expect(page.getByRole('grid', { name: 'Tower C' })).toBeVisible();
    await replyLate(page, control, 'getunitstable');
    await expect(unit(page, '#20-01')).toBeHidden();

    expectedErrors.push(NO_REPLY);
    await control.next('getunitstable', { fail: 500 });
    await choosePlan(page, 'Tower B');
    await answer(page, 'The stack plan could not be loaded.');
    await expect(chooser(page)).toHaveText('Tower C');
    // It is brought up to date, in case the failed request has overtaken an update.
    await expect
      .poll(async () => (await control.log('getunitstable')).at(-1)?.body['SiteplanId'])
      .toBe(idOf('plan', 103));
  },
);

test(
  'a tall tower draws what is near the view, and the keyboard reaches the rest',
  { tag: '@desktop' },
  async ({ page }) => {
    await page.goto(tableOf(9));
    await expect(unit(page, '#60-01')).toBeVisible();
    expect(await page.getByRole('gridcell').count()).toBeLessThan(200);

    await page.getByRole('grid').focus();
    for (let step = 0; step < 40; step++) await page.keyboard.press('ArrowRight');
    await expect(unit(page, '#59-20')).toBeFocused();
    await expect(unit(page, '#59-20')).toBeInViewport();

    await page.locator('app-stack-table').evaluate((table) => table.scrollTo(0, 1e5));
    await expect(unit(page, '#01-01')).toBeInViewport();
    await unit(page, '#01-01').press('Enter');
    await expect(page).toHaveURL(/unit-details/);
  },
);

test('a table polls while the socket refuses it', { tag: '@phone' }, async ({ page, control }) => {
  await page.clock.install();
  await control.socket({ refuse: true });
  await page.goto(tableOf(1));
  await expect(unit(page, '#20-01')).toBeVisible();
  const reply = { Units: null, Message: 'All gone.' };
  await control.next('getunitstable', { reply, times: 99 });
  // The first time may pass before the socket is known to refuse.
  await expect(async () => {
    await page.clock.fastForward(45_000);
    await expect(page.getByText('All gone.')).toBeVisible({ timeout: 5000 });
  }).toPass();
});

test(
  'an address opens no plan that is hidden or unknown',
  { tag: '@desktop' },
  async ({ page, control }) => {
    for (const hidden of [tableOf(18), `/project/${idOf('project', 18)}/stackplan-overview/full`]) {
      await page.goto(hidden);
      await expect(page).toHaveURL('/project-list');
    }
    await page.goto(tableOf(1, 99));
    await expect(page.getByRole('alertdialog')).toBeVisible();
    expect(await control.log('getunitstable')).toEqual([]);
  },
);
