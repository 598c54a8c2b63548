import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { filter, take } from 'rxjs';
import { DashboardTab } from '#core/constants/dashboard-codes';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { dashboardLink } from '#core/navigation/links';
import { Network } from '#core/platform/network';
import { Viewport } from '#core/platform/viewport';
import { TranslationService } from '#core/translation/translation.service';
import { followLeads } from '#domain/leads/follow-leads';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { addBreadcrumb, drawsOwnBreadcrumbs } from '#shared/page/breadcrumbs';
import { onNewDay } from '#shared/page/new-day';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageState } from '#shared/page/page-state';
import { reloadOnChange } from '#shared/page/while-shown';
import { NvBreadcrumbComponent } from '#shared/ui/breadcrumb/breadcrumb.component';
import { NvFilterButtonComponent } from '#shared/ui/filter-button/filter-button.component';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import {
  NvTabButtonsComponent,
  type TabButton,
} from '#shared/ui/tab-buttons/tab-buttons.component';
import { HomeLinks } from './home-links';
import { HomeScope } from './home-scope';
import type { HomeTab } from './home-tab';
import { LeadStatsTabComponent } from './lead-stats/lead-stats-tab.component';
import { LeadStatsWidgets } from './lead-stats/lead-stats-widgets';
import { OverviewTabComponent } from './overview/overview-tab.component';
import { OverviewWidgets } from './overview/overview-widgets';
import { Tips } from './overview/tips';
import { SalesTabWidgets } from './sales/sales-tab-widgets';
import { SalesTabComponent } from './sales/sales-tab.component';

/** The dashboard: tasks, leads, inventory and sales at a glance, each figure with a link to its details. */
@Component({
  selector: 'app-home',
  imports: [
    PAGE_FRAME,
    IonButtons,
    IonMenuButton,
    LeadStatsTabComponent,
    NvBreadcrumbComponent,
    NvFilterButtonComponent,
    NvRefresherComponent,
    NvScrollStyleDirective,
    NvTabButtonsComponent,
    OverviewTabComponent,
    SalesTabComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  templateUrl: './home.page.html',
  styleUrl: './home.page.scss',
  providers: [HomeScope, HomeLinks, OverviewWidgets, SalesTabWidgets, LeadStatsWidgets, Tips],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HomePage {
  private readonly scope = inject(HomeScope);
  private readonly translation = inject(TranslationService);
  private readonly tabs: Record<DashboardTab, HomeTab> = {
    Overview: inject(OverviewWidgets),
    Sales: inject(SalesTabWidgets),
    Leads: inject(LeadStatsWidgets),
  };

  protected readonly DashboardTab = DashboardTab;
  protected readonly isDesktop = inject(Viewport).isDesktop;
  /** Without a network at its start the page stays empty. */
  protected readonly isStarted = inject(Network).online();
  /** The menu opened the page, or nothing did. */
  protected readonly showMenu = !pageState(dashboardLink)();
  protected readonly filterApplied = this.scope.filter.filterApplied;
  protected readonly selectedTab = signal<DashboardTab>(DashboardTab.OVERVIEW);
  protected readonly tabData: readonly TabButton[] = [
    { key: DashboardTab.OVERVIEW, label: 'lbl_Overview', isOffered: true, selected: true },
    {
      key: DashboardTab.SALES,
      label: 'lbl_Sales',
      isOffered: this.isStarted && this.scope.showSales,
    },
    {
      key: DashboardTab.LEADS,
      label: 'lbl_LeadsStats',
      isOffered: this.isStarted && this.scope.showCRM,
    },
  ]
    .filter(({ isOffered }) => isOffered)
    .map(({ key, label, selected }) => ({
      key,
      value: this.translation.translate(label),
      selected,
    }));

  constructor() {
    addBreadcrumb('lbl_Dashboard');
    drawsOwnBreadcrumbs();
    if (!this.isStarted) {
      void inject(NotificationService).showNoInternetError();
      return;
    }
    this.scope.read();
    this.withTab((tab) => tab.load());
    this.awaitManager();
    this.keepFresh();
  }

  protected onTabChanged({ key }: TabButton): void {
    this.selectedTab.set(key as DashboardTab);
    this.withTab((tab) => tab.load());
  }

  protected async gotoFilterCategory(): Promise<void> {
    if (await this.scope.filter.choose()) this.withTab((tab) => tab.load());
  }

  /** The refresher closes at once: each widget shows that it is loading. */
  protected doRefresh(event: RefresherCustomEvent): void {
    void this.scope.filter.readMissing();
    this.withTab((tab) => tab.refresh());
    void event.target.complete();
  }

  /** Reloads the tab if only later the user turns out to be a manager: her agents couldn't be read at first. */
  private awaitManager(): void {
    const manager = toObservable(this.scope.isManager).pipe(filter(Boolean), take(1));
    this.scope.whenRead(() => {
      if (!this.scope.role()) manager.subscribe(() => this.withTab((tab) => tab.refresh()));
    });
  }

  /** The other tabs reload when they are chosen. */
  private keepFresh(): void {
    followLeads(() =>
      this.withTab(({ leadWidgets }) => leadWidgets.forEach((widget) => widget.refresh())),
    );
    reloadOnChange(inject(CommunicationService).onAvailabilityChanged(), () =>
      this.withTab(({ unitWidgets }) => unitWidgets.forEach((widget) => widget.refresh())),
    );
    onNewDay((today) => {
      this.scope.today.set(today);
      this.withTab((tab) => tab.refresh());
    });
  }

  /** Runs loaders of the tab that is selected now, as soon as they can run. */
  private withTab(loaders: (tab: HomeTab) => void): void {
    const tab = this.tabs[this.selectedTab()];
    this.scope.whenRead(() => loaders(tab));
  }
}
