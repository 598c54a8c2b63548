import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { SalesBreakdownType } from '#core/constants/dashboard-codes';
import { NavigationSource } from '#core/constants/route-paths';
import { CommunicationService } from '#core/events/communication.service';
import { Viewport } from '#core/platform/viewport';
import { givenState } from '#domain/dashboard-ui/detail/given-state';
import { PlaceholderComponent } from '#domain/dashboard-ui/placeholder/placeholder.component';
import { projectChoices } from '#domain/dashboard-ui/project-choices';
import { SalesChartComponent } from '#domain/dashboard-ui/sales/sales-chart.component';
import { SalesFilterComponent } from '#domain/dashboard-ui/sales/sales-filter.component';
import { SalesSummaryComponent } from '#domain/dashboard-ui/sales/sales-summary.component';
import { SalesToggleComponent } from '#domain/dashboard-ui/sales/sales-toggle.component';
import { NvTeamProgressComponent } from '#domain/dashboard-ui/team-progress/team-progress.component';
import { salesProjectLink, salesRankingLink } from '#domain/dashboard/dashboard-links';
import type { SalesGroupId } from '#domain/dashboard/dashboard-query';
import { hasTrend } from '#domain/dashboard/figures/periods';
import { projectLink } from '#domain/projects/project-links';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { reloadOnChange } from '#shared/page/while-shown';
import { NvHeaderDropdownComponent } from '#shared/pickers/header-dropdown/header-dropdown.component';
import { NvPeriodComponent } from '#shared/ui/period/period.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { ProjectSales } from './project-sales';
import { NvRankComponent } from './rank/rank.component';

/** The sales of one project in a period: in sum, over time, and by block, unit type and agent. */
@Component({
  selector: 'app-sales-project',
  imports: [
    PAGE_FRAME,
    NvHeaderDropdownComponent,
    NvPeriodComponent,
    NvRankComponent,
    NvTeamProgressComponent,
    PlaceholderComponent,
    SalesChartComponent,
    SalesFilterComponent,
    SalesSummaryComponent,
    SalesToggleComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  templateUrl: './sales-project.page.html',
  styleUrl: './sales-project.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SalesProjectPage {
  private readonly navigator = pageNavigator();
  private readonly heightAtToggle = signal(0);

  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly project = new ProjectSales(givenState(salesProjectLink));
  protected readonly scope = this.project.scope;
  protected readonly sales = this.project.sales;
  protected readonly allProjects = projectChoices(() => ({ Id: this.project.selectedProjectId() }));
  protected readonly showTrend = computed(() => hasTrend(this.scope.period.selectedPeriod()));
  /** The widgets keep their height while the rankings reload, or the page would jump to its top. */
  protected readonly keptHeight = computed(() =>
    this.project.isRanking() ? this.heightAtToggle() : 0,
  );

  constructor() {
    addBreadcrumb('lbl_ByProject');
    reloadOnChange(inject(CommunicationService).onBookingChanged(), () => this.project.refresh());
  }

  protected onSalesToggle(groupId: SalesGroupId, widgets: HTMLElement): void {
    this.heightAtToggle.set(widgets.offsetHeight);
    this.project.onSalesToggle(groupId);
  }

  protected navigateToProjectDetail(): void {
    const link = projectLink.at({ id: this.project.selectedProjectId() });
    void this.navigator.open(link, { source: NavigationSource.DIRECT });
  }

  protected gotoSalesDetail(type: SalesBreakdownType): void {
    const unnamed = { value: this.project.selectedProjectId(), text: '', checked: true };
    void this.navigator.open(salesRankingLink, {
      type,
      project: this.allProjects().find(({ checked }) => checked) ?? unnamed,
      groupId: this.sales.salesGroupId(),
      period: this.scope.period.selectedPeriod(),
    });
  }
}
