import { ChangeDetectionStrategy, Component, inject, type OnInit, viewChild } from '@angular/core';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { delayWhen, filter, type Observable, startWith, Subscription } from 'rxjs';
import { ForegroundBanner } from '#app/notices/foreground-banner';
import { ForegroundBannerComponent } from '#app/notices/foreground-banner.component';
import { UnreadNotices } from '#app/notices/unread-notices';
import { FreeDragDirective } from '#app/offers/free-drag.directive';
import { isAboutOffers } from '#app/offers/lead-offer-notice';
import { LeadOffers } from '#app/offers/lead-offers';
import { OfferBubbleComponent } from '#app/offers/offer-bubble.component';
import { OnlineState } from '#app/offers/online-state';
import { AuthService } from '#core/account/auth.service';
import { AnnouncementService } from '#core/announcements/announcement.service';
import { LoginEvent } from '#core/constants/user-codes';
import { CommunicationService } from '#core/events/communication.service';
import { PageBars } from '#core/events/page-bars';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { AppLife } from '#core/platform/app-life';
import { onBackKey } from '#core/platform/back-key';
import { Network } from '#core/platform/network';
import { OpenOverlays } from '#core/platform/open-overlays';
import { untilIdle } from '#core/platform/until-idle';
import { GlobalService } from '#core/state/global.service';
import { NvBreadcrumbComponent } from '#shared/ui/breadcrumb/breadcrumb.component';
import { AppMenu } from './app-menu';
import { BackStep } from './back-step';
import { DesktopSidebarComponent } from './desktop-sidebar/desktop-sidebar.component';
import { FrameLayout } from './frame-layout';
import { MobileMenuComponent } from './mobile-menu/mobile-menu.component';
import { TopBarComponent } from './top-bar/top-bar.component';

/**
 * The frame around every page. It lives as long as the app and tells its parts what happens; each part keeps its own
 * state, which the screens read there.
 */
