import type { Page } from '@playwright/test';
import { readFile } from 'node:fs/promises';
import { UnitStatus } from '#core/constants/unit-codes';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { colleague, statusSetter, joined } from './live';
import { lastSent } from './organisation';
import { Phone } from './phone';
import {
  answer,
  barriers,
  button,
  leavePage,
  nextReply,
  NO_REPLY,
  replyLate,
  syncChangedProjects,
} from './screen';
import { ANN, BEN } from './session';
import { pinch, type Point, swipe } from './touch';

test.use({ user: BEN });

const HARBOUR_ONE = idOf('project', 1);
const GROUND = `/project/${HARBOUR_ONE}/site-plan/${idOf('plan', 151)}`;
/** Places on the plan's picture, which is 1600 pixels wide. */
const lot = (index: number) => ({
  x: 145 + 145 * (index % 10),
  y: 280 + 300 * Math.floor(index / 10),
});
const GATE = { x: 730, y: 1100 };
const POOL = { x: 1100, y: 1115 };

const picture = (page: Page) => page.locator('app-canvas-map img');
const pictureBox = async (page: Page) => (await picture(page).boundingBox())!;

/** Where a place of the plan lies in the window. */
async function onScreen(page: Page, { x, y }: Point): Promise<Point> {
  const box = await pictureBox(page);
  return { x: box.x + (x * box.width) / 1600, y: box.y + (y * box.width) / 1600 };
}

async function click(page: Page, place: Point): Promise<void> {
  await expect(page.locator('.custom-loading')).toBeHidden();
  const { x, y } = await onScreen(page, place);
  await page.mouse.click(x, y);
}

/** What is painted over a lot. */
async function paintOf(page: Page, index: number): Promise<string> {
  const [red = 0, green = 0, blue = 0, alpha] = await page.locator('canvas.items').evaluate(
    (canvas: HTMLCanvasElement, { x, y }) => {
      const { left, top, width } = canvas.getBoundingClientRect();
      const ratio = canvas.width / width;
      const context = canvas.getContext('2d')!;
      return [...context.getImageData((x - left) * ratio, (y - top) * ratio, 1, 1).data];
    },
    await onScreen(page, lot(index)),
  );
  if (!alpha) return 'nothing';
  if (red > 240 && blue < 40) return 'yellow';
  return red < 40 && green > 100 ? 'green' : 'other';
}

const shows = (page: Page, index: number, paint: string) =>
  expect.poll(() => paintOf(page, index)).toBe(paint);

/** Whether the layer of the pulses is redrawn within a few frames. */
const isPulsing = (page: Page) =>
  page.locator('canvas.pulses').evaluate(async (canvas: HTMLCanvasElement) => {
    const context = canvas.getContext('2d')!;
    context.globalAlpha = 0;
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
    return context.globalAlpha > 0;
  });

/** Opens the featured plan and returns its units, each with the index of its lot. */
async function openGround(page: Page) {
  const reply = page.waitForResponse('**/GetUnitsForSiteplan');
  await page.goto(GROUND);
  const { Units } = (await (await reply).json()) as {
    Units: { Id: string; Name: string; StatusId: number }[];
  };
  const units = Units.map((unit, index) => ({ ...unit, index }));
  const free = units.filter(({ StatusId }) => StatusId === UnitStatus.AVAILABLE);
  await shows(page, free[0]!.index, 'green');
  return { units, free, taken: units.find((unit) => !free.includes(unit))! };
}

/** Unticks a status in the filter, which starts with all of them, or ticks it again. */
async function toggleStatusFilter(page: Page, status: string): Promise<void> {
  await button(page, /^Filter/).click();
  const editor = page.locator('app-esales-filter');
  await editor.getByRole('button', { name: /^Status/ }).click();
  await page.locator('ion-modal').getByText(status, { exact: true }).click();
  await page
    .locator('ion-modal')
    .getByRole('button', { name: /^(Back|Close)$/ })
    .click();
  await editor.getByRole('button', { name: 'Filter', exact: true }).click();
  await expect(editor).toBeHidden();
}

