import { computed, Injectable, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { newGuid } from '#core/functions/ids';
import type { BreadCrumb } from '#core/models/bread-crumb';

/** Something that pages may ask for. It applies until the last of them has taken it back. */
class PageWish {
  private readonly askers = signal<readonly symbol[]>([]);
  /** Asked for whatever page is open, for as long as this is set. */
  readonly always = signal(false);
  readonly isAsked = computed(() => this.always() || this.askers().length > 0);

  /** Asks for it, and returns a function that withdraws the request. */
  ask(): () => void {
    const asker = Symbol();
    this.askers.update((askers) => [...askers, asker]);
    return () => this.askers.update((askers) => askers.filter((one) => one !== asker));
  }
}

/** What the open pages want of the bars around them. Pages set it through `shared/page`, and the shell reads it. */
@Injectable({ providedIn: 'root' })
export class PageBars {
  /** No bars and no menu. */
  readonly fullScreen = new PageWish();
  /** Visitors use the page: push messages wait, and Back doesn't leave it. */
  readonly kiosk = new PageWish();
  /** No breadcrumbs from the shell, since the page has `<app-nv-breadcrumb>` itself. */
  readonly ownBreadCrumbs = new PageWish();
  /** No bubble of offered leads. */
  readonly noOfferBubble = new PageWish();

  private readonly crumbs = signal<readonly BreadCrumb[]>([]);
  private readonly visible = computed(() => this.crumbs().filter((crumb) => !crumb.hide));
  /** The open pages, oldest first: one for each step of the history. */
  readonly breadCrumbs = this.crumbs.asReadonly();
  /** There is a page to go back to in the breadcrumbs. */
  readonly breadCrumbPresent = computed(() => this.visible().length > 1);
  readonly lastBreadCrumbVisibleIndex = computed(() => {
    const last = this.visible().at(-1);
    return last ? this.crumbs().indexOf(last) : 0;
  });
  /** Each new breadcrumb, and only the id of one that its page removes. */
  readonly breadCrumbChange = new Subject<Partial<BreadCrumb>>();

  /** Adds a page and returns the id by which it is renamed and removed; without a name the entry is hidden. */
  addBreadCrumb(name?: string): string {
    const crumb = { name: name || `DUMMY_${Date.now()}`, id: newGuid(), hide: !name };
    this.crumbs.update((crumbs) => [...crumbs, crumb]);
    this.breadCrumbChange.next(crumb);
    return crumb.id;
  }

  setBreadCrumb(id: string, name: string): void {
    this.crumbs.update((crumbs) =>
      crumbs.map((crumb) => (crumb.id === id ? { ...crumb, name } : crumb)),
    );
  }

  removeBreadCrumb(id: string): void {
    this.crumbs.update((crumbs) => crumbs.filter((crumb) => crumb.id !== id));
    this.breadCrumbChange.next({ id });
  }

  /** Keeps this many entries, counted from the oldest. Returns the function that takes this back. */
  cutBreadCrumbs(count: number): () => void {
    const crumbs = this.crumbs();
    this.crumbs.set(crumbs.slice(0, count));
    return () => this.crumbs.set(crumbs);
  }

  clearBreadCrumb(): void {
    this.cutBreadCrumbs(0);
  }
}
