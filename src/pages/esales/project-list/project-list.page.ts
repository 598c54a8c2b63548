import { Location } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { MyProjectAnalyticsEvent } from '#core/constants/analytics/analytics-events';
import { NavigationSource, RoutePaths } from '#core/constants/route-paths';
import { PageBars } from '#core/events/page-bars';
import type { FilterChange, SortOption } from '#core/models/filter';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { FeaturedProjectsComponent } from '#domain/projects/featured-projects/featured-projects.component';
import { CardSkeletonComponent } from '#domain/projects/listing-card/card-skeleton.component';
import { ProjectCardsComponent } from '#domain/projects/listing-card/project-cards.component';
import { filterSummary } from '#domain/projects/lists/list-filters';
import { ProjectTab } from '#domain/projects/lists/list-tabs';
import { ListToolsComponent } from '#domain/projects/lists/list-tools.component';
import {
  marketplaceLink,
  projectLink,
  projectListLink,
  projectSearchLink,
} from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { addBreadcrumb, drawsOwnBreadcrumbs } from '#shared/page/breadcrumbs';
import { CardPager } from '#shared/page/card-pager';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { NvBreadcrumbComponent } from '#shared/ui/breadcrumb/breadcrumb.component';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvTabButtonsComponent } from '#shared/ui/tab-buttons/tab-buttons.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { freshStarts } from './fresh-starts';
import { ListedProjects } from './listed-projects';
import { ProjectFilters } from './project-filters';
import { NvQuickFilterNewComponent } from './quick-filter-new/quick-filter-new.component';

/** The organisation's own projects: where most users start. It never selects a project; the project's page does. */
@Component({
  selector: 'app-project-list',
  imports: [
    PAGE_FRAME,
    CardSkeletonComponent,
    FeaturedProjectsComponent,
    IonButtons,
    IonMenuButton,
    ListToolsComponent,
    LoadFailureComponent,
    MoreCardsComponent,
    NvBreadcrumbComponent,
    NvQuickFilterNewComponent,
    NvRefresherComponent,
    NvScrollStyleDirective,
    NvTabButtonsComponent,
    NvZeroStateComponent,
    ProjectCardsComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  templateUrl: './project-list.page.html',
  styleUrl: './project-list.page.scss',
  // A service of its own, so that its reports name no project that another page has selected.
  providers: [ProjectService, ListedProjects, ProjectFilters],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProjectListPage {
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();
  private readonly router = inject(Router);
  private readonly route = inject(ActivatedRoute);
  private readonly address = inject(Location);
  private readonly bars = inject(PageBars);
  private readonly content = viewChild.required(IonContent);

  protected readonly globals = inject(GlobalService);
  protected readonly rights = inject(Rights);
  protected readonly list = inject(ListedProjects);
  protected readonly filters = inject(ProjectFilters);
  protected readonly pager = new CardPager(this.list.allProjectList, { keepsPages: true });
  protected readonly MyProjectAnalyticsEvent = MyProjectAnalyticsEvent;

  /** The menu opened the page, or nothing did. */
  protected readonly rootPage = (pageState(projectListLink)() ?? { rootPage: true }).rootPage;
  protected readonly sortData = signal<SortOption[]>([]);
  protected readonly tabData = computed(() =>
    this.projects
      .getTabs()
      .map((tab) => ({ ...tab, selected: tab.key === ProjectTab.OWN_PROJECTS })),
  );
  protected readonly lblTitle = computed(() =>
    this.globals.hasInternalAccess
      ? this.translation.translate('lbl_Projects')
      : this.translation
          .translate('lbl_ProjectList_Title')
          .replace('{0}', () => this.globals.User?.OrgDisplayName ?? ''),
  );

  private readonly breadCrumbId = addBreadcrumb(this.lblTitle());
  /** The page was opened from another page. Pages that open from here must not scroll the list. */
  protected readonly hasBreadcrumbs = computed(
    () => this.bars.breadCrumbs().find(({ hide }) => !hide)?.id !== this.breadCrumbId,
  );

  constructor() {
    drawsOwnBreadcrumbs();
    const starts = freshStarts().pipe(takeUntilDestroyed());
    // The filter bar must exist before it gets its filters.
    afterNextRender(() => {
      this.pager.follow(this.content());
      starts.subscribe(() => this.initPage());
    });
  }

  /** Starts over, for the present user. The filter bar's first output loads the list. */
  private initPage(): void {
    this.report(MyProjectAnalyticsEvent.MY_PROJECT_LIST);
    this.sortData.set(this.projects.getProjectListingSortOption());
    this.list.clear();
    void this.filters.loadFilters();
    this.globals.setIsSyncProjectList(true);
    const Id = this.route.snapshot.paramMap.get('id');
    if (Id) this.onClickProjectCard({ Id });
    // The list's other address stays: returning by a new one would open a new list.
    if (this.route.snapshot.routeConfig?.path !== RoutePaths.DEFAULT)
      this.address.replaceState(RoutePaths.PROJECT_LIST, '', this.address.getState());
  }

  /** Loads what the filter bar says, whoever has changed it. */
  protected onFilterChanged(change?: FilterChange): void {
    if (!change) return void this.list.load();
    this.filters.take(change);
    if (change.filterForApiFormatted)
      this.report(MyProjectAnalyticsEvent.MY_PROJECT_FILTER, filterSummary(change));
    void this.list.load(change.filterForApiFormatted);
  }

  protected onSortChanged(option: SortOption): void {
    this.report(MyProjectAnalyticsEvent.MY_PROJECT_SORT, option.Name);
    this.list.currentSortSelected.set(option);
  }

  protected doRefresh({ target }: RefresherCustomEvent): void {
    void target.complete();
    this.report(MyProjectAnalyticsEvent.MY_PROJECT_LIST);
    void this.list.load(this.filters.applied());
  }

  protected onClickProjectCard({ Id }: Pick<ProjectRecord, 'Id'>): void {
    const state = { source: NavigationSource.DIRECT };
    void this.navigator.open(projectLink.at({ id: Id }), state);
  }

  protected onClickSearch(): void {
    const projects = this.translation.translate('lbl_Projects');
    const title = `${this.globals.User?.OrgDisplayName} ${projects}`;
    void this.navigator.open(projectSearchLink, { title });
  }

  protected openMarketplace(): void {
    void this.navigator.open(marketplaceLink, undefined, { root: true, animated: false });
  }

  protected report(event: MyProjectAnalyticsEvent, extra?: string): void {
    this.projects.createGA(NavigationSource.EMPTY, event, this.router.url, extra);
  }
}
