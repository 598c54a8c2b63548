import type { Locator, Page } from '@playwright/test';
import { EmptyGuid } from '#core/constants/lead-codes';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { group, pickLead, press } from './forms';
import { chooseAction, leadCard, leadCards, pick, submitAction } from './lead-cards';
import { sentTo } from './organisation';
import { Phone } from './phone';
import {
  alertOf,
  barriers,
  button,
  isWide,
  leavePage,
  lookAway,
  nextReply,
  NO_REPLY,
  replyLate,
  topOf,
} from './screen';
import { BEN, GRACE } from './session';
import { longPress, swipe } from './touch';
import { unitCards } from './units';

const header = (page: Page) => page.locator('app-lead-management ion-header');
const chip = (page: Page, name: string) =>
  page.locator('app-nv-quick-filter').getByRole('button', { name });
async function filterBy(page: Page, ...chips: string[]): Promise<void> {
  const modal = page.locator('app-filter-leads');
  await header(page)
    .getByRole('button', { name: /^Filter/ })
    .click();
  for (const name of chips) await modal.getByRole('button', { name }).click();
  await modal.getByRole('button', { name: 'Filter', exact: true }).click();
  await expect(modal).toBeHidden();
}

async function saveBallot(page: Page): Promise<void> {
  const buyers = page.locator('app-ballot-form').getByRole('region', { name: 'Buyer' });
  await page.locator('app-quick-links').getByRole('button', { name: 'Ballots' }).click();
  await page.locator('app-nv-ballot').filter({ hasText: 'B-6002' }).click();
  await press(buyers, 'Edit');
  await press(buyers, 'Add buyer');
  await pickLead(group(buyers, 'Buyer 2'), 'Mia Chua');
  await press(page.locator('app-ballot-form'), 'Save');
  await expect(group(buyers, 'Buyer 2')).toHaveCount(0);
}

async function openBookingForm(page: Page): Promise<Locator> {
  await page.locator('app-quick-links').getByRole('button', { name: 'Units' }).click();
  await unitCards(page).filter({ hasText: 'Available' }).first().click();
  await button(page, 'Sell / Reserve').click();
  return page.locator('app-booking-detail');
}

async function reserveUnit(page: Page): Promise<void> {
  const form = await openBookingForm(page);
  await pickLead(group(form, 'Buyer'), 'Dana Koh');
  await press(form, 'Add Buyer');
  await pickLead(group(form, 'Buyer 2'), 'Mia Chua');
  await press(form, 'Reserve');
  await expect(form).toHaveCount(0);
}

async function backToLead(page: Page): Promise<void> {
  for (const opened of ['unit or ballot', 'its list', 'project'])
    await test.step(`leaves the ${opened}`, () => leavePage(page));
}

