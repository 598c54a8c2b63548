import type { Page } from '@playwright/test';
import { isoDay, moment } from '../demo/records/calendar';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { chooseAction, leadCard } from './lead-cards';
import { sentByWhatsApp } from './media';
import { sentTo } from './organisation';
import { Phone } from './phone';
import { answer, barriers, button, dealtWith, leavePage, NO_REPLY, replyLate } from './screen';
import { ANN } from './session';
import { doubleTap, swipe } from './touch';

test.use({ user: ANN });

const [DANA, NILS, UNASSIGNED, DANA_IN_QUAY] = [1, 2, 15, 13].map((n) => idOf('lead', n));
const address = (id?: string) => `/lead-management/lead-detail/${id}`;

/** The lead's page that is on screen. */
const detail = (page: Page) => page.locator('app-lead-detail:not(.ion-page-hidden)').last();
const named = (page: Page, name: string) => detail(page).getByRole('button', { name, exact: true });
const heading = (page: Page, name: string) => detail(page).getByRole('heading', { name });
const tab = (page: Page, name: string) =>
  detail(page).locator('app-nv-radio-tab').getByRole('button', { name });
const card = (page: Page, text: string) =>
  detail(page).locator('section > app-nv-task').filter({ hasText: text }).first();
const modal = (page: Page) => page.locator('ion-modal.show-modal');

async function add(page: Page, what: string): Promise<void> {
  await named(page, 'Add').click();
  await page.locator('app-add-menu').getByRole('button', { name: what }).click();
}

async function saveModal(page: Page): Promise<void> {
  await modal(page).getByRole('button', { name: /^Save/ }).click();
  await expect(modal(page)).toHaveCount(0);
}

async function switchTo(page: Page, from: string, to: string): Promise<void> {
  await named(page, from).click();
  await page.getByRole('radio', { name: to }).click();
  await expect(named(page, to)).toBeVisible();
}

/** Runs `act` while no request for tasks gets a reply. */
async function withoutTasks(page: Page, act: () => Promise<void>): Promise<void> {
  await page.route('**/TaskListForLead', (route) => route.abort());
  await act();
  await page.unroute('**/TaskListForLead');
}

const scrollToEnd = (page: Page) => detail(page).locator('app-more-cards').scrollIntoViewIfNeeded();

test(
  'a task is added and completed with a stage move, and both enter the timeline',
  { tag: '@phone' },
  async ({ page }) => {
    await page.goto(address(DANA));
    await expect(heading(page, 'Upcoming (5)')).toBeAttached();
    expect(await barriers(page, 'app-lead-detail')).toEqual([]);

    await named(page, 'Add').click();
    await expect(page.locator('app-add-menu')).toBeVisible();
    expect(await barriers(page, 'ion-popover')).toEqual([]);
    await page.goBack();
    await expect(page.locator('app-add-menu')).toBeHidden();
    await add(page, 'Task');
    await modal(page).getByRole('textbox', { name: 'Title' }).fill('Agree on the price');
    const day = isoDay(moment(2)).split('-').reverse().join('/');
    await modal(page).getByRole('textbox', { name: 'Date' }).fill(day);
    await modal(page).getByRole('textbox', { name: 'Time' }).fill('08:30 AM');
    await saveModal(page);
    await expect(card(page, 'Agree on the price')).toContainText('8:30 AM');

    await card(page, 'Agree on the price').getByRole('checkbox').click();
    await modal(page).locator('app-remark-field ion-select').click();
    await page.getByRole('radio', { name: 'Call again tomorrow' }).click();
    await modal(page).getByRole('checkbox', { name: 'Move the lead' }).click();
    await saveModal(page);
    await expect(detail(page).locator('app-lead-header')).toContainText(/negotiation/i);
    await expect(card(page, 'Agree on the price')).toContainText('Call again tomorrow');

    await tab(page, 'Life cycle').click();
    const events = detail(page).locator('app-timeline-event');
    await expect(events.nth(0)).toContainText(/viewing.*negotiation/i);
    await expect(events.nth(1)).toContainText('Agree on the price');
    await expect(async () => {
      await scrollToEnd(page);
      await expect(events).toHaveCount(44, { timeout: 1000 });
    }).toPass();
    await expect(heading(page, 'Previous interest (2)')).toBeAttached();
  },
);

