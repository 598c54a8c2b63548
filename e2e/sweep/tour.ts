import { expect, type Locator, type Page } from '@playwright/test';
import { test } from '../fixture';
import { Network } from './network';
import { roadTo, type Screen } from './screen-tree';
import type { Step } from './steps';
import { signInAs, startOf } from './sign-in';
import type { User } from './users';

/** Whatever says that the app is at work. */
const LOADERS = '.custom-loading, [aria-busy="true"], ion-spinner, .nv-skeleton';
/** Milliseconds: longer than the app waits for any reply but an upload's. */
const TIME_LIMIT = 121_000;
/** Milliseconds: longer than the app waits for typing to end. */
const TYPING_PAUSE = 600;

/** One user's way through the screens of one running app. */
export class Tour {
  /** The screens that are open, the top one last. */
  private open: Screen[] = [];
  private isLost = true;
  /** What was found wrong, each with its screen. */
  private readonly faults = new Set<string>();
  private current = 'start';

  private constructor(
    readonly page: Page,
    readonly user: User,
    readonly network: Network,
  ) {}

  /**
   * Signs a user in and runs a check on each of the screens. The test fails at the end, with every fault that the
   * checks have noted and every error in the console.
   */
  static async through(
    page: Page,
    user: User,
    screens: readonly Screen[],
    check: (tour: Tour, screen: Screen) => Promise<void>,
    harmless?: RegExp,
  ): Promise<void> {
    const tour = new Tour(page, user, await Network.of(page));
    page.on('pageerror', (error) => tour.note(`uncaught: ${error.message}`));
    page.on('console', (message) => {
      if (message.type() === 'error' && !harmless?.test(message.text()))
        tour.note(`console: ${message.text().split('\n').slice(0, 3).join(' ')}`);
    });
    await signInAs[user](page);
    for (const screen of screens) {
      tour.current = screen.name;
      await test.step(screen.name, () => check(tour, screen).catch((error) => tour.giveUp(error)));
    }
    expect([...tour.faults].join('\n')).toBe('');
  }

  /** Keeps faults of the screen that is being checked. */
  note(...faults: string[]): void {
    for (const fault of faults) this.faults.add(`${this.current}: ${fault}`);
  }

  /** The element of a screen, while it is on show. */
  view(screen?: Screen): Locator {
    const tag = screen?.tag ?? 'ion-router-outlet > .ion-page';
    return this.page.locator(`${tag}:not(.ion-page-hidden, .ion-page-invisible)`).last();
  }

  /** Opens a screen, or without one the start page, and keeps the screens on the way open. */
  async goTo(screen?: Screen): Promise<void> {
    const road = roadTo(screen);
    while (!this.isLost && this.open.some((one, depth) => one !== road[depth])) await this.back();
    if (this.isLost) await this.restart();
    for (const next of road.slice(this.open.length)) {
      if (!(await this.enter(next))) throw new Error(`"${next.name}" didn't open`);
    }
  }

  /** Opens a screen from the one before it. Returns whether it is there; an alert or toast may have come instead. */
  async enter(screen: Screen): Promise<boolean> {
    await this.closeAlerts();
    const toasts = this.page.locator('ion-toast');
    await toasts.evaluateAll((all) =>
      Promise.all(all.map((toast) => (toast as HTMLElement & { dismiss(): unknown }).dismiss())),
    );
    await this.act(screen.by, screen.parent);
    const arrived = this.view(screen).or(this.alerts).or(toasts).first();
    // Waiting for less than it takes would keep the element alive in the browser, as if the app leaked it.
    const hasArrived = async () => {
      await this.timeOut();
      return arrived.isVisible();
    };
    await expect.poll(hasArrived, { timeout: 15_000, intervals: [50] }).toBe(true);
    if (screen.part) await this.page.waitForTimeout(TYPING_PAUSE);
    await this.settle();
    const isThere = await this.view(screen).isVisible();
    if (isThere) this.open.push(screen);
    else this.isLost = true;
    return isThere;
  }

  /** Does something on a screen that is open. */
  async act(steps: readonly Step[], screen?: Screen): Promise<void> {
    for (const step of steps) await step(this.view(screen), this.user);
  }

  /** Waits until nothing is on its way and no loader shows. A loader that stays is a fault. */
  async settle(): Promise<void> {
    const loaders = this.page.locator(LOADERS).filter({ visible: true });
    const end = Date.now() + 15_000;
    // Twice in a row, since a reply may lead to the next request.
    for (let calm = 0; calm < 2;) {
      await this.timeOut();
      await this.page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 60)));
      const { awaited, isKeptWaiting } = this.network;
      const isAtWork = awaited.length || isKeptWaiting || (await loaders.count());
      calm = isAtWork ? 0 : calm + 1;
      if (calm || Date.now() < end) continue;
      const names = await loaders.evaluateAll((all) =>
        all.map((one) => one.parentElement?.localName),
      );
      const work = [...new Set([...names, ...awaited])];
      // Without a socket, units are polled in the background without end.
      return work.length ? this.note(`is still at work: ${work.join(', ')}`) : undefined;
    }
  }

  /** The alerts on show. */
  get alerts(): Locator {
    return this.page.locator('ion-alert:not(.overlay-hidden)');
  }

  /** Agrees to every alert, but doesn't try again what would fail again. */
  async closeAlerts(): Promise<void> {
    while (await this.alerts.count()) {
      const top = this.page.locator(`#${await this.alerts.last().getAttribute('id')}`);
      await top.locator('.alert-button').filter({ hasNotText: 'Reload' }).last().click();
      await top.waitFor({ state: 'detached' });
      await this.settle();
    }
  }

  /** Closes the alerts, and sees whether one of them has led away from the top screen. */
  async dismissAlerts(): Promise<void> {
    await this.closeAlerts();
    this.isLost ||= !(await this.view(this.open.at(-1)).isVisible());
  }

  /** Leaves the top screen as a user would, by the browser's Back. */
  async back(): Promise<void> {
    let screen = this.open.pop();
    while (screen?.part) screen = this.open.pop();
    const all = this.page.locator(screen?.tag ?? '');
    const count = await all.count();
    const isGone = async () => (await all.count()) < count;
    // An alert may leave the screen by itself.
    await this.closeAlerts();
    if (!(await isGone())) await this.page.evaluate(() => history.back());
    await expect(async () => {
      await this.closeAlerts();
      expect(await isGone(), `Back leaves "${screen?.name}"`).toBe(true);
    }).toPass({ timeout: 10_000, intervals: [50] });
    await this.settle();
    const below = this.open.at(-1);
    this.isLost = below
      ? !(await this.view(below).isVisible())
      : !this.page.url().endsWith(startOf(this.user));
  }

  /** Waits for the app's time-outs of the replies that never come. */
  private async timeOut(): Promise<void> {
    if (this.network.isKeptWaiting) await this.page.clock.fastForward(TIME_LIMIT);
  }

  /** Restarts the app at the start page. */
  async restart(): Promise<void> {
    await this.page.goto(startOf(this.user));
    await this.view().waitFor();
    await this.settle();
    this.open = [];
    this.isLost = false;
  }

  /** A check has thrown: the next one restarts the app. */
  private async giveUp(error: unknown): Promise<void> {
    const text = error instanceof Error ? error.message : String(error);
    const lines = text
      .split('\n')
      .filter((line, n) => !n || /waiting for [lg]|intercepts/.test(line));
    this.note([...new Set(lines)].join(' '));
    this.isLost = true;
    this.network.troubleFor = undefined;
    await this.page.screenshot({ path: test.info().outputPath(`${this.current}.png`) });
  }
}
