import { test as base, expect } from '@playwright/test';
import { Organisation } from './organisation';
import { storedSignIn } from './session';

export { expect };

interface TestFixtures {
  /** Who is signed in when the test begins: `test.use({ user: BEN })`. Nobody by default. */
  user: string;
  /** False plays the app as it ships, with all that moves and Ionic's scroll assist: `test.use({ still: false })`. */
  still: boolean;
  /** The demo organisation behind the app, in its first state. */
  control: Organisation;
  /** Patterns of console errors that the test causes on purpose: push them before they happen. */
  expectedErrors: RegExp[];
  noSurprises: void;
}

/**
 * Browser tests with the app and a demo organisation of their own. A test also fails when the app sent a request
 * that the service doesn't know, or when a page logged an error or broke its security policy.
 */
export const test = base.extend<TestFixtures, { organisation: Organisation }>({
  organisation: [
    async ({}, use) => {
      const organisation = await Organisation.start();
      await use(organisation);
      organisation.stop();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ organisation }, use) => use(organisation.address),
  control: async ({ organisation }, use) => {
    await organisation.reset();
    await use(organisation);
  },
  user: ['', { option: true }],
  still: [true, { option: true }],
  storageState: async ({ browser, control, user }, use) =>
    use(user ? await storedSignIn(browser, control, user) : undefined),
  contextOptions: ({ still }, use) => use({ reducedMotion: still ? 'reduce' : 'no-preference' }),
  expectedErrors: ({}, use) => use([]),
  noSurprises: [
    async ({ context, control, expectedErrors, still }, use) => {
      const errors: string[] = [];
      context.on('weberror', (problem) => errors.push(String(problem.error())));
      context.on('console', (message) => {
        if (message.type() === 'error') errors.push(message.text());
      });
      if (still) await context.addInitScript(keepStill);
      await use();
      const unexpected = errors.filter((text) => !expectedErrors.some((known) => known.test(text)));
      expect.soft(unexpected, 'errors in the console').toEqual([]);
      expect.soft(await control.faults(), 'requests that the service refuses').toEqual([]);
    },
    { auto: true },
  ],
});

/**
 * Runs in the page, before the app: no animations, and no space for a phone's keyboard that never opens. Headers don't
 * slide away either, for that moves the whole page, and a click that follows a scroll would miss.
 */
export function keepStill(): void {
  // Blank pages and closed-off frames have no storage, nor anything that moves.
  if (location.origin === 'null') return;
  const config = { animated: false, scrollAssist: false };
  sessionStorage.setItem('ionic-persist-config', JSON.stringify(config));
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(`ion-header.hideHeader {
    visibility: visible !important;
    margin-bottom: 0 !important;
    transform: none !important;
  }`);
  document.adoptedStyleSheets.push(sheet);
}