test(
  'a note is written and bookmarked, calls are linked, a template is sent',
  { tag: '@phone' },
  async ({ page, context, control }) => {
    await page.goto(address(DANA));
    const calls = detail(page).locator('app-call-logs');
    const slide = calls.locator('article:not([inert])');
    await expect(slide.getByRole('button', { name: 'Save' })).toBeDisabled();
    await slide.locator('legend').scrollIntoViewIfNeeded();
    await swipe(page, slide.locator('legend'), { x: -280 });
    await expect(slide).toContainText('Inbound');
    await slide.getByRole('radio', { name: 'Call back' }).check();
    await slide.getByRole('button', { name: 'Save' }).click();
    await expect(card(page, 'Call back')).toContainText('Inbound');
    await expect(calls.locator('article')).toHaveCount(2);
    await slide.getByRole('radio', { name: 'Create a new call task' }).check();
    await slide.getByRole('button', { name: 'Save' }).click();
    await expect(calls.locator('article')).toHaveCount(1);
    await expect(card(page, 'Called')).toBeAttached();

    await add(page, 'Note');
    await modal(page).getByRole('textbox').fill('Moves in May');
    await saveModal(page);
    await card(page, 'Moves in May').getByRole('button', { name: 'Bookmarked' }).click();
    await expect(page.getByText('Bookmark added.')).toBeVisible();
    const chips = detail(page).getByRole('group', { name: 'Filter' });
    await chips.getByRole('button', { name: 'Bookmarked' }).click();
    await expect(heading(page, 'Notes (2)')).toBeAttached();
    await chips.getByRole('button', { name: 'Phone' }).click();
    await button(page, 'Clear all filters').click();
    await expect(heading(page, 'Notes (6)')).toBeAttached();
    expect((await sentTo(control, 'TaskListForLead')).slice(-3)).toMatchObject([
      { Filter: { Type: [], BookMarked: true, PageIndex: 1 } },
      { Filter: { Type: [13], BookMarked: true, PageIndex: 1 } },
      { Filter: { PageIndex: 1 } },
    ]);

    await detail(page).locator('app-lead-header').getByRole('button', { name: 'WhatsApp' }).click();
    await button(page, 'Select template').click();
    const select = modal(page).getByRole('button', { name: 'Select' }).first();
    const text = await sentByWhatsApp(context, () => select.click());
    expect(text).toBe('Hi Dana,\nthank you for asking about Harbour One.');
  },
);

test('a corrected name changes nothing else', { tag: '@desktop' }, async ({ page }) => {
  await page.goto('/lead-management');
  await page.getByText('Ongoing').click();
  await leadCard(page, 'Dana Koh').click();
  await tab(page, 'Details').click();
  await named(page, 'More details').click();
  const values = detail(page).locator('app-details-tab dd');
  await expect(values).toHaveCount(12);
  const [, ...others] = await values.allInnerTexts();

  await named(page, 'Edit').click();
  const form = page.locator('app-lead-generate');
  await form.getByRole('textbox', { name: 'Name' }).fill('Dana Koh Li');
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(values).toHaveText(['Dana Koh Li', ...others]);
  await expect(page.locator('app-nv-breadcrumb:visible')).toContainText('Dana Koh Li');
  await page.goBack();
  await expect(leadCard(page, 'Dana Koh Li')).toBeVisible();
});

test(
  'another record of the same person shows nothing of the first',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await page.goto(address(DANA));
    await tab(page, 'Units(2)').click();
    await expect(named(page, '#05-02')).toBeVisible();
    await control.next('GetUnitInterestByLead', { pending: true });
    await switchTo(page, 'Harbour One', 'Quay Two');
    await replyLate(page, control, 'GetUnitInterestByLead');
    await expect(page).toHaveURL(address(DANA_IN_QUAY));
    await expect(tab(page, 'Units (0)')).toHaveAttribute('aria-current', 'true');
    await expect(page.locator('app-lead-detail')).toHaveCount(1);

    await button(page, 'Add unit interest').click();
    await expect(page).toHaveURL(/unit-interest-form/);
    expect(await control.log('GetUnitInterestDetail')).toEqual([]);
    await leavePage(page);
    await named(page, 'E-mail').click();
    await expect(page).toHaveURL('/email');
    await leavePage(page);
    await expect(page).toHaveURL(address(DANA_IN_QUAY));

    await switchTo(page, 'Quay Two', 'Harbour One');
    await detail(page)
      .locator('app-units-tab')
      .getByRole('button', { name: 'More' })
      .last()
      .click();
    await button(page, 'Delete').click();
    await answer(page, 'Delete this unit interest?');
    await expect(tab(page, 'Units(1)')).toBeVisible();
    await expect(named(page, '#06-02')).toBeHidden();
  },
);

