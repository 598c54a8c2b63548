import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { statusSetter, joined } from './live';
import { answer, barriers, button, dealtWith, leavePage, nextReply, NO_REPLY } from './screen';
import { BEN } from './session';
import { unitId } from './units';

test.use({ user: BEN });

const HARBOUR_ONE = idOf('project', 1);
const overview = (mode = 'full') => `/project/${HARBOUR_ONE}/stackplan-overview/${mode}`;
const tower = (page: Page, name = 'Tower A') => page.getByRole('grid', { name });
const unit = (page: Page, name: string) => tower(page).getByRole('gridcell', { name });
const tooltip = (page: Page, name: string) => page.getByRole('dialog', { name });
const widthOf = async (page: Page) => (await tower(page).boundingBox())?.width ?? 0;
const sideBar = (page: Page) => page.locator('app-desktop-sidebar');

/** Returns a function that returns the address last opened in a new window. */
async function watchWindows(page: Page): Promise<() => Promise<string | undefined>> {
  await page.addInitScript(() => {
    window.open = (address) => ((document.body.dataset['opened'] = String(address)), window);
  });
  return () => page.evaluate(() => document.body.dataset['opened']);
}

test.describe('the towers', { tag: '@desktop' }, () => {
  test('are zoomed, dragged and opened, and keep their zoom through an update', async ({
    page,
    control,
  }) => {
    const [live, hold] = [joined(page), statusSetter(page, 'getunitstable')];
    await page.goto(overview());
    await Promise.all([live, expect(tower(page)).toBeVisible()]);
    const fitted = await widthOf(page);
    await button(page, 'Zoom in').dblclick();
    await expect.poll(() => widthOf(page)).toBeGreaterThan(2 * fitted);
    // The largest tower fills a part of the page only, away from its middle.
    await expect(unit(page, '#10-03')).toBeInViewport();

    await unit(page, '#05-05').hover();
    const before = (await unit(page, '#05-05').boundingBox())!;
    await page.mouse.down();
    await page.mouse.move(before.x + before.width / 2 - 60, before.y + before.height / 2, {
      steps: 3,
    });
    await page.mouse.up();
    await dealtWith(page);
    const dragged = (await unit(page, '#05-05').boundingBox())!;
    expect(before.x - dragged.x).toBeCloseTo(60, -1);
    await expect(page.getByRole('dialog')).toBeHidden();

    await unit(page, '#05-05').click();
    await expect(tooltip(page, '#05-05')).toContainText(/3 Bedroom.*95\s+sqm.*\$1,810,000/s);
    await Promise.all([nextReply(page, 'getunitstable'), control.socket({ room: HARBOUR_ONE })]);
    expect(await unit(page, '#05-05').boundingBox()).toEqual(dragged);

    await button(page, 'View unit details').click();
    const panel = page.getByRole('complementary').filter({ hasText: '#05-05' });
    await panel.getByRole('button', { name: 'Close' }).click();
    await button(page, 'Zoom out').dblclick();
    await expect.poll(() => widthOf(page)).toBe(fitted);

    await button(page, 'Full screen').click();
    await expect(sideBar(page)).toBeHidden();
    await button(page, 'Leave full screen').click();
    await expect(sideBar(page)).toBeVisible();

    const download = page.waitForEvent('download');
    await button(page, 'Download').click();
    expect((await download).suggestedFilename()).toBe('stackplan-overview.jpeg');

    await unit(page, '#05-02').click();
    await button(page, 'View unit details').click();
    await expect(button(page, 'Hold unit')).toBeVisible();
    await hold(unitId('#05-02'));
    await expect(page.getByText('This unit is on hold by you.')).toBeVisible();
  });

  test('keep a whole name that leaves its bar no room, and start at one height', async ({
    page,
  }) => {
    await page.route('**/getunitstable', async (route) => {
      const reply = (await (await route.fetch()).json()) as { UnitStackPlans: object[] };
      const [first, ...others] = reply.UnitStackPlans.slice(0, 5);
      reply.UnitStackPlans = [{ ...first, Name: 'Harbour Tower' }, ...others];
      await route.fulfill({ json: reply });
    });
    await page.goto(overview());
    const name = button(page, 'Harbour Tower').locator('.nv-cut');
    expect(await name.evaluate((one) => one.scrollWidth - one.clientWidth)).toBe(0);
    const [first, second] = [tower(page, 'Harbour Tower'), tower(page, 'Tower B')];
    expect((await first.boundingBox())?.y).toBe((await second.boundingBox())?.y);
  });

  test('hand the focus to the panel of a unit, and take it back', async ({ page }) => {
    await page.goto(overview());
    await tower(page).focus();
    for (const key of ['ArrowDown', 'ArrowRight', 'Enter']) await page.keyboard.press(key);
    await expect(button(page, 'View unit details')).toBeFocused();
    await page.keyboard.press('Enter');
    const panel = page.getByRole('complementary').filter({ hasText: '#20-02' });
    await expect(panel).toBeFocused();
    await panel.getByRole('button', { name: 'Close' }).press('Enter');
    await expect(unit(page, '#20-02')).toBeFocused();
  });

  test('are paged through one by one, live, and the overview catches up afterwards', async ({
    page,
    control,
  }) => {
    const [live, hold] = [joined(page), statusSetter(page, 'getunitstable')];
    const reply = page.waitForResponse('**/getunitstable');
    await page.goto(overview());
    await live;
    const { UnitStackPlans } = (await (await reply).json()) as { UnitStackPlans: object[] };
    await Promise.all([nextReply(page, 'getunitstable'), button(page, 'Tower B').click()]);

    // The tower stays, though it has become the first.
    await control.next('getunitstable', { reply: { UnitStackPlans: UnitStackPlans.slice(1) } });
    await control.socket({ room: HARBOUR_ONE });
    await expect(button(page, 'Previous tower')).toBeDisabled();
    await expect(page.getByRole('heading', { name: 'Tower B' })).toBeVisible();
    await control.socket({ room: HARBOUR_ONE });
    await button(page, 'Previous tower').dblclick();
    await expect(page.locator('app-stackplan-detail [aria-current]')).toHaveText('Tower A');
    // With a fraction of a pixel more than there is, it would get two scroll bars.
    const excess = (area: Element) =>
      area.firstElementChild!.getBoundingClientRect().height - area.getBoundingClientRect().height;
    await expect
      .poll(() => page.locator('app-stackplan-detail .area').evaluate(excess))
      .toBeLessThanOrEqual(0);

    await button(page, 'Zoom in').click();
    await expect(unit(page, '#10-03')).toBeInViewport();
    await dealtWith(page);
    const place = await unit(page, '#10-03').boundingBox();
    await control.clearLog();
    await hold(unitId('#10-03'));
    await expect(unit(page, '#10-03, On hold')).toBeVisible();
    expect(await unit(page, '#10-03').boundingBox()).toEqual(place);
    await button(page, 'Zoom out').click();
    expect(await barriers(page, 'app-stackplan-detail')).toEqual([]);

    await tower(page).focus();
    for (const key of ['ArrowDown', 'ArrowRight', 'Enter']) await page.keyboard.press(key);
    await expect(tooltip(page, '#20-02')).toContainText('On hold');
    await page.keyboard.press('Escape');
    await expect(unit(page, '#20-02')).toBeFocused();

    // A page that is opened from full screen has the menu again.
    await button(page, 'Full screen').click();
    await unit(page, '#10-03').click();
    await button(page, 'View unit details').click();
    await expect(page).toHaveURL(/unit-details/);
    await expect(sideBar(page)).toBeVisible();
    await leavePage(page);
    await button(page, 'Leave full screen').click();

    // The overview has only noted the hold.
    expect(await control.log('getunitstable')).toHaveLength(1);
    await Promise.all([nextReply(page, 'getunitstable'), button(page, 'Back to Overview').click()]);
    await expect(tower(page, 'Tower C')).toBeVisible();
  });

  test('that fail to load reload by themselves, and don’t block the page until then', async ({
    page,
    control,
    expectedErrors,
  }) => {
    expectedErrors.push(NO_REPLY);
    await page.clock.install();
    await control.socket({ refuse: true });
    await control.next('getunitstable', { fail: 500 });
    await control.next('getunitstable', { pending: true });
    await page.goto(overview());
    await answer(page, /./);
    await page.clock.fastForward(7_000);
    await expect.poll(async () => (await control.log('getunitstable')).length).toBe(2);
    await page.clock.runFor(200);
    await expect(button(page, 'Reload')).toBeVisible();
    await expect(page.locator('.custom-loading')).toBeHidden({ timeout: 1 });
    await control.release('getunitstable');
    await expect(tower(page)).toBeVisible();
  });

  test('open by a shared address, the first for one that is gone', async ({ page }) => {
    const opened = await watchWindows(page);
    const detail = `project/${HARBOUR_ONE}/stackplan-detail/`;
    await page.goto(detail + idOf('plan', 102));
    await button(page, 'Next tower').click();
    await expect(tower(page, 'Tower C')).toBeVisible();
    await button(page, /WhatsApp/).click();
    expect(decodeURIComponent((await opened()) ?? '')).toContain(detail + idOf('plan', 103));

    await page.goto(`${detail}gone`);
    const download = page.waitForEvent('download');
    await expect(tower(page)).toBeVisible();
    await button(page, 'Download').click();
    expect((await download).suggestedFilename()).toBe('Tower A.jpeg');
    await button(page, 'Back to Overview').click();
    await expect(page).toHaveURL(overview());
  });

  test('in a frame are shown alone, and open units in a new window', async ({ page, baseURL }) => {
    const opened = await watchWindows(page);
    const openUnit = async () => {
      await unit(page, '#20-01').click();
      await button(page, 'View unit details').click();
      return opened();
    };
    const path = `project/${HARBOUR_ONE}/unit-details/${unitId('#20-01')}`;
    await page.goto(overview('embed'));
    expect(await openUnit()).toBe(`https://homes.demo.test/${path}`);
    await page.keyboard.press('Escape');
    await button(page, 'Tower A').click();
    await expect(button(page, 'Back to Overview')).toBeVisible();
    await expect(tower(page, 'Tower B')).toBeHidden();
    expect(await openUnit()).toBe(`${baseURL}/${path}`);
    await expect(sideBar(page).or(button(page, /Download|full screen|Unit status/i))).toBeHidden();
  });
});

test('the tower demo draws what is set, within bounds', { tag: '@desktop' }, async ({ page }) => {
  await page.goto('/showcase/tower-demo');
  const towers = button(page, /^\d+ x \d+$/);
  await expect(towers).toHaveCount(4);
  await button(page, 'Configure Project').click();
  await page.getByLabel('Number of Towers').fill('5');
  await page.getByLabel('Minimum floors').fill('13');
  await button(page, 'Submit').click();
  await expect(page.getByText('This is above the maximum.')).toBeVisible();
  await page.getByLabel('Maximum floors').fill('13');
  await button(page, 'Submit').click();
  await expect(towers).toHaveText(Array<RegExp>(5).fill(/13 x 1[0-5]/));
  await towers.nth(2).click();
  await expect(page.getByRole('dialog', { name: 'Tower 3' })).toBeVisible();
});
