import { expect, test as base } from '@playwright/test';
import { idOf } from '../../demo/records/chance';
import { hasDebianWebKit } from '../../tools/webkit.mjs';
import { Organisation } from '../organisation';
import { BEN, PASSWORD } from '../session';
import { DebianWebKit } from './debian-webkit';
import { fill, press } from './user';
import type { WebKitPage } from './webkit-page';

const test = base.extend<{ organisation: Organisation; safari: WebKitPage }>({
  organisation: async ({}, use) => {
    const organisation = await Organisation.start();
    await use(organisation);
    organisation.stop();
  },
  safari: async ({ playwright }, use) => {
    const debian = hasDebianWebKit();
    const browser = debian ? await DebianWebKit.open() : await playwright.webkit.launch();
    await use(browser instanceof DebianWebKit ? browser : await browser.newPage());
    await browser.close();
  },
});

const LEAD = 'Theo Marsh';

/** Runs in the page: the text of the first drawn page of a PDF. */
const readPage = () => document.querySelector('app-pdf-page canvas')?.textContent;

/** Runs in the page: what the user sees of its texts. */
const readScreen = () =>
  getComputedStyle(document.documentElement).opacity === '0' ? '' : document.body.innerText;

/**
 * Opens another address in the same window, when the app has come to rest: WebKit keeps a page that is left in memory,
 * and with one that was just writing into its database, the next page would wait for that for good.
 */
async function moveOn(page: WebKitPage, address: string): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve, 5000));
  await page.goto(address);
}

test('a brochure, a paid booking, and nothing to see after the sign-out', async ({
  safari,
  organisation: { address },
}) => {
  await safari.goto(`${address}/project-detail/${idOf('project', 1)}`);
  await fill(safari, 'E-mail', BEN);
  await fill(safari, 'Password', PASSWORD);
  await press(safari, 'Sign in');

  await test.step('reads a brochure', async () => {
    await press(safari, 'View all files');
    await press(safari, 'Fact Sheet');
    await expect.poll(() => safari.evaluate(readPage, 0)).toContain('Harbour One: Fact sheet');
  });

  await test.step('books a unit, and pays the deposit', async () => {
    const unit = `/project/${idOf('project', 2)}/unit-details/${idOf('unit', 20_004)}`;
    await moveOn(safari, address + unit);
    await press(safari, 'Sell / Reserve');
    await press(safari, 'Pay Online');
    await press(safari, 'Pay now');
    await fill(safari, 'Name*', 'Ida Moss');
    await fill(safari, 'Mobile*', '81234567');
    const payment = safari.waitForEvent('popup');
    await press(safari, 'Reserve');
    // Safari opens no window after a request, so the app asks for a tap.
    await Promise.race([payment, press(safari, 'OK')]);
    expect((await payment).url()).toMatch(/payment\.html$/);
  });

  await test.step('leaves no leads behind for Back', async () => {
    await moveOn(safari, `${address}/lead-management`);
    await expect.poll(() => safari.evaluate(readScreen, 0)).toContain(LEAD);
    await moveOn(safari, `${address}/settings`);
    await press(safari, 'Sign out');
    await press(safari, 'OK');
    await expect.poll(() => safari.evaluate(readScreen, 0)).toContain('Forgot password?');
    await safari.goBack();
    expect(await safari.evaluate(readScreen, 0)).not.toContain(LEAD);
    await expect.poll(() => safari.evaluate(readScreen, 0)).toContain('Forgot password?');
  });
});
