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
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { ProjectAnalyticsEvent } from '#core/constants/analytics/analytics-events';
import { NavigationSource } from '#core/constants/route-paths';
import type { FilterChange, FilterItem, RequestFilter, SortOption } from '#core/models/filter';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { FeaturedProjectsComponent } from '#domain/projects/featured-projects/featured-projects.component';
import { CardSkeletonComponent } from '#domain/projects/listing-card/card-skeleton.component';
import { ProjectCardsComponent } from '#domain/projects/listing-card/project-cards.component';
import { filterSummary, startFilters } from '#domain/projects/lists/list-filters';
import { ProjectTab } from '#domain/projects/lists/list-tabs';
import { ListToolsComponent } from '#domain/projects/lists/list-tools.component';
import {
  marketOpening,
  marketProjectLink,
  projectListLink,
  projectSearchLink,
} from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { CardPager } from '#shared/page/card-pager';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { EsalesFilterService } from '#shared/services/esales-filter.service';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvTabButtonsComponent } from '#shared/ui/tab-buttons/tab-buttons.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { ListedMarketplace } from './listed-marketplace';

/** Other developers' projects, by region. */
@Component({
  selector: 'app-marketplace',
  imports: [
    PAGE_FRAME,
    CardSkeletonComponent,
    FeaturedProjectsComponent,
    IonButtons,
    IonMenuButton,
    ListToolsComponent,
    LoadFailureComponent,
    MoreCardsComponent,
    NgTemplateOutlet,
    NvRefresherComponent,
    NvScrollStyleDirective,
    NvTabButtonsComponent,
    NvZeroStateComponent,
    ProjectCardsComponent,
    ScrollHideDirective,
    ScrollTopComponent,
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
  private readonly navigator = pageNavigator();
  private readonly router = inject(Router);
  private readonly globals = inject(GlobalService);
  private readonly content = viewChild.required(IonContent);
  protected filter?: RequestFilter;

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
    addBreadcrumb(this.lblTitle);
    this.report(ProjectAnalyticsEvent.PROJECT_LIST);
    // The filter bar must exist before it gets its filters.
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

  protected onClickProjectCard(project: ProjectRecord): void {
    const opening = marketOpening(project, NavigationSource.DIRECT);
    void this.navigator.open(marketProjectLink.at({ id: project.Id }), opening);
  }

  protected onClickSearch(): void {
    const title = this.translation.translate('lbl_IntMarketPlace');
    void this.navigator.open(projectSearchLink, { isMarketplace: true, title });
  }

  protected openOwnProjects(): void {
    void this.navigator.open(projectListLink, undefined, { root: true, animated: false });
  }

  protected report(event: ProjectAnalyticsEvent, extra?: string): void {
    this.projects.createGA(NavigationSource.EMPTY, event, this.router.url, extra);
  }

  /** The filter bar's first output loads the list. Without filters the list is loaded all the same. */
  private async loadFilters(): Promise<void> {
    const reply = await this.projects.getMarketplaceFilters().catch(() => undefined);
    this.filterData.set(startFilters(reply?.MKFilters?.ListFilters));
  }
}
