import type { Browser, BrowserContextOptions, Page, Request } from '@playwright/test';
import { UnitStatus } from '#core/constants/unit-codes';
import { expect } from './fixture';
import type { Organisation } from './organisation';
import { dealtWith } from './screen';
import { storedSignIn } from './session';

/**
 * Resolves when the page's next connection has joined a project's room, and a page that was just opened has caught up
 * with what changed before that. Call it before what makes it connect.
 */
export async function joined(page: Page): Promise<void> {
  const pending = new Set<Request>();
  const end = (request: Request) => pending.delete(request);
  page.on('request', (request) => pending.add(request));
  page.on('requestfinished', end).on('requestfailed', end);
  const socket = await page.waitForEvent('websocket');
  await socket.waitForEvent('framesent', ({ payload }) => String(payload).includes('"join"'));
  // Twice in a row: the app may reload only after the reply that was pending.
  for (let quiet = 0; quiet < 2; quiet = pending.size ? 0 : quiet + 1) await dealtWith(page);
}

/** Another browser, by default as wide as the page's, in which a colleague is signed in. Close its context at the end. */
export async function colleague(
  page: Page,
  browser: Browser,
  control: Organisation,
  name: string,
  device: BrowserContextOptions = { viewport: page.viewportSize() },
): Promise<Page> {
  const storageState = await storedSignIn(browser, control, name);
  return (await browser.newContext({ ...device, storageState })).newPage();
}

/**
 * Returns a function that sets a unit's status, by default to "on hold", directly in the service, as the page's user.
 * Call it before the page sends a request to `endpoint`, which identifies the user.
 */
export function statusSetter(
  page: Page,
  endpoint: string,
): (UnitId: string, StatusId?: UnitStatus) => Promise<void> {
  const sent = page.waitForRequest(`**/${endpoint}`);
  return async (UnitId, StatusId = UnitStatus.ON_HOLD) => {
    const request = await sent;
    const fields = Object.entries(request.postDataJSON() as object);
    const user = fields.filter(
      ([name]) => !/^(Filter|PropertyId|SiteplanId|IsMarketplace)$/.test(name),
    );
    const reply = await page.request.post(request.url().replace(endpoint, 'unitstatusupdate'), {
      data: { ...Object.fromEntries(user), UnitId, StatusId },
    });
    expect(await reply.json()).toMatchObject({ Code: '0' });
  };
}
