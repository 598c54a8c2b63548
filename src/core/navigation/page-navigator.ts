import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { hasEarlierPage } from './history-position';
import type { PageLink } from './page-link';

/** How a page takes its place in the history. */
export interface OpenOptions {
  /** In the place of the current page, so that Back skips that. */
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

  /** Opens a page; one that is open already gets the new state. False when a guard refused. */
  open<State>(
    link: PageLink<State>,
    state?: NoInfer<State>,
    { replace, root, animated }: OpenOptions = {},
  ): Promise<boolean> {
    const options = { ...link.carry(state), replaceUrl: replace, animated };
    return root
      ? this.navigation.navigateRoot(`/${link.path}`, options)
      : this.navigation.navigateForward(`/${link.path}`, options);
  }

  /** Goes back one page; where the app has no earlier one, to the first screen. */
  back(): void {
    if (hasEarlierPage(this.location.getState())) this.location.back();
    else void this.navigation.navigateRoot('/default', { replaceUrl: true });
  }
}
