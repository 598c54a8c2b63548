import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';

/** Which bars and menus stand around the pages. */
@Injectable({ providedIn: 'root' })
export class FrameLayout {
  private readonly globals = inject(GlobalService);
  private readonly viewport = inject(Viewport);
  private readonly events = inject(CommunicationService);
  private readonly isSignedIn = signal(false);
  /** A window of another size starts with a narrow side bar. */
  private readonly isCollapsed = linkedSignal({
    source: this.viewport.width,
    computation: () => true,
  });
  private readonly hasTopNav = signal(true);

  private readonly mayShow = computed(
    () =>
      this.isSignedIn() &&
      !!this.globals.User &&
      !this.globals.orgSettings.HideMainMenu &&
      !this.globals.hideBurgerMenu,
  );
  /** The phone's menu may open. */
  readonly mobileMenuEnabled = computed(() => this.mayShow() && !this.viewport.isDesktop());
  /** The side bar stands beside the pages. */
  readonly desktop = computed(
    () => this.mayShow() && this.viewport.isDesktop() && !this.globals.fullScreenWithoutMenu,
  );
  /** The side bar shows icons only. */
  readonly collapsed = this.isCollapsed.asReadonly();
  readonly showTopNav = computed(() => this.desktop() && this.hasTopNav());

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

  /** A page wants the whole height, or gives it back. */
  setFullScreen(fullScreen: boolean): void {
    this.hasTopNav.set(!fullScreen);
  }
}