test(
  'on the plan, fingers also make a page small again that they have enlarged',
  { tag: '@phone' },
  async ({ page }) => {
    await openGround(page);
    const scale = () => page.evaluate(() => visualViewport!.scale);
    await pinch(page, { x: 195, y: 28 }, 60, 200);
    await expect.poll(scale).toBeGreaterThan(2);
    await pinch(page, { x: 195, y: 500 }, 300, 20);
    await expect.poll(scale).toBe(1);
  },
);

test('fingers move the plan, open the drawer and a unit', { tag: '@phone' }, async ({ page }) => {
  const unit = (await openGround(page)).free[0]!;
  expect(await barriers(page)).toEqual([]);
  const fitted = await pictureBox(page);
  const centre = await onScreen(page, { x: 800, y: 600 });
  await pinch(page, centre, 60, 100);
  await expect.poll(async () => (await pictureBox(page)).width).toBeCloseTo(1600 * 0.6, 0);
  expect((await onScreen(page, { x: 800, y: 600 })).x).toBeCloseTo(centre.x, 0);

  const from = await onScreen(page, lot(unit.index));
  await swipe(page, centre, { x: centre.x - from.x, y: 40 });
  await shows(page, unit.index, 'green');
  await expect(page).toHaveURL(GROUND);

  await swipe(page, button(page, 'Unit status'), { y: -180 });
  await expect(page.getByRole('listitem').filter({ hasText: 'On hold' })).toBeInViewport();
  await button(page, 'Facilities').tap();
  await expect(page.locator('app-drawer .nv-markup')).toBeInViewport();
  await swipe(page, button(page, 'Facilities'), { y: 180 });
  await expect(page.locator('app-drawer .nv-markup')).toBeHidden();

  const { x, y } = await onScreen(page, lot(unit.index));
  const moved = await pictureBox(page);
  expect(moved).not.toEqual(fitted);
  await page.touchscreen.tap(x, y);
  await expect(page).toHaveURL(`/project/${HARBOUR_ONE}/unit-details/${unit.Id}`);
  await page.goBack();
  await expect.poll(() => picture(page).boundingBox()).toEqual(moved);
});

test(
  'a plan starts with the ticked filters, and keeps its legend when a sync brings the project',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto('/project-list');
    await expect(page.getByRole('article').first()).toBeVisible();
    await syncChangedProjects(page);
    await control.next('SyncSettings', { pending: true });
    const Values = [
      { Id: UnitStatus.AVAILABLE, Value: 'Available', Selected: true },
      { Id: UnitStatus.SOLD, Value: 'Sold' },
    ];
    const ListFilters = [{ Key: 'Status', Title: 'Status', Type: 4, Values }];
    await control.next('getunitfiltersetting', { reply: { FilterSettings: { ListFilters } } });
    await openGround(page);
    await expect(button(page, /^Filter/)).toContainText('1');
    expect(await lastSent(control, 'GetUnitsForSiteplan')).toMatchObject({
      Filter: { Status: [UnitStatus.AVAILABLE] },
    });

    const legend = page.locator('app-plan-drawer li');
    await expect(legend).toHaveText(['Available', 'Sold']);
    await Promise.all([nextReply(page, 'SyncPropertySettings'), control.release('SyncSettings')]);
    await expect(legend).toHaveText(['Available', 'Sold']);
  },
);

test('a plan shows before its filters have come', { tag: '@phone' }, async ({ page, control }) => {
  await control.next('getunitfiltersetting', { pending: true });
  await page.goto(`/project-detail/${HARBOUR_ONE}`);
  await page.locator('app-quick-links').getByRole('button', { name: /^Site/ }).click();
  await page.locator('app-site-stack-plan').getByRole('button', { name: 'Ground' }).click();
  await expect(picture(page)).toBeVisible();
  await expect(page.locator('.custom-loading')).toBeHidden();
  await control.release('getunitfiltersetting');
  await expect(button(page, /^Filter/)).toBeVisible();
});

test('a plan shows without units, too', { tag: '@phone' }, async ({ page }) => {
  await page.goto(`/project/${HARBOUR_ONE}/site-plan/${idOf('plan', 155)}`);
  await expect(picture(page)).toBeVisible();
});