test.describe('a manager', () => {
  test.use({ user: GRACE });
  test.beforeEach(async ({ page, control }) => {
    await page.goto('/lead-management');
    await expect(leadCards(page)).toHaveCount(30);
    await control.clearLog();
  });

  test('filters and sorts, and Back returns to the same row', async ({ page, control }) => {
    expect(await barriers(page)).toEqual([]);
    await chip(page, 'Viewing').click();
    await chip(page, 'Favourite').click();
    await filterBy(page, 'Idle', 'Favourite', 'Cold', 'Overdue tasks');
    await expect(chip(page, 'Favourite')).toHaveAttribute('aria-pressed', 'false');
    await button(page, 'Clear all filters').click();
    await expect(leadCards(page)).toHaveCount(30);

    const sort = button(page, /^Sort by/);
    const { x, y, height } = (await sort.boundingBox())!;
    await sort.click();
    const name = page.getByRole('radio', { name: 'Name' });
    await expect(name).toBeVisible();
    if (isWide(page)) {
      const list = (await page.locator('.action-sheet-group').boundingBox())!;
      expect(list.x).toBeCloseTo(x, 0);
      expect(list.y).toBeCloseTo(y + height + 4, 0);
    }
    await name.click();
    await chip(page, 'New').click();
    await expect(page.getByRole('heading', { name: 'Ongoing' })).toBeHidden();
    const requests = await sentTo(control, 'LeadList');
    expect(requests[2]).toMatchObject({ Filter: { Stage: ['S3'], Tag: [EmptyGuid], Task: [0] } });
    expect(requests.at(-1)).toMatchObject({ Filter: { Stage: ['S1'] }, Sort: { Order: 'ASC' } });

    await leadCards(page).last().scrollIntoViewIfNeeded();
    const card = leadCards(page).nth(12);
    await card.click({ trial: true });
    const place = await topOf(card);
    await card.click();
    await expect(page).toHaveURL(/lead-detail\/.+/);
    await expect(card).toBeHidden();
    await page.goBack();
    await expect.poll(() => topOf(card)).toBe(place);
    await expect(chip(page, 'New')).toHaveAttribute('aria-pressed', 'true');
    const later = (await sentTo(control, 'LeadList')).slice(requests.length);
    expect(later.map(({ PageIndex }) => PageIndex)).not.toContain(1);
  });

  test(
    'gets a page that failed once more',
    { tag: '@phone' },
    async ({ page, control, expectedErrors }) => {
      expectedErrors.push(NO_REPLY);
      await control.next('LeadList', { fail: 500 });
      await leadCards(page).last().scrollIntoViewIfNeeded();
      await button(page, 'Reload').click();
      await expect(leadCards(page).nth(30)).toBeAttached();
      const requests = await sentTo(control, 'LeadList');
      expect(requests.map(({ PageIndex }) => PageIndex).slice(0, 2)).toEqual([2, 2]);
    },
  );

  test(
    'sees no old leads under a filter that failed',
    { tag: '@phone' },
    async ({ page, control, expectedErrors }) => {
      expectedErrors.push(NO_REPLY);
      const showBoard = async () => {
        await button(page, 'Choose a view').click();
        await page.getByRole('radio', { name: 'Pipeline view' }).click();
      };
      const refusal = { reply: { Code: '1', LeadsLists: [] } };
      for (const [endpoint, failure] of [
        ['LeadList', { fail: 500 }],
        ['leadpipeline', refusal],
      ] as const) {
        if (endpoint === 'leadpipeline') await showBoard();
        await expect(leadCards(page).first()).toBeVisible();
        await control.next(endpoint, failure);
        await chip(page, 'Hot').click();
        await expect(button(page, 'Reload')).toBeVisible();
        await expect(leadCards(page)).toHaveCount(0);
        await expect(chip(page, 'Hot')).toHaveAttribute('aria-pressed', 'true');

        await button(page, 'Reload').click();
        await expect(leadCards(page).first()).toContainText('Hot');
        await expect(button(page, 'Reload')).toBeHidden();
      }
    },
  );

  test(
    'gets no page beyond the one that was scrolled to',
    { tag: '@phone' },
    async ({ page, control }) => {
      // Only the first group grows, above the reader, so the end of the list stays in view.
      const group = (Title: string, Count: number, length: number, page = 1) => ({
        Title,
        Count,
        Leads: Array.from({ length }, (_, row) => ({ Id: `${Title}-${page}-${row}`, Name: Title })),
      });
      const first = [group('New', 900, 50), group('Completed', 20, 20)];
      const second = [group('New', 900, 50, 2), group('Completed', 20, 0)];
      await control.next('LeadList', { reply: { LeadsLists: first } });
      await control.next('LeadList', { reply: { LeadsLists: second }, pending: true });
      await control.next('LeadList', { pending: true });
      await chip(page, 'Hot').click();
      await expect(leadCards(page)).toHaveCount(70);
      const scrollToEnd = () =>
        page.locator('app-more-cards').evaluate((end) => end.scrollIntoView());
      const askedAtEnd = () => scrollToEnd().then(() => control.log('LeadList'));

      await expect.poll(askedAtEnd).toHaveLength(2);
      await replyLate(page, control, 'LeadList');
      await expect(leadCards(page)).toHaveCount(120);
      await expect(leadCards(page).last()).toBeInViewport();
      expect(await control.log('LeadList')).toHaveLength(2);

      await leadCards(page).nth(60).click({ trial: true });
      await expect.poll(askedAtEnd).toHaveLength(3);
    },
  );

  test('gets a page for each further stroke at the end', async ({ page, control }) => {
    // Only the first group grows, and the other fills the window.
    const leads = (page: number, length: number) =>
      Array.from({ length }, (_, row) => ({ Id: `${page}-${length}-${row}`, Name: 'New' }));
    for (const page of [1, 2, 3, 4, 5]) {
      const first = { Title: 'New', Count: 900, Leads: leads(page, 50) };
      const last = { Title: 'Completed', Count: 20, Leads: page === 1 ? leads(page, 20) : [] };
      await control.next('LeadList', { reply: { LeadsLists: [first, last] } });
    }
    await control.next('LeadList', { pending: true });
    await chip(page, 'Hot').click();
    await expect(leadCards(page)).toHaveCount(70);
    const end = leadCards(page).last();
    await end.scrollIntoViewIfNeeded();
    await expect(leadCards(page)).toHaveCount(120);

    // As after a click on plain text.
    await page.evaluate(() => (document.activeElement as HTMLElement).blur());
    if (isWide(page)) await page.keyboard.press('End');
    else await swipe(page, end, { y: -100 });
    await expect(leadCards(page)).toHaveCount(170);
    expect(await control.log('LeadList')).toHaveLength(3);

    // A wheel that never rests makes one stroke after the other.
    await end.hover();
    const turning = setInterval(() => void page.mouse.wheel(0, 100), 30);
    await expect(leadCards(page)).toHaveCount(270);
    clearInterval(turning);
  });

  test('moves several leads at once', { tag: '@phone' }, async ({ page, control }) => {
    await longPress(page, leadCard(page, 'nils berg'), page.getByText('1 selected'));
    await leadCard(page, 'mia chua').tap();
    await expect(page.getByText('2 selected')).toBeVisible();
    expect(await barriers(page)).toEqual([]);
    await chooseAction(header(page), 'Move to another stage');
    await pick(page, 'Pipeline stage', 'Viewing');
    await submitAction(page, 'Move');

    await expect(page.getByRole('heading', { name: 'New (30)' })).toBeVisible();
    await expect(page.getByText('selected')).toBeHidden();
    const rows = (StageId: string) => [2, 3].map((n) => ({ BuyerId: idOf('lead', n), StageId }));
    expect(await sentTo(control, 'UpdateStage')).toMatchObject([
      { lstStageUpdateRequest: rows('S1'), Confirm: false },
      { lstStageUpdateRequest: rows('S3'), Confirm: true },
    ]);
  });

  test(
    'reassigns a lead in its place, and deletes it',
    { tag: '@desktop' },
    async ({ page, control }) => {
      const nils = leadCard(page, 'nils berg');
      await control.next('ReassignAgentList', { reply: { Code: '1', AgentLists: null } });
      await chooseAction(nils, 'Reassign');
      await button(page, 'Reload').click();
      await button(page, 'Sales representative').click();
      await page.locator('app-selected-lead').getByRole('button', { name: 'Ben Tan' }).click();
      await submitAction(page, 'Reassign');
      await expect(nils).toContainText('Ben Tan');
      expect(await control.log('LeadList')).toEqual([]);

      await chooseAction(nils, 'Delete');
      const question = alertOf(page).filter({ hasText: 'Delete this lead?' });
      await expect(question).toBeFocused();
      for (const key of ['Tab', 'Tab']) await page.keyboard.press(key);
      const agree = question.getByRole('button', { name: 'Delete' });
      await expect(agree).toHaveCSS('outline-style', 'solid');
      await agree.press('Enter');
      await expect(nils).toBeHidden();
      await expect(leadCards(page)).toHaveCount(30);
    },
  );

  test(
    'finds on return what was changed elsewhere',
    { tag: '@phone' },
    async ({ page, control }) => {
      const star = (card: Locator) => card.getByRole('button', { name: 'Favourite' });
      await button(page, 'Search').click();
      for (const name of ['nils berg', 'mia chua']) {
        await page.getByRole('searchbox').fill(name);
        const hit = page.locator('app-lead-search app-lead-list-item').filter({ hasText: name });
        await star(hit).click();
        await expect(page.locator('ion-toast')).toBeVisible();
        await expect(page.locator('ion-toast')).toBeHidden();
      }
      await page.goBack();
      await expect(star(leadCard(page, 'nils berg'))).toHaveAttribute('aria-pressed', 'true');
      await expect(star(leadCard(page, 'mia chua'))).toHaveAttribute('aria-pressed', 'false');
      expect(await control.log('LeadList')).toEqual([]);
    },
  );

  for (const { title, from, save } of [
    { title: 'a ballot', from: 'Mei Kaur', save: saveBallot },
    { title: 'a booking', from: 'Simon Sng', save: reserveUnit },
  ])
    test(
      `keeps the place in the list after ${title} with two buyers`,
      { tag: '@phone' },
      async ({ page }) => {
        const card = leadCard(page, from);
        // In the middle, the click doesn't scroll it any further.
        await card.evaluate((one) => one.scrollIntoView({ block: 'center' }));
        const place = await topOf(card);
        await card.click();
        await press(page.locator('app-lead-detail'), 'View project');
        await save(page);
        await backToLead(page);
        // The list reads the buyers' leads again, each in its place.
        await Promise.all([nextReply(page, 'LeadDetail'), leavePage(page)]);
        expect(await topOf(card)).toBe(place);
      },
    );

  test(
    'reloads the list after a booking whose form has no buyers',
    { tag: '@phone' },
    async ({ page, control }) => {
      await control.next('getBookingFormSetting', { reply: { BookFormConfig: {} } });
      await page.route('**/RequestBooking', (route) => route.fulfill({ json: { Code: '0' } }));
      await leadCard(page, 'Simon Sng').click();
      await press(page.locator('app-lead-detail'), 'View project');
      const form = await openBookingForm(page);
      await press(form, 'Reserve');
      await expect(form).toHaveCount(0);
      await backToLead(page);
      await Promise.all([nextReply(page, 'LeadList'), leavePage(page)]);
    },
  );

  test(
    'loses a lead that has left its filter, and keeps its place',
    { tag: '@phone' },
    async ({ page, control }) => {
      await chip(page, 'New').click();
      await expect(leadCards(page)).toHaveCount(10);
      await leadCards(page).last().scrollIntoViewIfNeeded();
      await expect(leadCards(page)).toHaveCount(20);
      const names = leadCards(page).locator('.name button');
      const others = (await names.allTextContents()).filter((_, place) => place !== 12);
      await control.clearLog();
      const card = leadCards(page).nth(12);
      // Its neighbours come on screen with it.
      await card.evaluate((element) => element.scrollIntoView({ block: 'center' }));
      await card.click();
      await chooseAction(page.locator('app-lead-detail app-lead-header'), 'Move');
      await pick(page, 'Pipeline stage', 'Viewing');
      await submitAction(page, 'Move');
      await expect(page.locator('app-lead-detail app-lead-header')).toContainText(/viewing/i);
      await page.goBack();
      await expect(names).toHaveText(others);
      await expect(names.nth(12)).toBeInViewport();
      expect(await control.log('LeadList')).toEqual([]);
    },
  );
});

