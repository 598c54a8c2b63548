// @ts-check
// A list of 1,000 units of Sixty Sky: a live reply with one change and a tap on a card must both stay quick.
import { median, nextPaint, slowDown, tapToPaint } from '../measure.mjs';

const SIXTY_SKY = '00000000-0000-4000-8003-000000000009';
const MANY = 1000;
const ROUNDS = 5;

/** @param {import('../stage.mjs').Stage} stage */
export default async function (stage) {
  const page = await (await stage.signedIn()).newPage();
  await page.goto(`/project-detail/${SIXTY_SKY}`);
  await page.locator('app-quick-links').getByRole('button', { name: 'Units' }).tap();
  await scrollThrough(page);
  const card = page.locator('app-unit-listing').nth(MANY / 2);
  await card.scrollIntoViewIfNeeded();
  await slowDown(page);

  const times = [];
  while (times.length < ROUNDS) times.push(await liveUpdate(stage, card, times.length + 1));
  const tap = await tapToPaint(card);
  return [
    {
      what: 'Live reply among 1,000 units, slow CPU',
      value: median(times),
      unit: 'ms',
      limit: 200,
    },
    { what: 'Tap on a card among 1,000 units, slow CPU', value: tap, unit: 'ms', limit: 200 },
  ];
}

/** @param {import('@playwright/test').Page} page */
function scrollThrough(page) {
  return page.waitForFunction((many) => {
    if (document.getElementsByTagName('app-unit-listing').length >= many) return true;
    document.querySelector('app-unit-list app-more-cards')?.scrollIntoView();
    return false;
  }, MANY);
}

/**
 * Announces a change, and answers with another count on one card. Returns the milliseconds from the reply's last byte
 * to the paint of that count.
 * @param {import('../stage.mjs').Stage} stage
 * @param {import('@playwright/test').Locator} card
 * @param {number} count
 */
async function liveUpdate(stage, card, count) {
  const page = card.page();
  await page.route(
    '**/getunitinfolist',
    async (route) => {
      const json = await (await route.fetch()).json();
      json.UnitList[0].Units[MANY / 2].UnitPriority = count;
      await route.fulfill({ json });
    },
    { times: 1 },
  );
  const watch = await card.evaluateHandle((element) => {
    performance.clearResourceTimings();
    const painted = new Promise((done) => {
      const observer = new MutationObserver(() => {
        observer.disconnect();
        requestAnimationFrame(() => setTimeout(() => done(performance.now())));
      });
      observer.observe(element, { subtree: true, childList: true, characterData: true });
    });
    return { painted };
  });
  await nextPaint(page);
  await stage.control('socket', { room: SIXTY_SKY });
  return watch.evaluate(async ({ painted }) => {
    const end = Number(await painted);
    const reply = performance
      .getEntriesByType('resource')
      .find(({ name }) => name.endsWith('getunitinfolist'));
    return end - ((reply?.startTime ?? NaN) + (reply?.duration ?? NaN));
  });
}
