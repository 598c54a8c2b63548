// @ts-check
// A list of 1,000 leads, loaded by scrolling: late pages must cost little more than early ones, and a tap stay quick.
import { cpuClock, median, nextPaint, slowDown, tapToPaint } from '../measure.mjs';

const MANY = 1000;
const PAGE_SIZE = 20;
const PAGES = MANY / PAGE_SIZE;
const ROUNDS = 3;

/** @param {import('../stage.mjs').Stage} stage */
export default async function (stage) {
  const phone = await stage.signedIn({ user: 'grace@demo.test' });
  /** @type {Awaited<ReturnType<typeof scrollThrough>>[]} */
  const runs = [];
  while (runs.length < ROUNDS) runs.push(await scrollThrough(await phone.newPage()));
  const second = median(runs.map((run) => run.second));
  const last = median(runs.map((run) => run.last));
  const note = `${last.toFixed(0)} ms, the second ${second.toFixed(0)} ms`;
  const tap = median(runs.map((run) => run.tap));
  return [
    {
      what: 'Last page of 1,000 leads against the second',
      value: last / second,
      unit: 'times',
      limit: 2,
      note,
    },
    { what: 'Tap on a card among 1,000 leads, slow CPU', value: tap, unit: 'ms', limit: 200 },
  ];
}

/**
 * Scrolls to the end of the list and opens its last lead. Returns the CPU time from a page's reply to its paint, and
 * the time from the tap to the next paint.
 * @param {import('@playwright/test').Page} page
 */
async function scrollThrough(page) {
  const spent = await cpuClock(page);
  const cards = page.locator('app-lead-list-item');
  const answer = await serveLeads(page);
  await page.goto('/lead-management');
  const times = [];
  for (let index = 1; index <= PAGES; index++) {
    await page.evaluate(() => document.querySelector('app-more-cards')?.scrollIntoView());
    const reply = await answer();
    // What the scrolling costs is no part of it.
    for (let frame = 0; frame < 5; frame++) await nextPaint(page);
    const before = await spent();
    await reply();
    await page.waitForFunction(
      (count) => document.getElementsByTagName('app-lead-list-item').length === count,
      index * PAGE_SIZE,
    );
    await nextPaint(page);
    times.push((await spent()) - before);
  }
  await cards.last().scrollIntoViewIfNeeded();
  await slowDown(page);
  const tap = await tapToPaint(cards.last());
  await page.close();
  return { second: times[1] ?? NaN, last: times.at(-1) ?? NaN, tap };
}

/**
 * Holds back the pages of one long group, made of the demo's leads. Returns a function that waits for the next request
 * and resolves with the function that answers it.
 * @param {import('@playwright/test').Page} page
 */
async function serveLeads(page) {
  /** @type {(() => Promise<void>)[]} */
  const waiting = [];
  await page.route('**/LeadList', async (route) => {
    const body = route.request().postDataJSON();
    const reply = await (await route.fetch({ postData: { ...body, PageIndex: 1 } })).json();
    const [{ Title, Leads: real }] = reply.LeadsLists;
    const Leads = Array.from({ length: PAGE_SIZE }, (_, row) => ({
      ...real[row % real.length],
      Id: `lead-${body.PageIndex}-${row}`,
    }));
    const LeadsLists = [{ Title, Count: MANY, Leads }];
    waiting.push(() => route.fulfill({ json: { ...reply, LeadsLists } }));
  });
  return async () => {
    for (;;) {
      const reply = waiting.shift();
      if (reply) return reply;
      await nextPaint(page);
    }
  };
}
