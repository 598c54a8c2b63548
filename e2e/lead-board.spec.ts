import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { indexList } from '#core/functions/lists';
import { expect, test } from './fixture';
import { chooseAction, leadCard, pick, submitAction } from './lead-cards';
import { sentTo } from './organisation';
import { answer, barriers, button, dealtWith, modal, nextReply, NO_REPLY } from './screen';
import { GRACE } from './session';
import { type Finger, pressUntil, swipe } from './touch';

test.use({ user: GRACE });

const MIDDLE = { x: 195, y: 500 };
const RIGHT_EDGE = { x: 370, y: 500 };

const lane = (page: Page, name: string) => page.getByRole('region', { name });
const ghost = (page: Page) => page.locator('#shadowElement');
async function lift(page: Page, name: string): Promise<Finger> {
  await expect(ghost(page)).toBeHidden(); // that of the last drag
  return pressUntil(page, leadCard(page, name), ghost(page));
}
const expectInView = (page: Page, name: string) =>
  expect(lane(page, name)).toBeInViewport({ ratio: 0.95 });
const move = (lead: number, StageId: string, Confirm: boolean, Remarks = '') => ({
  lstStageUpdateRequest: [{ BuyerId: idOf('lead', lead), StageId, Remarks }],
  Confirm,
});

/** Rests at the right edge for some lanes. The page's clock is stopped, so that a slow test pages no further. */
async function carryOn(page: Page, finger: Finger, lanes = 1): Promise<void> {
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 10_000);
  await finger.moveTo(RIGHT_EDGE);
  await page.clock.runFor(1200 * lanes);
  await finger.moveTo(MIDDLE);
  await page.clock.resume();
}

test.beforeEach(async ({ page }) => {
  await page.clock.install();
  await page.goto('/lead-management');
  await button(page, 'Choose a view').click();
  await page.getByRole('radio', { name: 'Pipeline view' }).click();
  await expect(lane(page, 'New')).toContainText('nils berg');
  await expect(page.locator('ion-action-sheet, .custom-loading')).toHaveCount(0);
  // The board returns to its first lane two seconds after it has loaded.
  await page.clock.runFor(2000);
});

test(
  'swipes page the lanes, and a long press drags a card',
  { tag: '@phone' },
  async ({ page, control }) => {
    expect(await barriers(page)).toEqual([]);
    await swipe(page, leadCard(page, 'nils berg'), { x: -150 });
    await expectInView(page, 'Contacted');
    await swipe(page, MIDDLE, { x: 150 });
    await expectInView(page, 'New');

    // Neither a move nor the click that follows a long press.
    await (await lift(page, 'nils berg')).up();
    const cancelled = await lift(page, 'nils berg');
    await carryOn(page, cancelled);
    await cancelled.cancel();
    await expect(ghost(page)).toBeHidden();
    await expectInView(page, 'Contacted');

    const finger = await lift(page, 'omar aziz');
    await carryOn(page, finger);
    await expect(lane(page, 'Viewing')).toHaveClass(/lane-hover/);
    await finger.up();
    await expect(lane(page, 'Viewing')).toContainText('omar aziz');
    await expectInView(page, 'Viewing');
    await expect.poll(() => sentTo(control, 'UpdateStage')).toMatchObject([move(4, 'S3', false)]);

    await leadCard(page, 'omar aziz').click();
    await page.locator('app-lead-header').getByRole('button', { name: 'Favourite' }).click();
    await expect(page.getByText('Added to the favourites.')).toBeVisible();
    await Promise.all([nextReply(page, 'leadpipeline'), page.goBack()]);
    await page.clock.runFor(3000);
    await expectInView(page, 'Viewing');
  },
);

test(
  'a finger that trembles lifts a card, too, but not beside a second one',
  { tag: '@phone' },
  async ({ page }) => {
    const card = leadCard(page, 'nils berg');
    // Safari's events: Chromium keeps the first pixels of a real finger back.
    const touch = (type: string, ...places: number[]) => {
      const touches = places.map((clientX, identifier) => ({ identifier, clientX, clientY: 300 }));
      return card.dispatchEvent(type, { touches, changedTouches: touches.slice(-1) });
    };
    await touch('touchstart', 100);
    await touch('touchstart', 100, 200);
    await page.clock.runFor(1000);
    await expect(ghost(page)).toBeHidden();
    await touch('touchstart', 100);
    await touch('touchmove', 110);
    await expect(ghost(page)).toBeVisible();
  },
);

test(
  'a question of the service is confirmed, and a block is shown',
  { tag: '@phone' },
  async ({ page, control }) => {
    await control.next('UpdateStage', { reply: { Code: '105', Error: { Code: '105' } } });
    const asked = await lift(page, 'nils berg');
    await carryOn(page, asked);
    // No stage: the lead is still in the lane where the board shows it.
    await control.next('LeadDetail', { reply: { StageId: '' } });
    await asked.up();
    await expect(lane(page, 'Contacted')).toContainText('nils berg');
    await expect(page.locator('.custom-loading')).toBeHidden();

    await swipe(page, MIDDLE, { x: 150 });
    await expectInView(page, 'New');
    const blocked = await lift(page, 'rosa vega');
    await carryOn(page, blocked);
    await blocked.up();
    await answer(page, 'This lead is blocked');
    const moves = [move(2, 'S2', false), move(2, 'S2', true), move(5, 'S2', false)];
    expect(await sentTo(control, 'UpdateStage')).toMatchObject(moves);
  },
);

