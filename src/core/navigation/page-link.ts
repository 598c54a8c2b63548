import type { Navigation, NavigationBehaviorOptions } from '@angular/router';
import { newGuid } from '#core/functions/ids';
import { isAddressOf } from '#core/functions/routes';
import type { Id } from '#core/models/id';

/** Marks the states of this run of the app: after a reload the browser returns those of the last run. */
const RUN = newGuid();

interface Envelope {
  run: string;
  session: number;
  path: string;
  state: unknown;
}

/**
 * A route with the type of the state that its page is opened with; `Param` names the route's placeholders.
 * Senders pass it to `PageNavigator`, the page to `pageState`.
 */
export class PageLink<State = never, Param extends string = never> {
  /** Never set: it keeps a link with unfilled placeholders from being opened. */
  declare private readonly unfilled: Param;

  /**
   * @param options `transient` passes the state as the router's `info`, which the browser neither copies nor
   * keeps. Use it for large or secret values; the browser's Forward then opens the page without them.
   */
  constructor(
    readonly path: string,
    private readonly options: { transient?: boolean } = {},
  ) {}

  /** The link with its placeholders filled. */
  at(params: Record<Param, Id>): PageLink<State> {
    const fill = (_: string, name: Param) => encodeURIComponent(params[name]);
    return new PageLink(this.path.replace(/:(\w+)/g, fill), this.options);
  }

  /** The router's options that carry a state to the page, as long as the session with this number lasts. */
  carry(state: State | undefined, session: number): NavigationBehaviorOptions {
    if (state === undefined) return {};
    const page: Envelope = { run: RUN, session, path: this.path, state };
    return this.options.transient ? { info: { page } } : { state: { page } };
  }

  /** The state that a navigation carries to this link's page, if any; never that of another session. */
  stateOf(navigation: Navigation | null, session: number): State | undefined {
    const { info, state } = navigation?.extras ?? {};
    const { page } = (info ?? state ?? {}) as { page?: Envelope };
    const isOwn = page?.run === RUN && page.session === session;
    return isOwn && isAddressOf(this.path, page.path) ? (page.state as State) : undefined;
  }
}
