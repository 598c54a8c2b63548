import { AxeBuilder } from '@axe-core/playwright';
import type { Locator, Page } from '@playwright/test';
import { expect } from './fixture';
import type { Organisation } from './organisation';

/** What the browser logs when a test drops a reply. */
export const NO_REPLY = /Failed to load resource/;

export const button = (page: Page, name: string | RegExp): Locator =>
  page.getByRole('button', { name });

/** Whether the app shows its bars for wide windows. */
export const isWide = (page: Page): boolean => (page.viewportSize()?.width ?? 0) >= 959;

export const alertOf = (page: Page): Locator => page.getByRole('alertdialog');

/** The modal on top. */
export const modal = (page: Page): Locator => page.locator('ion-modal:not(.overlay-hidden)').last();

/** Goes back, and waits until the page that was on screen has gone. */
export async function leavePage(page: Page): Promise<void> {
  const shown = page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)');
  await expect(shown).toHaveCount(1); // the page before is covered
  const left = await shown.elementHandle();
  await page.goBack();
  await left?.waitForElementState('hidden');
}

/** Reads an alert and closes it. */
export async function answer(page: Page, text: string | RegExp, name = 'OK'): Promise<void> {
  const alert = alertOf(page).filter({ hasText: text });
  await alert.getByRole('button', { name }).click();
  await expect(alert).toBeHidden();
}

/**
 * Waits for the next reply of an endpoint, and until the app has dealt with it. When another page opens meanwhile, the
 * one before must have had its reply, or that may be the next.
 */
export async function nextReply(page: Page, endpoint: string): Promise<void> {
  const reply = await page.waitForResponse((response) => response.url().includes(endpoint));
  await reply.finished();
  await dealtWith(page);
}

/** Loses the next reply of an endpoint: the service does its work, and nothing comes back. */
export const loseReply = (page: Page, endpoint: string): Promise<unknown> =>
  page.route(`**/${endpoint}`, (route) => route.fetch().then(() => route.abort()), { times: 1 });

/** Empties the next reply of an endpoint: the service does its work, and says nothing about it. */
export const emptyReply = (page: Page, endpoint: string): Promise<unknown> =>
  page.route(`**/${endpoint}`, (route) => route.fetch().then(() => route.fulfill()), { times: 1 });

/** From now on each sync brings the selected project, as if it had changed. */
export const syncChangedProjects = (page: Page): Promise<unknown> =>
  page.route('**/SyncPropertySettings', (route) => {
    const body = route.request().postDataJSON() as object;
    return route.continue({ postData: { ...body, PropertyDataDateSync: 'earlier' } });
  });

/** Waits until the app has dealt with what has reached it. */
export async function dealtWith(page: Page): Promise<void> {
  await page.evaluate(async () => {
    // What a reply changes is drawn with the next frame; a second one for what follows from that.
    for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame);
    await new Promise((resolve) => requestIdleCallback(resolve));
  });
}

/** How far below the top of the page's content an element is, wherever the header has slid. */
export const topOf = (element: Locator): Promise<number> =>
  element.evaluate((one) => {
    const content = one.closest('ion-content')!;
    return Math.round(one.getBoundingClientRect().top - content.getBoundingClientRect().top);
  });

/** Sends the pending replies of an endpoint, and waits until the app has dealt with them. */
export async function replyLate(page: Page, control: Organisation, endpoint: string) {
  await Promise.all([nextReply(page, endpoint), control.release(endpoint)]);
}

/** Acts as if the user looked at another tab, or came back. */
export async function lookAway(page: Page, isAway: boolean): Promise<void> {
  await page.evaluate(
    (visibilityState) => {
      Object.defineProperty(document, 'visibilityState', {
        configurable: true,
        value: visibilityState,
      });
      document.dispatchEvent(new Event('visibilitychange'));
    },
    isAway ? 'hidden' : 'visible',
  );
}

/** What automatic checks of a part of the page find wrong for people with a screen reader, a keyboard or weak eyes. */
export async function barriers(page: Page, part = 'html'): Promise<string[]> {
  // In the page itself, and without the details of what passes, it takes a fraction of the time.
  const axe = new AxeBuilder({ page }).setLegacyMode().options({ resultTypes: ['violations'] });
  const { violations } = await axe.include(part).analyze();
  return violations.map(({ id, nodes }) => `${id}: ${nodes.map((n) => n.target).join(', ')}`);
}
