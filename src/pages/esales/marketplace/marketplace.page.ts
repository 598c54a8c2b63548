import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { Router } from '@angular/router';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ProjectAnalyticsEvent } from '../../../core/constants/analytics/analytics-events';
import { NavigationSource, RoutePaths } from '../../../core/constants/route-paths';
import type {
  FilterChange,
  FilterItem,
  RequestFilter,
  SortOption,
} from '../../../core/models/filter';
import { Viewport } from '../../../core/platform/viewport';
import { GlobalService } from '../../../core/state/global.service';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { TranslationService } from '../../../core/translation/translation.service';
import { CardPager } from '../../../domain/projects/card-pager';
import { FeaturedProjectsComponent } from '../../../domain/projects/featured-projects/featured-projects.component';
import { CardBonesComponent } from '../../../domain/projects/listing-card/card-bones.component';
import { ProjectCardsComponent } from '../../../domain/projects/listing-card/project-cards.component';
import { filterSummary, startFilters } from '../../../domain/projects/lists/list-filters';
import { ListToolsComponent } from '../../../domain/projects/lists/list-tools.component';
import { ProjectTab } from '../../../domain/projects/lists/list-tabs';
import { MoreCardsComponent } from '../../../domain/projects/more-cards.component';
import { ProjectService } from '../../../domain/projects/project.service';
import type { ProjectRecord } from '../../../domain/projects/records/project-record';
import { ScrollHideDirective } from '../../../shared/directives/scroll-hide.directive';
import { NvScrollStyleDirective } from '../../../shared/directives/scroll-style.directive';
import { EsalesFilterService } from '../../../shared/services/esales-filter.service';
import { inTrail } from '../../../shared/services/page/trail';
import { NvRefresherComponent } from '../../../shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '../../../shared/ui/scroll-top/scroll-top.component';
import { NvTabButtonsComponent } from '../../../shared/ui/tab-buttons/tab-buttons.component';
import { NvZeroStateComponent } from '../../../shared/ui/zero-state/zero-state.component';
import { ListedMarketplace } from './listed-marketplace';

/** Other developers' projects, by region. */
@Component({
  selector: 'app-marketplace',
  imports: [
    CardBonesComponent,
    FeaturedProjectsComponent,
    IonButtons,
    IonContent,
    IonHeader,
    IonMenuButton,
    IonTitle,
    IonToolbar,
    ListToolsComponent,
    MoreCardsComponent,
    NgTemplateOutlet,
    NvRefresherComponent,
    NvScrollStyleDirective,
    NvTabButtonsComponent,
    NvZeroStateComponent,
    ProjectCardsComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    TranslatePipe,
  ],
  templateUrl: './marketplace.page.html',
  styleUrl: './marketplace.page.scss',
  providers: [ListedMarketplace],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MarketplacePage {
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly filters = inject(EsalesFilterService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly globals = inject(GlobalService);
  private readonly content = viewChild.required(IonContent);
  private filter?: RequestFilter;

  protected readonly market = inject(ListedMarketplace);
  protected readonly pager = new CardPager(this.market.flatArray);
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly ProjectAnalyticsEvent = ProjectAnalyticsEvent;

  protected readonly sortData = this.projects.getProjectListingSortOption();
  protected readonly filterData = signal<FilterItem[]>([]);
  protected readonly tabData = this.projects
    .getTabs()
    .map((tab) => ({ ...tab, selected: tab.key === ProjectTab.MARKETPLACE }));
  protected readonly lblTitle = this.globals.hasInternalAccess
    ? 'lbl_Projects'
    : 'lbl_IntMarketPlace';
  protected readonly steps = [
    'lbl_MarketPlaceContent1',
    'lbl_MarketPlaceContent2',
    'lbl_MarketPlaceContent3',
  ];
  protected readonly shownGroups = computed(() =>
    this.market.firstGroups(this.pager.shown().length),
  );

  constructor() {
    inTrail(this.lblTitle);
    this.report(ProjectAnalyticsEvent.PROJECT_LIST);
    // The filter bar has to stand before it gets its filters.
    afterNextRender(() => {
      this.pager.follow(this.content());
      void this.loadFilters();
    });
  }

  /** Loads what the filter bar says, whoever has changed it. */
  protected onFilterChanged(change?: FilterChange): void {
    if (change) this.filterData.set(change.filterItems);
    this.filter = change?.filterForApiFormatted;
    if (change && this.filter)
      this.report(ProjectAnalyticsEvent.PROJECT_FILTER, filterSummary(change));
    void this.market.load(this.filter);
  }

  protected onSortChanged(option: SortOption): void {
    this.report(ProjectAnalyticsEvent.PROJECT_SORT, option.Name);
    this.market.currentSortSelected.set(option);
  }

  protected clearFilter(): void {
    this.filterData.update((filters) => this.filters.getClearedFilterData(filters));
  }

  protected doRefresh({ target }: RefresherCustomEvent): void {
    void target.complete();
    this.report(ProjectAnalyticsEvent.PROJECT_LIST);
    void this.market.load(this.filter);
  }

  protected onClickProjectCard({ Id, TrackPropertyId, IsFeatured }: ProjectRecord): void {
    const state = {
      trackPropertyId: TrackPropertyId,
      source: NavigationSource.DIRECT,
      isMarketPlaceFeatured: IsFeatured,
    };
    void this.navigation.navigateForward([RoutePaths.MARKET_PROJECT_DETAIL, Id], { state });
  }

  protected onClickSearch(): void {
    const state = { isMarketplace: true, title: this.translation.translate('lbl_IntMarketPlace') };
    void this.navigation.navigateForward(RoutePaths.PROJECT_SEARCH, { state });
  }

  protected openOwnProjects(): void {
    void this.navigation.navigateRoot(RoutePaths.PROJECT_LIST, { animated: false });
  }

  protected report(event: ProjectAnalyticsEvent, extra?: string): void {
    this.projects.createGA(NavigationSource.EMPTY, event, this.router.url, extra);
  }

  /** The filter bar's first report brings the list. Without filters the list comes all the same. */
  private async loadFilters(): Promise<void> {
    const reply = await this.projects.getMarketplaceFilters().catch(() => undefined);
    this.filterData.set(startFilters(reply?.MKFilters?.ListFilters));
  }
}