test('a mouse opens cards, spots and linked plans', { tag: '@desktop' }, async ({ page }) => {
  const unit = (await openGround(page)).free[0]!;
  await click(page, lot(unit.index));
  const card = page.locator('app-nv-unit-tooltip');
  await expect(card).toContainText(unit.Name);
  expect(await barriers(page)).toEqual([]);
  const fitted = await pictureBox(page);
  await button(page, 'Zoom in').click();
  await expect(card).toBeHidden();
  await expect.poll(async () => (await pictureBox(page)).width).toBeCloseTo(fitted.width + 80, 0);

  // A button released outside the map ends the drag.
  await page.mouse.move(600, 300);
  await page.mouse.down();
  await page.mouse.move(600, 120, { steps: 4 });
  await page.mouse.up();
  await page.mouse.move(600, 500);
  await expect.poll(async () => (await pictureBox(page)).y).toBe(fitted.y - 135);

  const download = page.waitForEvent('download');
  await button(page, 'Download').click();
  expect((await download).suggestedFilename()).toMatch(/^SitePlanExport_\d{4}(-\d\d?){5}\.png$/);
  const png = await readFile(await (await download).path());
  expect([png.readUInt32BE(16), png.readUInt32BE(20)]).toEqual([1600, 1200]);

  await click(page, POOL);
  await expect(page).toHaveURL('/file-viewer');
  await leavePage(page);
  await expect(picture(page)).toBeVisible();
  await click(page, GATE);
  await expect(button(page, 'Aerial')).toBeVisible();
  await expect(picture(page)).toHaveAttribute('src', /Aerial/);
  await expect.poll(() => picture(page).boundingBox()).toEqual(fitted);
});

test(
  'a filter takes units off the plan, and only the newest counts',
  { tag: '@phone' },
  async ({ page, control }) => {
    const [{ free, taken }] = await Promise.all([openGround(page), joined(page)]);
    const freeLot = free[0]!.index;
    await toggleStatusFilter(page, 'Available');
    await shows(page, freeLot, 'nothing');
    expect(await paintOf(page, taken.index)).not.toBe('nothing');

    await control.next('GetUnitsForSiteplan', { pending: true });
    await toggleStatusFilter(page, 'Available');
    for (const endpoint of ['GetUnitsForSiteplan', 'GetSitePlanUpdate'])
      await control.next(endpoint, { reply: { Code: '2', Units: null, UnitUpdates: null } });
    await toggleStatusFilter(page, 'Sold');
    await shows(page, taken.index, 'nothing');
    await replyLate(page, control, 'GetUnitsForSiteplan');
    await shows(page, freeLot, 'nothing');
  },
);

test(
  'after a failure the plan keeps its own name, and the filter is applied later',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.clock.install();
    const { free } = await openGround(page);
    await control.next('GetUnitsForSiteplan', { pending: true, fail: 500 });
    await toggleStatusFilter(page, 'Available');
    await control.release('GetUnitsForSiteplan');
    await answer(page, 'getSiteplanUpdate error');
    await shows(page, free[0]!.index, 'green');

    // A slow phone draws the choice only after its failure.
    await page.evaluate(() => {
      const later = setTimeout;
      Object.assign(window, {
        requestAnimationFrame: (draw: () => void) => later(draw, 200),
        setTimeout: (run: () => void, wait = 0) => later(run, wait + 200),
      });
    });
    for (const [effect, message] of [
      [{ fail: 500 }, 'getSiteplan error'],
      [{ reply: { Code: '1', Message: 'This plan is being drawn.' } }, 'This plan is being drawn.'],
    ] as const) {
      await control.next('GetSitePlanById', effect);
      await button(page, 'Ground').click();
      await page.locator('ion-modal').getByText('Villas').click();
      await answer(page, message);
      await expect(button(page, 'Ground')).toBeVisible();
    }

    await page.clock.fastForward(30_000);
    await shows(page, free[0]!.index, 'nothing');
    await expect(picture(page)).toHaveAttribute('src', /Ground/);
  },
);

test(
  'a first plan that fails to load offers to reload, and reloads by itself',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.clock.install();
    // A new connection would reload at once.
    await control.socket({ refuse: true });
    await control.next('GetSitePlanById', { fail: 500 });
    await control.next('GetSitePlanById', { pending: true });
    await page.goto(GROUND);
    await answer(page, 'getSiteplan error');
    await expect(button(page, 'Ground')).toBeVisible();

    await page.clock.fastForward(7_000);
    await expect.poll(async () => (await control.log('GetSitePlanById')).length).toBe(2);
    await expect(button(page, 'Reload')).toBeVisible();
    await control.release('GetSitePlanById');
    await expect(picture(page)).toBeVisible();
    await expect(button(page, 'Reload')).toBeHidden();
  },
);