test(
  'a notice opens another lead, over which a late reply opens nothing',
  { tag: '@phone' },
  async ({ page, control }) => {
    const phone = await Phone.around(page, 'android');
    await page.goto(address(DANA));
    await control.next('GetLeadSourceCamapingList', { pending: true });
    await named(page, 'View all').click();
    await expect.poll(() => control.log('GetLeadSourceCamapingList')).toHaveLength(1);

    const data = { DeepLink: 'LEAD_DETAIL', DeepLinkParam: `{'LeadId':'${NILS}'}` };
    await phone.tell('FirebaseMessaging', 'notificationActionPerformed', {
      notification: { data },
    });
    await expect(heading(page, 'Nils Berg')).toBeVisible();
    await expect(page).toHaveTitle('Lead · Norvale');
    await replyLate(page, control, 'GetLeadSourceCamapingList');
    await tab(page, 'Units (0)').click();
    await expect(heading(page, 'No unit interests yet')).toBeVisible();
    await expect(modal(page)).toHaveCount(0);

    await phone.pressBack();
    await expect(heading(page, 'Dana Koh')).toBeVisible();
    await named(page, 'View all').click();
    await expect(modal(page).getByRole('listitem')).toHaveText([/Portal/, /Walk-in/, /Old fair/]);
    expect(await control.log('GetLeadSourceCamapingList')).toHaveLength(1);
  },
);

test(
  'a double tap logs one call, on each screen that offers it',
  { tag: '@phone' },
  async ({ page, control }) => {
    const expectOneMore = async (calls: number) => {
      await dealtWith(page);
      await expect.poll(() => control.log('AddTask')).toHaveLength(calls);
    };
    await page.goto('/home');
    await doubleTap(page, page.locator('app-nv-overdue-task .contact .owicon-phone-o').first());
    await expectOneMore(1);
    await page.goto(address(DANA));
    await doubleTap(page, named(page, 'Call'));
    await expectOneMore(2);
    await card(page, 'Phone').click();
    await doubleTap(page, modal(page).getByRole('button', { name: 'Call now' }));
    await expectOneMore(3);
    await page.goto(address(DANA));
    await tab(page, 'Details').click();
    await doubleTap(page, named(page, '+65 81234567'));
    await expectOneMore(4);
  },
);

test.describe('where the server places the calls', () => {
  test.use({ user: 'gil@calls.test' });

  test(
    'a call is asked for once, and shows among the tasks',
    { tag: '@phone' },
    async ({ page, control }) => {
      await page.goto(address(NILS));
      await expect(heading(page, 'No tasks yet')).toBeVisible();
      await control.next('AddTask', { pending: true });
      await named(page, 'Call').dblclick();
      await expect(page.getByText('Starting the call')).toBeVisible();
      await expect.poll(() => control.log('AddTask')).toHaveLength(1);
      await control.release('AddTask');
      await page.getByText('Call started').click();
      await expect(card(page, 'Called')).toBeVisible();
      expect(await sentTo(control, 'AddTask')).toMatchObject([{ Type: 13, Taskaction: 1 }]);
      expect(await control.log('TaskListForLead')).toHaveLength(2);
    },
  );
});

