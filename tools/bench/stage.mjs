// @ts-check
import { chromium } from '@playwright/test';
import { findChromium } from '../chromium.mjs';
import { freePort, startOrganisation } from '../demo-organisation.mjs';

const screens = {
  phone: {
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    isMobile: true,
    hasTouch: true,
  },
  desktop: { viewport: { width: 1280, height: 800 } },
};

/** A browser and a demo organisation with the production build, which the rows are measured on. */
export class Stage {
  /**
   * @param {string} address where the app is served
   * @param {import('@playwright/test').Browser} browser
   * @param {import('node:child_process').ChildProcess} organisation
   */
  constructor(address, browser, organisation) {
    this.address = address;
    this.browser = browser;
    this.organisation = organisation;
  }

  static async start() {
    const port = await freePort();
    const address = `http://localhost:${port}`;
    const env = { CONTROL: '1', QUIET: '1' };
    const organisation = startOrganisation(port, { env, silent: true });
    while (!(await fetch(address).catch(() => undefined))) {
      if (organisation.exitCode !== null) throw new Error('The demo organisation did not start.');
      await new Promise((resolve) => setTimeout(resolve, 100));
    }
    const browser = await chromium.launch({ executablePath: findChromium() });
    return new Stage(address, browser, organisation);
  }

  /**
   * A device on which nobody is signed in.
   * @param {keyof typeof screens} screen
   */
  device(screen = 'phone') {
    return this.browser.newContext({ ...screens[screen], baseURL: this.address });
  }

  /**
   * A device on which a person has signed in and seen a page. It has no open tab.
   * @param {{ screen?: keyof typeof screens, user?: string }} options
   */
  async signedIn({ screen, user = 'ben@demo.test' } = {}) {
    const device = await this.device(screen);
    const page = await device.newPage();
    await page.goto('/settings');
    await page.getByRole('textbox', { name: 'E-mail' }).fill(user);
    await page.getByRole('textbox', { name: 'Password' }).fill('Norvale-1');
    await page.getByRole('button', { name: 'Sign in' }).click();
    await page.waitForResponse('**/SyncSettings');
    await page.waitForLoadState('networkidle');
    await page.close();
    return device;
  }

  /**
   * Posts to the demo's control API, such as `control('next', { endpoint, reply })`.
   * @param {string} action
   */
  async control(action, body = {}) {
    await fetch(`${this.address}/control/${action}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
    });
  }

  /** Closes all devices and puts the organisation back to its first state. */
  async reset() {
    await Promise.all(this.browser.contexts().map((device) => device.close()));
    await this.control('reset');
  }

  async stop() {
    await this.browser.close();
    this.organisation.kill();
  }
}
