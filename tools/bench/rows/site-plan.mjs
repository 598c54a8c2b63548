// @ts-check
// Script time for each frame while a site plan of 5,000 shapes is dragged, on a CPU four times slower.
import { cpuClock, medianOf, nextPaint, slowDown } from '../measure.mjs';

const ADDRESS =
  '/project/00000000-0000-4000-8003-000000000001/site-plan/00000000-0000-4000-800a-000000000097';
const [COLUMNS, ROWS] = [100, 50];
const STATUSES = [441850000, 441850003, 200];
const FRAMES = 60;

/** @param {import('../stage.mjs').Stage} stage */
export default async function (stage) {
  const phone = await stage.signedIn();
  await planReplies(stage);
  const page = await phone.newPage();
  await page.goto(ADDRESS);
  await page.locator('app-canvas-map img').waitFor();
  await page.locator('.custom-loading').waitFor({ state: 'hidden' });
  await slowDown(page);
  const whole = await medianOf(5, () => scriptPerFrame(page));
  // So near that the shapes in view are few enough to be drawn at each step.
  for (let step = 0; step < 36; step++) await page.getByRole('button', { name: 'Zoom in' }).click();
  const near = await medianOf(5, () => scriptPerFrame(page));
  return [
    {
      what: 'Site plan of 5,000 shapes: script a frame while panning',
      value: whole,
      unit: 'ms',
      limit: 8,
    },
    { what: 'The same, zoomed in', value: near, unit: 'ms', limit: 8 },
  ];
}

/** @param {import('../stage.mjs').Stage} stage */
async function planReplies(stage) {
  const lots = Array.from({ length: COLUMNS * ROWS }, (_, index) => ({
    Id: `lot-${index}`,
    status: STATUSES[index % STATUSES.length],
    X: (index % COLUMNS) * 16,
    Y: Math.floor(index / COLUMNS) * 24,
  }));
  const replies = {
    GetSitePlanById: {
      MapJson: lots.map(({ Id, X, Y }) => ({
        Id,
        Shapes: [{ Type: 'R', X, Y, Width: 14, Length: 22 }],
      })),
    },
    GetUnitsForSiteplan: { Units: lots.map(({ Id, status }) => ({ Id, StatusId: status })) },
    GetSitePlanUpdate: {
      UnitUpdates: lots.map(({ Id, status }, index) => ({
        Id,
        UnitStatusId: status,
        InterestCount: index % 47 ? 0 : 2,
      })),
    },
  };
  for (const [endpoint, reply] of Object.entries(replies))
    await stage.control('next', { endpoint, reply });
}

/**
 * Drags the plan there and back, one step a frame. The thread's clock runs on while the CPU is held back, so the
 * figure includes the slowing.
 * @param {import('@playwright/test').Page} page
 */
async function scriptPerFrame(page) {
  const spent = await cpuClock(page, 'ScriptDuration');
  await page.mouse.move(250, 500);
  await page.mouse.down();
  const before = await spent();
  for (let frame = 1; frame <= FRAMES; frame++) {
    const way = 5 * Math.min(frame, FRAMES - frame);
    await page.mouse.move(250 - way, 500 - way);
    await nextPaint(page);
  }
  const time = (await spent()) - before;
  // A map that didn't follow the mouse would cost nothing.
  await page.locator('.surface--moving').waitFor({ timeout: 5000 });
  await page.mouse.up();
  return time / FRAMES;
}