test(
  'units leave the plan and come back as they pass the filter',
  { tag: '@phone' },
  async ({ page }) => {
    const [setStatus, live] = [statusSetter(page, 'GetSitePlanById'), joined(page)];
    const [{ free }] = await Promise.all([openGround(page), live]);
    const filtered = nextReply(page, 'GetSitePlanUpdate');
    await toggleStatusFilter(page, 'On hold');
    await filtered;

    await setStatus(free[0]!.Id);
    await shows(page, free[0]!.index, 'nothing');
    expect(await paintOf(page, free[1]!.index)).toBe('green');
    await setStatus(free[0]!.Id, UnitStatus.AVAILABLE);
    await shows(page, free[0]!.index, 'green');
  },
);

test(
  'two browsers both see a hold, also around a lost connection',
  { tag: '@desktop' },
  async ({ page, browser, control }) => {
    const other = await colleague(page, browser, control, ANN);
    const pages = [page, other];
    const [bensHold, annsHold] = [
      statusSetter(page, 'GetSitePlanById'),
      statusSetter(other, 'GetSitePlanById'),
    ];
    const live = pages.map(joined);
    const [{ free }] = await Promise.all([openGround(page), openGround(other), ...live]);
    const bothSeeHold = async ({ Id, index }: (typeof free)[number], hold = bensHold) => {
      await hold(Id);
      await Promise.all(pages.map((one) => shows(one, index, 'yellow')));
    };
    const fitted = await pictureBox(page);
    await button(page, 'Zoom in').click();
    await bothSeeHold(free[0]!);

    const back = pages.map(joined);
    await control.socket({ drop: true });
    await bothSeeHold(free[1]!);
    await Promise.all(back);
    await bothSeeHold(free[2]!, annsHold);
    expect((await pictureBox(page)).width).toBeCloseTo(fitted.width + 80, 0);
    expect(await control.log('GetSitePlanById')).toHaveLength(2);
    await other.context().close();
  },
);

test.describe('with animations', () => {
  test.use({ still: false });

  test(
    'a plan pulses only for wanted units and while it shows, and comes back up to date',
    { tag: '@phone' },
    async ({ page, control }) => {
      const [hold, live] = [statusSetter(page, 'GetSitePlanById'), joined(page)];
      const [{ units, free }] = await Promise.all([openGround(page), live]);
      const pushInterestIn = async (wanted?: string) => {
        const UnitUpdates = units.map(({ Id, StatusId }) => {
          return { Id, UnitStatusId: StatusId, InterestCount: Number(Id === wanted) };
        });
        await control.next('GetSitePlanUpdate', { reply: { UnitUpdates } });
        await control.socket({ room: HARBOUR_ONE });
      };
      // Two villas are wanted from the start.
      await expect.poll(() => isPulsing(page)).toBe(true);
      await pushInterestIn();
      await expect.poll(() => isPulsing(page)).toBe(false);
      await pushInterestIn(free[1]!.Id);
      await expect.poll(() => isPulsing(page)).toBe(true);

      await click(page, lot(free[0]!.index));
      await expect(picture(page)).toBeHidden();
      expect(await isPulsing(page)).toBe(false);
      await hold(free[0]!.Id);
      await page.goBack();
      await expect(picture(page)).toBeVisible();
      await shows(page, free[0]!.index, 'yellow');
    },
  );
});

test('the app on a phone shares the plan as a picture', { tag: '@phone' }, async ({ page }) => {
  const phone = await Phone.around(page, 'android');
  await openGround(page);
  await expect(button(page, 'Zoom in')).toBeHidden();
  await button(page, 'More').click();
  await page.locator('ion-popover').getByText('Share').click();
  await expect
    .poll(() => phone.askedFor('Share', 'share'))
    .toMatchObject([{ files: [expect.stringMatching(/SitePlanExport_.*\.png$/)] }]);
});
