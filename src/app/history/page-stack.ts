import { inject, Injectable } from '@angular/core';
import { ChildrenOutletContexts, PRIMARY_OUTLET, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';

/** An open page. */
interface StackedPage {
  readonly element: HTMLElement;
  /** Its address, without a query. */
  readonly url: string;
}

type Direction = 'back' | 'forward' | 'root';

/** What Ionic knows of the open pages and the current page change, but doesn't offer publicly. */
interface IonicOutlet {
  readonly stackCtrl: { readonly views: readonly StackedPage[] };
}
interface IonicNavigation {
  readonly direction: Direction | 'auto';
  readonly guessDirection: Direction;
}

/** The open pages, of which Ionic keeps the earlier ones under the next. */
@Injectable({ providedIn: 'root' })
export class PageStack {
  private readonly router = inject(Router);
  private readonly outlets = inject(ChildrenOutletContexts);
  private readonly navigation = inject(NavController) as unknown as IonicNavigation;

  /** The page on screen. */
  top(): HTMLElement | undefined {
    return this.pages().at(-1)?.element;
  }

  /** The pages that Ionic will drop when the present page change leads to this address. */
  lostTo(address: string): HTMLElement[] {
    const { direction, guessDirection } = this.navigation;
    const isReplaced = this.router.currentNavigation()?.extras.replaceUrl;
    const kept = keptPages(
      isReplaced ? this.pages().slice(0, -1) : this.pages(),
      address.replace(/[?#].*/, ''),
      direction === 'auto' ? guessDirection : direction,
    );
    return this.pages().flatMap((page) => (kept.includes(page) ? [] : [page.element]));
  }

  private pages(): readonly StackedPage[] {
    const outlet: unknown = this.outlets.getContext(PRIMARY_OUTLET)?.outlet;
    return (outlet as IonicOutlet | undefined)?.stackCtrl.views ?? [];
  }
}

/** A page that is open already is returned to, and those above it go. */
function keptPages(
  pages: readonly StackedPage[],
  address: string,
  direction: Direction,
): readonly StackedPage[] {
  const target = pages.findIndex(({ url }) => url === address);
  if (direction === 'root') return pages.filter((_, index) => index === target);
  if (target >= 0) return pages.slice(0, target + 1);
  return direction === 'forward' ? pages : [];
}
