/** What the tests ask of a page in WebKit. Playwright's own pages fit, and so do those of `debian-webkit.ts`. */
export interface WebKitPage {
  readonly mouse: { click(x: number, y: number): Promise<void> };
  readonly keyboard: { type(text: string): Promise<void> };
  goto(address: string): Promise<unknown>;
  goBack(): Promise<unknown>;
  /** Runs a function in the page. It sees nothing but its argument; both that and its result are plain data. */
  evaluate<R, A>(run: (value: A) => R, value: A): Promise<R>;
  /** Waits for a new window. */
  waitForEvent(event: 'popup'): Promise<{ url(): string }>;
}
