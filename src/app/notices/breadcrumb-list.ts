import { computed, effect, inject, Injectable, signal } from '@angular/core';
import type { BreadCrumb } from '#core/models/bread-crumb';
import { GlobalService } from '#core/state/global.service';

/** The breadcrumbs of the open pages, one entry for each step of the history. */
@Injectable({ providedIn: 'root' })
export class BreadcrumbList {
  private readonly globals = inject(GlobalService);
  private readonly hidden = signal(false);
  private askedOnTheWay = false;

  /** Whether the frame shows the breadcrumbs. */
  readonly showBreadCrumb = computed(() => this.globals.breadCrumbPresent && !this.hidden());

  constructor() {
    effect(() => {
      const last = this.globals.breadCrumbs.map((crumb) => !crumb.hide).lastIndexOf(true);
      this.globals.lastBreadCrumbVisibleIndex = Math.max(last, 0);
    });
  }

  /** Updates the list: a breadcrumb with a name is added, one with only its id is removed. */
  change({ id = '', name, hide = false }: Partial<BreadCrumb>): void {
    if (name) this.addBreadCrumb({ id, name, hide });
    else this.removeBreadCrumb(id);
  }

  addBreadCrumb(crumb: BreadCrumb): void {
    if (this.globals.getBreadCrumb(crumb.id)) return;
    this.globals.breadCrumbs = [...this.globals.breadCrumbs, crumb];
  }

  removeBreadCrumb(id: string): void {
    this.globals.breadCrumbs = this.globals.breadCrumbs.filter((crumb) => crumb.id !== id);
  }

  clearBreadCrumb(): void {
    this.globals.breadCrumbs = [];
  }

  /** A page that draws the breadcrumbs itself asks the frame to leave them out, until the user goes on. */
  checkAndUpdatedBreadcrumbVisibility(show: boolean): void {
    this.askedOnTheWay = true;
    this.hidden.set(!show);
  }

  leaving(): void {
    this.askedOnTheWay = false;
  }

  /** Shows the breadcrumbs again, unless the new page has asked already. */
  arrived(): void {
    if (!this.askedOnTheWay) this.hidden.set(false);
  }
}
