import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { hasCode } from '#core/functions/reply-codes';
import type { FilterItem } from '#core/models/filter';
import { dashboardLink } from '#core/navigation/links';
import { Viewport } from '#core/platform/viewport';
import { TranslationService } from '#core/translation/translation.service';
import { ReloadOfferComponent } from '#domain/dashboard-ui/detail/reload-offer.component';
import { SalesFilterComponent } from '#domain/dashboard-ui/sales/sales-filter.component';
import { SalesScope } from '#domain/dashboard-ui/sales/sales-scope';
import { SalesToggleComponent } from '#domain/dashboard-ui/sales/sales-toggle.component';
import { NvTeamProgressComponent } from '#domain/dashboard-ui/team-progress/team-progress.component';
import { salesAllProjectsLink, salesProjectLink } from '#domain/dashboard/dashboard-links';
import type { SalesGroupId } from '#domain/dashboard/dashboard-query';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { salesRanking, type SalesRanking } from '#domain/dashboard/figures/rankings';
import type { RankingRow } from '#domain/dashboard/sales-figures';
import { noSalesZeroState } from '#domain/dashboard/sales-widgets';
import { FilterService } from '#domain/leads/filter.service';
import { projectListLink } from '#domain/projects/project-links';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { reloadOnChange } from '#shared/page/while-shown';
import { NvPeriodComponent } from '#shared/ui/period/period.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';

/** All projects, ranked by their sales in a period. */
@Component({
  selector: 'app-sales-allprojects',
  imports: [
    PAGE_FRAME,
    NvPeriodComponent,
    NvTeamProgressComponent,
    NvZeroStateComponent,
    ReloadOfferComponent,
    SalesFilterComponent,
    SalesToggleComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  templateUrl: './sales-allprojects.page.html',
  styleUrl: './sales-allprojects.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SalesAllProjectsPage {
  private readonly dashboard = inject(DashboardService);
  private readonly filters = inject(FilterService);
  private readonly navigator = pageNavigator();
  private readonly state = pageState(salesAllProjectsLink)() ?? {};

  protected readonly dashboardLink = dashboardLink;
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly scope = new SalesScope(this.state.period, this.readFilters(), () =>
    this.loadRanking(),
  );
  protected readonly groupId = signal<SalesGroupId>('1');
  // The toggle and the title stay while the rows reload.
  protected readonly showToggle = signal(false);
  protected readonly cardTitle = signal('');
  protected readonly ranking = load(() => this.fetchRanking(), {
    loader: true,
    onLoaded: ({ hideSalesValue, title }) => {
      this.showToggle.set(!hideSalesValue);
      if (title) this.cardTitle.set(title);
    },
  });
  protected readonly rows = computed(() => this.ranking.value()?.rows ?? []);
  protected readonly zeroState = computed(() => !!this.ranking.value()?.zeroState);
  protected readonly zeroStateData = noSalesZeroState(
    inject(TranslationService).translate('lbl_ViewAvailableProjects'),
  );

  constructor() {
    addBreadcrumb('lbl_ProjectInventory');
    reloadOnChange(inject(CommunicationService).onBookingChanged(), () =>
      this.scope.reload(() => this.ranking.refresh()),
    );
  }

  protected onSalesToggle(groupId: SalesGroupId): void {
    this.groupId.set(groupId);
    this.scope.reload();
  }

  protected openProject({ Id }: RankingRow): void {
    void this.navigator.open(salesProjectLink, {
      projectId: Id,
      period: this.scope.period.selectedPeriod(),
      agents: this.scope.filter().Agent,
    });
  }

  protected openProjectList(): void {
    void this.navigator.open(projectListLink, { rootPage: false });
  }

  private loadRanking(): void {
    this.ranking.reset();
    void this.ranking.run();
  }

  private async readFilters(): Promise<FilterItem[]> {
    const { projects, agents } = this.state;
    const offered = await this.filters.getFilterProjectsAndSalesReps();
    const withProjects = this.filters.copyFilters('Projects', projects, offered);
    return this.filters.copyFilters('SalesReps', agents, withProjects);
  }

  private async fetchRanking(): Promise<SalesRanking> {
    const reply = await this.dashboard.getTopProjectUnitSold({
      Filter: { ...this.scope.filter(), PageSize: -1 },
      GroupId: this.groupId(),
    });
    const ranking = salesRanking(reply);
    const isEmpty = hasCode(reply, ResponseCode.PASS) && !ranking.rows.length;
    return { ...ranking, zeroState: ranking.zeroState || isEmpty };
  }
}
