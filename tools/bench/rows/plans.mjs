// @ts-check
// CPU time from the reply to the paint of a large plan, beside pages that draw the same cells and nothing else.
import { cpuClock, nextPaint, openByHand, ratioOf } from '../measure.mjs';

const SIXTY_SKY = '/project/00000000-0000-4000-8003-000000000009';
const TEN_TOWERS_PARK = '/project/00000000-0000-4000-8003-00000000000a';

/** @param {import('../stage.mjs').Stage} stage */
export default async function (stage) {
  const table = await replyToPaint(
    await stage.signedIn(),
    `${SIXTY_SKY}/stack-plan/00000000-0000-4000-800a-000000000385`,
    'plans-table.html',
  );
  const towers = await replyToPaint(
    await stage.signedIn({ screen: 'desktop' }),
    `${TEN_TOWERS_PARK}/stackplan-overview/full`,
    'plans-towers.html',
  );
  return [
    { what: 'Reply to paint of a stack table with 1,200 units', ...table, limit: 2.5 },
    { what: 'Reply to paint of ten towers with 5,000 units', ...towers, limit: 2.5 },
  ];
}

/**
 * @param {import('@playwright/test').BrowserContext} device
 * @param {string} address of the app's page
 * @param {string} file of the page written by hand
 */
function replyToPaint(device, address, file) {
  /** The service's reply to the app, which both get. @type {Buffer | undefined} */
  let body;
  /** @param {(page: import('@playwright/test').Page) => Promise<unknown>} open */
  const time = async (open) => {
    const page = await device.newPage();
    // The loader's spinner would count for as long as the reply is on its way.
    await page.emulateMedia({ reducedMotion: 'reduce' });
    /** @type {Promise<import('@playwright/test').Route>} */
    const asked = new Promise((resolve) => void page.route('**/getunitstable', resolve));
    await open(page);
    const route = await asked;
    body ??= await (await route.fetch()).body();
    await page.waitForTimeout(1000); // until the rest of the page is ready
    const cells = await page.evaluateHandle(watchForCells);
    const spent = await cpuClock(page);
    const before = await spent();
    await route.fulfill({ body, contentType: 'application/json' });
    await cells.evaluate(({ drawn }) => drawn);
    await nextPaint(page);
    const time = (await spent()) - before;
    await page.close();
    return time;
  };
  return ratioOf(
    7,
    () => time((page) => page.goto(address)),
    () => time((page) => openByHand(page, new URL(file, import.meta.url))),
  );
}

/** Runs in the page. */
function watchForCells() {
  const drawn = new Promise((resolve) =>
    new MutationObserver(() => document.querySelector('[role=gridcell]') && resolve(true)).observe(
      document.body,
      { childList: true, subtree: true },
    ),
  );
  return { drawn };
}
