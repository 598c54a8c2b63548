import { inject, Injectable } from '@angular/core';
import type { PeriodOption, SalesGroupId } from '#domain/dashboard/dashboard-query';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { salesRanking } from '#domain/dashboard/figures/rankings';
import { SalesWidgets } from '#domain/dashboard/sales-widgets';
import { WIDGET_DELAY, WidgetState } from '#domain/dashboard/widget-state';
import { HomeScope } from '../home-scope';
import type { HomeTab } from '../home-tab';

/** How many projects the ranking shows on a wide screen. */
const WIDE_ROWS = 5;

/** The widgets of the Sales tab. */
@Injectable()
export class SalesTabWidgets implements HomeTab {
  private readonly dashboard = inject(DashboardService);
  private readonly scope = inject(HomeScope);
  private readonly filter = () => this.scope.filterWith(this.scope.period());

  readonly sales = new SalesWidgets(this.filter, 'lbl_ViewAvailableProjects', this.scope.role);
  readonly projectPerformanceObj = new WidgetState({
    wait: WIDGET_DELAY,
    request: () =>
      this.dashboard.getTopProjectUnitSold(
        {
          Filter: { ...this.filter(), PageSize: this.scope.rows(WIDE_ROWS) },
          GroupId: this.sales.salesGroupId(),
        },
        this.scope.role(),
      ),
    read: salesRanking,
  });

  readonly leadWidgets = [];
  readonly unitWidgets = [...this.sales.widgets, this.projectPerformanceObj];

  load(): void {
    this.sales.salesSummaryObj.run();
    this.loadMeasured();
  }

  refresh(): void {
    this.load();
  }

  onPeriodChanged(period: PeriodOption): void {
    this.scope.selectedPeriod.set(period);
    this.scope.whenRead(() => this.load());
  }

  onSalesToggle(groupId: SalesGroupId): void {
    this.sales.salesGroupId.set(groupId);
    this.scope.whenRead(() => this.loadMeasured());
  }

  private loadMeasured(): void {
    this.sales.salesChartObj.run();
    this.projectPerformanceObj.run();
  }
}
