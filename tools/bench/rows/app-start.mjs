// @ts-check
// What a start fetches. Counts repeat where times don't.

/** Milliseconds that each request takes: so long that the round trips can be told apart on any machine. */
const LATENCY = 1000;

/** @param {import('../stage.mjs').Stage} stage */
export default async function (stage) {
  const first = await fetchedUntil(await stage.device(), '/', 'input[type=password]');
  const phone = await stage.signedIn();
  await visitProjects(phone);
  const again = await fetchedUntil(phone, '/project-list', 'app-project-cards article');
  const kB = first.reduce((sum, { bytes }) => sum + bytes, 0) / 1000;
  return [
    { what: 'First start to the sign-in form', value: first.length, unit: 'requests', limit: 24 },
    { what: '  in a row', value: roundTrips(first), unit: 'trips', limit: 4 },
    { what: '  transferred', value: kB, unit: 'kB', limit: 340 },
    {
      what: 'A returning user’s start to the project list',
      value: again.length,
      unit: 'requests',
      limit: 10,
    },
  ];
}

/** @param {import('@playwright/test').BrowserContext} phone */
async function visitProjects(phone) {
  const page = await phone.newPage();
  await page.goto('/project-list');
  await page.getByText('45 Projects').waitFor();
  await page.waitForLoadState('networkidle');
  await page.close();
}

/**
 * The requests that went over the network before an element was in the page, in the order of their start.
 * @param {import('@playwright/test').BrowserContext} device
 * @param {string} address
 * @param {string} selector
 */
async function fetchedUntil(device, address, selector) {
  const page = await device.newPage();
  const session = await device.newCDPSession(page);
  await session.send('Network.enable');
  const speed = { downloadThroughput: -1, uploadThroughput: -1 };
  await session.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: LATENCY,
    ...speed,
  });
  await page.goto(address, { waitUntil: 'commit' });
  const shown = await page.waitForFunction(
    (css) => document.querySelector(css) && performance.now(),
    selector,
  );
  await page.waitForLoadState('networkidle');
  const requests = await page.evaluate((shownAt) => {
    const entries = ['navigation', 'resource'].flatMap((type) =>
      performance.getEntriesByType(type),
    );
    return /** @type {PerformanceResourceTiming[]} */ (entries)
      .filter(({ startTime, transferSize }) => transferSize && startTime < Number(shownAt))
      .map(({ name, startTime, responseEnd, transferSize }) => ({
        name,
        start: startTime,
        end: responseEnd,
        bytes: transferSize,
        awaited: responseEnd <= Number(shownAt),
      }));
  }, shown);
  await page.close();
  if (process.env['VERBOSE']) console.table(requests);
  return requests;
}

/**
 * The longest chain of requests, each begun after the one before had ended, that the element waited for.
 * @param {{ start: number, end: number, awaited: boolean }[]} requests
 */
function roundTrips(requests) {
  /** @type {{ end: number, depth: number }[]} */
  const chains = [];
  for (const { start, end } of requests.filter(({ awaited }) => awaited)) {
    const before = chains.filter((chain) => chain.end <= start).map(({ depth }) => depth);
    chains.push({ end, depth: 1 + Math.max(0, ...before) });
  }
  return Math.max(...chains.map(({ depth }) => depth));
}
