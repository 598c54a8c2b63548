import { computed, inject, Injectable, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { UnreadNotices, upToNine } from '#app/notices/unread-notices';
import type { OrgSettings } from '#core/models/org-settings';
import { leadListLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Chat } from '#core/platform/chat';
import { Device } from '#core/platform/device';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { LeadAnalytics } from '#domain/leads/lead-analytics';
import { HELP_LINK, menuEntries, type MenuEntry, notificationEntry } from './menu-entries';

const LEADS_LINK = `/${leadListLink.path}`;

/** A menu entry as it is drawn. */
export interface ShownEntry extends MenuEntry {
  /** The entry of the current page. */
  readonly selected: boolean;
  /** The number of unread items behind it. */
  readonly alertCount: number;
  /** The same as text; only notices can be many. */
  readonly badge: string;
}

/** The entries of the app's menu, for the phone's menu and the side bar. */
@Injectable({ providedIn: 'root' })
export class AppMenu {
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly translation = inject(TranslationService);
  private readonly device = inject(Device);
  private readonly chat = inject(Chat);
  private readonly analytics = inject(LeadAnalytics);
  private readonly notices = inject(UnreadNotices);
  private readonly navigation = inject(NavController);
  private readonly navigator = inject(PageNavigator);
  /** The organisation's switches at the sign-in: the menu doesn't change under the user's finger. */
  private readonly settings = signal<OrgSettings | undefined>(undefined);
  private readonly address = signal('');

  readonly menus = computed<ShownEntry[]>(() => {
    const settings = this.settings();
    if (!settings) return [];
    const reader = {
      isProspect: this.rights.isProspect(),
      isDeviceApp: this.device.isNativeApp,
    };
    return menuEntries(settings, reader).map((entry) =>
      this.shown(entry, entry.routerLink === HELP_LINK ? this.chat.unread() : 0),
    );
  });
  readonly notificationMenu = computed(() => {
    const count = this.notices.notificaitionCount();
    return this.shown(notificationEntry, count, upToNine(count));
  });

  loadMenus(): void {
    this.settings.set(this.globals.orgSettings);
  }

  clear(): void {
    this.settings.set(undefined);
  }

  /** Marks the entry of an address; pages below an entry's own have none. */
  setSelectedMenu(address: string): void {
    this.address.set(address);
  }

  /**
   * Opens an entry's page as the only one, or the chat. With a modifier key pressed, the browser opens another window.
   */
  open(entry: MenuEntry, event: MouseEvent): void {
    if (event.ctrlKey || event.metaKey || event.shiftKey) return;
    event.preventDefault();
    if (entry.routerLink === HELP_LINK) void this.chat.open();
    else if (entry.routerLink === LEADS_LINK)
      void this.navigator.open(leadListLink, null, { root: true });
    else void this.navigation.navigateRoot(entry.routerLink);
    this.GAIntegrate(entry.gaType, entry.routerLink);
  }

  /** Reports a tap on an entry, and looks for new notices. */
  GAIntegrate(gaType: string, routerLink: string): void {
    this.analytics.createGA(gaType, routerLink);
    void this.notices.getUnreadAnnouncementCount();
  }

  private shown(entry: MenuEntry, alertCount: number, badge = `${alertCount}`): ShownEntry {
    return {
      ...entry,
      name: this.translation.translate(entry.name),
      selected: entry.routerLink === this.address(),
      alertCount,
      badge,
    };
  }
}
