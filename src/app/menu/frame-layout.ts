import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { PageBars } from '#core/events/page-bars';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';

/** Which bars and menus are shown around the pages. */
@Injectable({ providedIn: 'root' })
export class FrameLayout {
  private readonly globals = inject(GlobalService);
  private readonly viewport = inject(Viewport);
  private readonly events = inject(CommunicationService);
  private readonly bars = inject(PageBars);
  private readonly isSignedIn = signal(false);
  /** A window of another size starts with a narrow side bar. */
  private readonly isCollapsed = linkedSignal({
    source: this.viewport.width,
    computation: () => true,
  });

  private readonly mayShow = computed(
    () =>
      this.isSignedIn() &&
      !!this.globals.User &&
      !this.globals.orgSettings.HideMainMenu &&
      !this.globals.hideBurgerMenu,
  );
  /** The phone's menu may open. */
  readonly mobileMenuEnabled = computed(() => this.mayShow() && !this.viewport.isDesktop());
  /** The side bar is shown beside the pages, and the top bar above them. */
  readonly desktop = computed(
    () => this.mayShow() && this.viewport.isDesktop() && !this.bars.fullScreen.isAsked(),
  );
  readonly showBreadCrumb = computed(
    () => this.desktop() && this.bars.breadCrumbPresent() && !this.bars.ownBreadCrumbs.isAsked(),
  );
  /** The side bar shows icons only. */
  readonly collapsed = this.isCollapsed.asReadonly();

  /** Gives a user the app's bars and menu, or takes them away. */
  showDesktopMenu(signedIn: boolean): void {
    this.isSignedIn.set(signedIn);
    this.collapse();
  }

  collapse(): void {
    this.isCollapsed.set(true);
  }

  toggleSidebar(): void {
    this.isCollapsed.update((collapsed) => !collapsed);
    this.events.setSidebarExpanded(!this.isCollapsed());
  }
}