test.describe('a sales person', () => {
  test.use({ user: BEN });

  test('accepts an offered lead', { tag: '@phone' }, async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto('/lead-management');
    const offer = page.locator('app-nv-new-leads');
    await expect(offer.getByRole('timer')).toContainText(/00:0\d:\d\d/);
    // Somebody else has it for a moment.
    await control.next('OfferedLeads', { reply: { OfferedBuyer: [] } });
    await lookAway(page, false);
    await expect(offer.getByRole('timer')).toBeHidden();
    await lookAway(page, false);
    await expect(offer.getByRole('timer')).toBeVisible();

    await control.next('AcceptOfferedBuyer', { fail: 500 });
    await button(page, 'Accept').click();
    await expect(page.locator('ion-toast')).toBeVisible();

    await button(page, 'Accept').click();
    await expect(page).toHaveURL(`/lead-management/lead-detail/${idOf('lead', 400)}`);
    await page.goBack();
    await expect(leadCard(page, 'iris calder')).toBeVisible();
    await expect(offer.getByRole('timer')).toBeHidden();
  });

  test(
    'gets the leads of a notice into the open list',
    { tag: '@phone' },
    async ({ page, control }) => {
      const phone = await Phone.around(page, 'android');
      const bubble = page.locator('#divIncomingLead');
      await page.goto('/lead-management');
      await chip(page, 'Hot').click();
      await chooseAction(header(page), 'Select several');
      await expect(bubble).toBeHidden();
      await control.clearLog();

      const notification = {
        body: 'Leads wait',
        data: { MessageType: '708', DeepLink: 'LEAD_LIST' },
      };
      await phone.tell('FirebaseMessaging', 'notificationActionPerformed', { notification });
      await expect(page.getByRole('heading', { name: 'New (7)' })).toBeVisible();
      await expect(page.getByText('0 selected')).toBeHidden();
      await expect(bubble).toBeVisible();
      await filterBy(page);
      const unassigned = { Filter: { Agent: [EmptyGuid], Status: [] } };
      await expect.poll(() => sentTo(control, 'LeadList')).toMatchObject([unassigned, unassigned]);
    },
  );
});