@Component({
  selector: 'app-slidemenu',
  imports: [
    DesktopSidebarComponent,
    ForegroundBannerComponent,
    FreeDragDirective,
    IonRouterOutlet,
    MobileMenuComponent,
    NvBreadcrumbComponent,
    OfferBubbleComponent,
    TopBarComponent,
  ],
  templateUrl: './slide-menu.component.html',
  styleUrl: './slide-menu.component.scss',
  host: {
    '[class.nv-desktop]': 'layout.desktop()',
    '[class.nv-wide-sidebar]': '!layout.collapsed()',
    '[class.nv-has-breadcrumbs]': 'layout.showBreadCrumb()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SlideMenuComponent implements OnInit {
  private readonly auth = inject(AuthService);
  private readonly events = inject(CommunicationService);
  private readonly router = inject(Router);
  private readonly overlays = inject(OpenOverlays);
  private readonly appLife = inject(AppLife);
  private readonly network = inject(Network);
  private readonly texts = inject(OrganisationTexts);
  private readonly announcements = inject(AnnouncementService);
  private readonly menu = inject(AppMenu);
  private readonly online = inject(OnlineState);
  private readonly notices = inject(UnreadNotices);
  private readonly banner = inject(ForegroundBanner);
  private readonly bars = inject(PageBars);
  protected readonly globals = inject(GlobalService);
  protected readonly layout = inject(FrameLayout);
  protected readonly offers = inject(LeadOffers);
  private readonly routerOutlet = viewChild.required(IonRouterOutlet);

  /** What the frame listens to for one sign-in. */
  private subsToBeClearedOnLogout = new Subscription();

  constructor() {
    const back = inject(BackStep);
    onBackKey(() => void back.take(() => this.routerOutlet().canGoBack()));
  }

  ngOnInit(): void {
    this.subscribeToNavigation();
    this.subscribeToAuthState();
    const { User, accessToken, owesSecondFactor } = this.globals;
    if (User && !accessToken && !owesSecondFactor) this.doIfLoggedIn();
  }

  /** Sets the frame up for the user who has signed in. */
  private doIfLoggedIn(): void {
    const { CultureInfo, CurrencyCode } = this.globals.orgSettings;
    this.forgetLastUser();
    this.texts.setCulture({ culture: CultureInfo, currency: CurrencyCode });
    this.announcements.setSecondLevelGroupings();
    this.menu.loadMenus();
    this.layout.showDesktopMenu(true);
    void this.globals.setUserProfile();
    this.banner.loadBeepAudio();
    this.subscribeToOfferedLeadsRefresh();
    this.subscribeToOfferLeadAction();
    this.subscribeToLocalNotification();
    this.subscribeToReadNotices();
    this.subscribeAppToForeground();
    this.subscribeToNetwork();
  }

  private doIfLoggedOut(): void {
    this.forgetLastUser();
    this.layout.showDesktopMenu(false);
    this.menu.clear();
    this.bars.clearBreadCrumb();
  }

  /** Also where one sign-in follows another, as after a change of organisation. */
  private forgetLastUser(): void {
    this.clearSubscriptionsForLogout();
    this.globals.UserProfile = undefined;
    this.offers.clearTimer();
    this.notices.clear();
    this.banner.clearPushNotification();
  }

  private subscribeToAuthState(): void {
    this.auth
      .isLoginOrLogout()
      .subscribe((event) =>
        event === LoginEvent.LOGIN ? this.doIfLoggedIn() : this.doIfLoggedOut(),
      );
  }

  private subscribeToNavigation(): void {
    this.router.events.subscribe((event) => {
      // Back, a push message or the bubble may have opened the page, not an entry of the menu.
      if (event instanceof NavigationStart) void this.overlays.closeMenu();
      if (!(event instanceof NavigationEnd)) return;
      this.menu.setSelectedMenu(event.urlAfterRedirects);
      this.layout.collapse();
    });
  }

  private subscribeToOfferedLeadsRefresh(): void {
    this.duringSignIn(this.events.onRefreshLeadsOffered(), () => this.offers.getOfferedLeads());
  }

  /** An answer may also have changed the agent's own profile. */
  private subscribeToOfferLeadAction(): void {
    this.duringSignIn(this.events.isActionTakenOnOfferLeads(), (action) => {
      this.offers.answered(action);
      void this.online.setUserIsOnline();
    });
  }

  private subscribeToLocalNotification(): void {
    this.duringSignIn(this.events.onLocalNotification(), (message) => {
      this.banner.show(message);
      if (isAboutOffers(message.MessageType)) void this.offers.getOfferedLeads();
    });
  }

  /** The count also shows while the user reads on the notifications page. */
  private subscribeToReadNotices(): void {
    this.duringSignIn(this.announcements.noticesRead, () =>
      this.notices.getUnreadAnnouncementCount(),
    );
  }

  private subscribeAppToForeground(): void {
    this.duringSignIn(this.appLife.resumed, () => this.lookForNews());
  }

  /** Without a network, this is done when it is back. The page's own requests go first. */
  private subscribeToNetwork(): void {
    const online = this.network.changes.pipe(startWith(this.network.online()), filter(Boolean));
    this.duringSignIn(online.pipe(delayWhen(untilIdle)), () => {
      void this.online.setUserIsOnline();
      this.lookForNews();
    });
  }

  private duringSignIn<T>(events: Observable<T>, act: (event: T) => unknown): void {
    // A sign-out forgets the user first, and is announced later.
    const whileKnown = events.pipe(filter(() => !!this.globals.User));
    this.subsToBeClearedOnLogout.add(whileKnown.subscribe(act));
  }

  private clearSubscriptionsForLogout(): void {
    this.subsToBeClearedOnLogout.unsubscribe();
    this.subsToBeClearedOnLogout = new Subscription();
  }

  private lookForNews(): void {
    void this.offers.getOfferedLeads();
    void this.notices.getUnreadAnnouncementCount();
  }
}
