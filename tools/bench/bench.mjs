// @ts-check
// `npm run bench`: how much more CPU time the app takes to its first project cards than a page written by hand.
import { readFileSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { buildApp } from '../app-build.mjs';
import { findChromium } from '../chromium.mjs';
import { freePort, startOrganisation } from '../demo-organisation.mjs';
import { COUNT, keepProjects } from './many-projects.mjs';

const ROUNDS = 9;
/** More than this is too slow. */
const LIMIT = 5;

if (!process.env['DIST']) await buildApp();
const port = await freePort();
const address = `http://localhost:${port}`;
const organisation = startOrganisation(port, { env: { CONTROL: '1', QUIET: '1' }, silent: true });
while (!(await fetch(address).catch(() => undefined)))
  await new Promise((resolve) => setTimeout(resolve, 100));

const browser = await chromium.launch({ executablePath: findChromium() });
const phone = await browser.newContext({
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  isMobile: true,
  hasTouch: true,
});
await keepProjects(phone, address);

const contentType = 'text/html';
const byHand = readFileSync(new URL('by-hand.html', import.meta.url), 'utf8');
const readOnly = readFileSync(new URL('read-only.html', import.meta.url), 'utf8');
/** @type {{ app: number, hand: number, read: number }[]} */
const rounds = [];
for (let round = 0; round < ROUNDS; round++)
  rounds.push({
    app: await cpuTime('/project-list'),
    hand: await cpuTime('/by-hand', byHand),
    read: await cpuTime('/read-only', readOnly),
  });
await browser.close();
organisation.kill();

const [app, hand, read] = /** @type {const} */ (['app', 'hand', 'read']).map((name) =>
  median(rounds.map((round) => round[name])).toFixed(0),
);
const ratio = median(rounds.map(({ app, hand }) => app / hand));
console.log(`CPU time from an empty tab to the first cards of ${COUNT} projects, median of ${ROUNDS}:
  ${app} ms  the app, signed in: its start, frame, filters and cards
  ${hand} ms  a page written by hand: the cards alone, no frame, no filters, nothing to swipe
  ${read} ms  of both go into opening a tab and reading the projects from the device
Ratio: ${ratio.toFixed(2)} (limit: ${LIMIT})`);
process.exitCode = ratio > LIMIT ? 1 : 0;

/**
 * Milliseconds that a page's main thread works until its first cards stand. Times in which other processes had the
 * processor don't count.
 * @param {string} path
 * @param {string} [body] what stands there, if not the app
 */
async function cpuTime(path, body) {
  const page = await phone.newPage();
  if (body) await page.route(address + path, (route) => route.fulfill({ contentType, body }));
  const session = await phone.newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const spent = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0);
  };
  const before = await spent();
  await page.goto(address + path, { waitUntil: 'commit' });
  await page.waitForFunction(() => document.querySelectorAll('article').length >= 10);
  const time = (await spent()) - before;
  await page.close();
  return time;
}

/** @param {number[]} values */
function median(values) {
  return values.sort((a, b) => a - b)[values.length >> 1] ?? NaN;
}
