// @ts-check
// The dashboard: its tabs answer at once, and its start asks for nothing twice.
import { median, slowDown, tapToPaint } from '../measure.mjs';

const TABS = ['Sales', 'Leads stats', 'Overview'];
const ROUNDS = 3;

/** @param {import('../stage.mjs').Stage} stage */
export default async function (stage) {
  const phone = await stage.signedIn({ user: 'grace@demo.test' });
  const page = await phone.newPage();
  /** @type {string[]} */
  const lists = [];
  page.on('request', (request) => {
    if (/\/(AgentList|AccessProperties)$/.test(request.url())) lists.push(request.url());
  });
  await page.goto('/');
  await page.locator('app-nv-inventory-card').first().waitFor();
  const listRequests = lists.length;

  await slowDown(page);
  /** @type {number[][]} */
  const rounds = [];
  while (rounds.length < ROUNDS) {
    const times = [];
    for (const name of TABS) times.push(await openTab(page, name));
    rounds.push(times);
  }
  return [
    {
      what: 'Dashboard: asking for agents and projects',
      value: listRequests,
      unit: 'requests',
      limit: 2,
    },
    ...TABS.map((name, tab) => ({
      what: `  a tap on ${name}, slow CPU`,
      value: median(rounds.map((times) => times[tab] ?? NaN)),
      unit: 'ms',
      limit: 200,
    })),
  ];
}

/**
 * Milliseconds from the tap on a tab to the next paint. Resolves when its widgets have loaded.
 * @param {import('@playwright/test').Page} page
 * @param {string} name
 */
async function openTab(page, name) {
  const tabs = page.locator('app-home app-nv-tab-buttons');
  const time = await tapToPaint(tabs.getByRole('button', { name, exact: true }));
  await page.waitForFunction(() => !document.querySelector('app-home [aria-busy=true]'));
  return time;
}
