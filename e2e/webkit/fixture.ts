import { test as base } from '@playwright/test';
import { hasDebianWebKit } from '../../tools/webkit.mjs';
import { Organisation } from '../organisation';
import { PASSWORD } from '../session';
import { DebianWebKit } from './debian-webkit';
import { fill, press } from './user';
import type { WebKitPage } from './webkit-page';

/** Tests with a demo organisation and a browser of their own. */
export const test = base.extend<{ organisation: Organisation; safari: WebKitPage }>({
  organisation: async ({}, use) => {
    const organisation = await Organisation.start();
    await use(organisation);
    organisation.stop();
  },
  safari: async ({ playwright }, use) => {
    if (hasDebianWebKit()) {
      const page = await DebianWebKit.open();
      await use(page);
      return page.close();
    }
    const browser = await playwright.webkit.launch();
    const page = await browser.newPage();
    const windows = () => page.context().pages();
    const addresses = () => Promise.resolve(windows().map((one) => one.url()));
    await use(Object.assign(page, { addresses }));
    await browser.close();
  },
});

/** Fills in the sign-in form and sends it. */
export async function signIn(page: WebKitPage, name: string): Promise<void> {
  await fill(page, 'E-mail', name);
  await fill(page, 'Password', PASSWORD);
  await press(page, 'Sign in');
}
