import type { Page, Request, Route } from '@playwright/test';

/** What happens to a request in place of its reply. */
export type Trouble = (route: Route) => unknown;

/** Changes every JSON reply. */
export const changed =
  (change: (reply: unknown) => unknown): Trouble =>
  async (route) => {
    const response = await route.fetch();
    const isJson = response.headers()['content-type']?.includes('json');
    await route.fulfill({ response, json: isJson ? change(await response.json()) : undefined });
  };

/** No reply ever comes. */
export const SILENCE: Trouble = () => undefined;

/** The endpoint that a request goes to. */
export const endpointOf = (request: Request): string => request.url().split('/').at(-1) ?? '';

/** Sits between a page and the web service: it knows the pending requests, and causes trouble. */
export class Network {
  private readonly onItsWay = new Set<Request>();
  private readonly unanswered = new Set<Request>();

  /** Chooses the trouble for a request; without any it gets its reply. */
  troubleFor?: (request: Request) => Promise<Trouble | undefined> | Trouble | undefined;
  /** The endpoints asked so far. */
  readonly asked: string[] = [];

  static async of(page: Page): Promise<Network> {
    const network = new Network();
    const end = (request: Request) => {
      network.onItsWay.delete(request);
      network.unanswered.delete(request);
    };
    page.on('requestfinished', end).on('requestfailed', end);
    page.on('domcontentloaded', () => [...network.onItsWay, ...network.unanswered].forEach(end));
    // A page that closes cancels its requests, which isn't a fault.
    await page.route(/\/820\/api\/|\/nearbySearch/, (route) =>
      network.pass(route).catch(() => end(route.request())),
    );
    return network;
  }

  /** The endpoints whose replies are still to come. */
  get awaited(): string[] {
    return [...this.onItsWay].map(endpointOf);
  }

  /** The app waits for a reply that will never come. */
  get isKeptWaiting(): boolean {
    return this.unanswered.size > 0;
  }

  private async pass(route: Route): Promise<void> {
    const request = route.request();
    this.asked.push(endpointOf(request));
    this.onItsWay.add(request);
    const trouble = await this.troubleFor?.(request);
    if (trouble === SILENCE && this.onItsWay.delete(request)) this.unanswered.add(request);
    await (trouble ? trouble(route) : route.fallback());
  }
}