test(
  'a lead that a colleague has moved is not dropped over that',
  { tag: '@phone' },
  async ({ page, control }) => {
    const finger = await lift(page, 'nils berg');
    await carryOn(page, finger);
    await control.next('LeadDetail', { reply: { StageId: 'S3' } });
    await finger.up();
    await answer(page, 'This has changed in the meantime');
    await expect(lane(page, 'Viewing')).toContainText('nils berg');
    expect(await control.log('UpdateStage')).toEqual([]);
  },
);

test(
  'a reload after a filter that failed keeps the lane in view',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await swipe(page, leadCard(page, 'nils berg'), { x: -150 });
    await expectInView(page, 'Contacted');
    await control.next('leadpipeline', { fail: 500 });
    await button(page, 'Hot').click();
    await button(page, 'Reload').click();
    await expectInView(page, 'Contacted');
    await page.clock.runFor(2000);
    await dealtWith(page);
    await expectInView(page, 'Contacted');
  },
);

test('a lane of thousands draws its cards as one reads on, and keeps the place until a new filter', async ({
  page,
}) => {
  await page.route('**/leadpipeline', async (route) => {
    const reply = (await (await route.fetch()).json()) as { LeadsLists: [{ Leads: object[] }] };
    const [first] = reply.LeadsLists;
    const lead = first.Leads[0]!;
    const copy = (n: number) => ({ ...lead, Id: `lead-${n}`, Name: `Lead ${n}` });
    first.Leads = indexList(3000).map((n) => (n === 50 ? lead : copy(n)));
    await route.fulfill({ json: reply });
  });
  await button(page, 'Hot').click();
  const cards = lane(page, 'New').locator('app-lead-list-item');
  await expect(cards.first()).toContainText('lead 0');
  expect(await cards.count()).toBeLessThan(50);
  await expect(async () => {
    await cards.last().scrollIntoViewIfNeeded();
    expect(await cards.count()).toBeGreaterThan(50);
  }).toPass();

  await cards.nth(50).click();
  await page.locator('app-lead-header').getByRole('button', { name: 'Favourite' }).click();
  await expect(page.getByText('Removed from the favourites.')).toBeVisible();
  await Promise.all([nextReply(page, 'leadpipeline'), page.goBack()]);
  await expect(cards.nth(50)).toBeInViewport();

  await button(page, /^Filter/).click();
  await modal(page).getByRole('button', { name: 'Cold' }).click();
  await modal(page).getByRole('button', { name: 'Filter' }).click();
  await expect(cards.first()).toBeInViewport();
});

test('a lead is lost for a reason', { tag: '@phone' }, async ({ page, control }) => {
  await button(page, 'Board settings').click();
  await page.getByRole('textbox', { name: 'Lost Leads height' }).fill('160');
  await button(page, 'Apply Changes').click();
  await expect(page.getByRole('dialog')).toBeHidden();

  const ontoArea = await lift(page, 'nils berg');
  await ontoArea.moveTo({ ...MIDDLE, y: 720 });
  await expect(page.locator('.exit-pool-active')).toBeVisible();
  await ontoArea.up();
  await pick(page, 'Reason', 'Price');
  await submitAction(page, 'Move');
  await expect(lane(page, 'Lost')).toContainText('nils berg');
  await expect(page.locator('.custom-loading')).toBeHidden();

  const intoLane = await lift(page, 'mia chua');
  await carryOn(page, intoLane, 6);
  await intoLane.up();
  await pick(page, 'Reason', 'Location');
  await submitAction(page, 'Move');
  await expect(lane(page, 'Lost')).toContainText('mia chua');
  const moves = [
    [move(2, 'S7', false), move(2, 'S7', true, 'R1')],
    [move(3, 'S7', false), move(3, 'S7', true, 'R2')],
  ];
  expect(await sentTo(control, 'UpdateStage')).toMatchObject(moves.flat());
});

test(
  'a mouse scrolls the lanes and moves a lead by its menu',
  { tag: '@desktop' },
  async ({ page }) => {
    expect(await barriers(page)).toEqual([]);
    await chooseAction(leadCard(page, 'nils berg'), 'Move to another stage');
    await pick(page, 'Pipeline stage', 'Won');
    await submitAction(page, 'Move');
    await expect(lane(page, 'Won')).toContainText('nils berg');
    await expect(lane(page, 'Won')).not.toBeInViewport();
    await leadCard(page, 'mia chua').hover();
    await page.mouse.wheel(2000, 0);
    await expect(leadCard(page, 'nils berg')).toBeInViewport();

    await button(page, 'Choose a view').click();
    await page.getByRole('radio', { name: 'List view' }).click();
    await expect(page.getByRole('heading', { name: /^Completed \(/ })).toBeVisible();
  },
);