test(
  'a lead without anything shows its zero states, and can be deleted',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto(address(NILS));
    await expect(heading(page, 'No tasks yet')).toBeVisible();
    await tab(page, 'Units (0)').click();
    await expect(heading(page, 'No unit interests yet')).toBeVisible();
    await tab(page, 'Productivity').click();
    await expect(heading(page, 'No activity yet')).toBeVisible();
    await named(page, 'This month').click();
    await button(page, 'Lifetime').click();
    await expect(named(page, 'Lifetime')).toBeVisible();
    await expect
      .poll(() => sentTo(control, 'GetProductivityInfo'))
      .toMatchObject([{ DateRange: 4 }, { DateRange: 99 }]);

    await chooseAction(detail(page).locator('app-lead-header'), 'Delete');
    await answer(page, 'Nils Berg', 'Delete');
    await expect(page).toHaveURL('/lead-management');
    await page.goto(address(NILS));
    await expect(detail(page)).toContainText('This lead no longer exists.');
    await page.goto(address(UNASSIGNED));
    await add(page, 'Task');
    await answer(page, 'assign the lead');
  },
);

test(
  'the figures of another period don’t stand in for those that failed',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto(address(DANA));
    await control.next('GetProductivityInfo', { reply: { Code: '1', Error: { Code: '1' } } });
    await tab(page, 'Productivity').click();
    await expect(named(page, 'Reload')).toBeVisible();
    await expect(heading(page, 'Activity summary')).toHaveCount(0);
    await named(page, 'Reload').click();
    await expect(heading(page, 'Activity summary')).toBeVisible();

    await control.next('GetProductivityInfo', { fail: 500 });
    await named(page, 'This month').click();
    await button(page, 'Lifetime').click();
    await expect(named(page, 'Reload')).toBeVisible();
    await expect(heading(page, 'Activity summary')).toHaveCount(0);
  },
);

test(
  'failures show no zero state, and the tasks never wait for the project',
  { tag: '@desktop' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await control.next('LeadDetail', { fail: 500 });
    await page.goto(address(DANA));
    await expect(heading(page, 'Error')).toBeVisible();
    await expect(named(page, 'Back')).toBeVisible();

    await control.next('SyncPropertySettings', { pending: true });
    await withoutTasks(page, async () => {
      await page.reload();
      await expect(named(page, 'Reload')).toBeVisible();
      await expect(detail(page).locator('app-nv-zero-state')).toContainText('There was an error');
    });
    await tab(page, 'Tasks').click();
    await expect(heading(page, 'Completed (10)')).toBeAttached();
    await expect(tab(page, 'Units')).toHaveCount(0);
    await control.release('SyncPropertySettings');

    // A failed page is asked for again, and leaves the cards and the choice for a call alone.
    const choice = detail(page).getByRole('radio', { name: 'Call back' }).first();
    await choice.check();
    const player = await card(page, 'Call about the loan').locator('audio').elementHandle();
    await withoutTasks(page, async () => {
      await scrollToEnd(page);
      await expect(named(page, 'Reload')).toBeAttached();
    });
    await expect(async () => {
      await card(page, 'Call back').click({ trial: true });
      await scrollToEnd(page);
      await expect(heading(page, 'Completed (25)')).toBeAttached({ timeout: 1000 });
    }).toPass();
    expect(await player?.evaluate((audio) => audio.isConnected)).toBe(true);
    await expect(choice).toBeChecked();

    // A refused list must not pass for an empty one, or a second interest would be started.
    await control.next('GetUnitInterestByLead', { reply: { Code: '1' } });
    await add(page, 'Unit interest');
    await answer(page, 'The unit interests could not be loaded.');
    await add(page, 'Unit interest');
    await expect(page).toHaveURL(/unit-interest-form/);
    expect(await control.log('GetUnitInterestDetail')).toHaveLength(1);
  },
);

test(
  'scrolling back up brings the compact bar and the way to the top',
  { tag: '@phone' },
  async ({ page }) => {
    await page.goto(address(DANA));
    await card(page, 'Call back').scrollIntoViewIfNeeded();
    const bar = detail(page).locator('ion-header');
    await expect(bar).toBeHidden();
    await swipe(page, { x: 200, y: 300 }, { y: 200 });
    await expect(bar).toBeVisible();
    await expect(bar).toContainText('Dana Koh');
    await named(page, 'Back to top').click();
    await expect(heading(page, 'Dana Koh')).toBeInViewport();
    await expect(bar).toBeHidden();
  },
);
