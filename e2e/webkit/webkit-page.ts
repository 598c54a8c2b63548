/** What the tests ask of a page in WebKit. Playwright's own pages do all but the last. */
export interface WebKitPage {
  readonly mouse: { click(x: number, y: number): Promise<void> };
  readonly keyboard: { type(text: string): Promise<void> };
  goto(address: string): Promise<unknown>;
  goBack(): Promise<unknown>;
  /** Runs a function in the page. It sees nothing but its argument; both that and its result are plain data. */
  evaluate<R, A>(run: (value: A) => R, value: A): Promise<R>;
  /** The addresses of all open windows. */
  addresses(): Promise<string[]>;
}
