import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { SessionNumber } from '#core/account/session-number';
import { RoutePaths } from '#core/constants/route-paths';
import { hasEarlierPage } from './history-position';
import type { PageLink } from './page-link';

/** How a page is added to the history. */
export interface OpenOptions {
  /** Instead of the current page, so that Back skips that. */
  replace?: boolean;
  /** As the only page. */
  root?: boolean;
  animated?: boolean;
}

/** Opens pages by their links, and goes back. Pages use `pageNavigator()`, which ends with them. */
@Injectable({ providedIn: 'root' })
export class PageNavigator {
  private readonly navigation = inject(NavController);
  private readonly location = inject(Location);
  private readonly session = inject(SessionNumber);
  /** For each path, how many open pages have called `keepSeparate`. */
  private readonly separate = new Map<string, number>();

  /** Opens a page; one that is open already gets the new state. False when a guard refused. */
  open<State>(
    link: PageLink<State>,
    state?: NoInfer<State>,
    { replace, root, animated }: OpenOptions = {},
  ): Promise<boolean> {
    const options = { ...link.carry(state, this.session.current), replaceUrl: replace, animated };
    const address = this.addressOf(link.path);
    return root
      ? this.navigation.navigateRoot(address, options)
      : this.navigation.navigateForward(address, options);
  }

  /** Makes a link open a further page instead of the one that is open, until the returned function is called. */
  keepSeparate({ path }: PageLink<unknown>): () => void {
    const count = (step: number) => this.separate.set(path, (this.separate.get(path) ?? 0) + step);
    count(1);
    return () => void count(-1);
  }

  /** Goes back one page; where the app has no earlier one, to the first screen or to `fallback`. */
  back(fallback?: PageLink<unknown>): void {
    if (hasEarlierPage(this.location.getState())) return this.location.back();
    const address = `/${fallback?.path ?? RoutePaths.DEFAULT}`;
    void this.navigation.navigateRoot(address, { replaceUrl: true });
  }

  /** Ionic reuses the page of an address, so a second page gets a number, unless the first is on top (a double tap). */
  private addressOf(path: string): string {
    const open = this.separate.get(path);
    if (!open) return `/${path}`;
    const current = this.location.path();
    return current.split(';')[0] === `/${path}` ? current : `/${path};page=${open + 1}`;
  }
}
