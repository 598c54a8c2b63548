// @ts-check
import { fileURLToPath } from 'node:url';

/** @typedef {import('@playwright/test').Page} Page */

/**
 * Returns a function that tells how many milliseconds a page's main thread has worked so far. Times in which other
 * processes had the processor don't count.
 * @param {Page} page
 * @param {'TaskDuration' | 'ScriptDuration'} metric all work, or script alone
 */
export async function cpuClock(page, metric = 'TaskDuration') {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  return async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === metric)?.value ?? NaN);
  };
}

/**
 * Makes a page's CPU four times slower, as on a plain phone.
 * @param {Page} page
 */
export async function slowDown(page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
}

/**
 * Resolves when the page has painted its next frame.
 * @param {Page} page
 */
export function nextPaint(page) {
  return page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done))));
}

/**
 * Milliseconds from a tap on an element to the next paint, as the browser's event timing tells them; 16 at least.
 * @param {import('@playwright/test').Locator} target
 */
export async function tapToPaint(target) {
  await target.tap({ trial: true });
  return eventToPaint(target.page(), () => target.tap());
}

/**
 * The same for a keystroke in the element that has the focus.
 * @param {Page} page
 * @param {string} key
 */
export function keyToPaint(page, key) {
  return eventToPaint(page, () => page.keyboard.press(key));
}

/**
 * @param {Page} page
 * @param {() => Promise<void>} act
 */
async function eventToPaint(page, act) {
  const durations = await page.evaluateHandle(() => {
    const found = [16];
    const observer = new PerformanceObserver((list) =>
      found.push(...list.getEntries().map(({ duration }) => duration)),
    );
    const options = { type: 'event', durationThreshold: 16 };
    observer.observe(options);
    return found;
  });
  await act();
  // The browser reports an event some frames after its paint.
  for (let frame = 0; frame < 10; frame++) await nextPaint(page);
  return durations.evaluate((found) => Math.max(...found));
}

/**
 * Opens a page that is written by hand, at the app's origin.
 * @param {Page} page
 * @param {URL} file
 */
export async function openByHand(page, file) {
  await page.route('**/by-hand', (route) => route.fulfill({ path: fileURLToPath(file) }));
  await page.goto('/by-hand', { waitUntil: 'commit' });
}

/**
 * The median of several runs, one after the other.
 * @param {number} rounds
 * @param {() => Promise<number>} run
 */
export async function medianOf(rounds, run) {
  const values = [];
  while (values.length < rounds) values.push(await run());
  return median(values);
}

/** @param {number[]} values */
export function median(values) {
  return [...values].sort((a, b) => a - b)[values.length >> 1] ?? NaN;
}

/**
 * How much more the app costs than a page written by hand: both take turns, and the median of their ratios counts.
 * @param {number} rounds
 * @param {() => Promise<number>} app milliseconds
 * @param {() => Promise<number>} byHand milliseconds
 */
export async function ratioOf(rounds, app, byHand) {
  /** @type {{ app: number, hand: number }[]} */
  const pairs = [];
  while (pairs.length < rounds) pairs.push({ app: await app(), hand: await byHand() });
  const time = (/** @type {'app' | 'hand'} */ side) =>
    median(pairs.map((pair) => pair[side])).toFixed(0);
  return {
    value: median(pairs.map(({ app, hand }) => app / hand)),
    unit: 'times',
    note: `${time('app')} ms, by hand ${time('hand')} ms`,
  };
}

/**
 * What a start costs from an empty tab until something is on the page, beside a page written by hand.
 * @param {() => Promise<Page>} newTab
 * @param {{ address: string, byHand: URL, selector: string, count?: number }} start
 */
export function startBesideHand(newTab, { address, byHand, selector, count = 1 }) {
  /** @param {(page: Page) => Promise<unknown>} open */
  const time = async (open) => {
    const page = await newTab();
    const spent = await cpuClock(page);
    const before = await spent();
    await open(page);
    await page
      .locator(selector)
      .nth(count - 1)
      .waitFor({ state: 'attached' });
    const time = (await spent()) - before;
    await page.close();
    return time;
  };
  return ratioOf(
    9,
    () => time((page) => page.goto(address, { waitUntil: 'commit' })),
    () => time((page) => openByHand(page, byHand)),
  );
}
