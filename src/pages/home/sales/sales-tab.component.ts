import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { SalesChartComponent } from '#domain/dashboard-ui/sales/sales-chart.component';
import { SalesSummaryComponent } from '#domain/dashboard-ui/sales/sales-summary.component';
import { SalesToggleComponent } from '#domain/dashboard-ui/sales/sales-toggle.component';
import { NvPeriodComponent } from '#shared/ui/period/period.component';
import { HomeLinks } from '../home-links';
import { HomeScope } from '../home-scope';
import { ProjectRankingComponent } from './project-ranking.component';
import { SalesTabWidgets } from './sales-tab-widgets';

/** The sales of a period: in sum, over time and by project. */
@Component({
  selector: 'app-sales-tab',
  imports: [
    NvPeriodComponent,
    ProjectRankingComponent,
    SalesChartComponent,
    SalesSummaryComponent,
    SalesToggleComponent,
  ],
  templateUrl: './sales-tab.component.html',
  styleUrl: './sales-tab.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SalesTabComponent {
  protected readonly scope = inject(HomeScope);
  protected readonly links = inject(HomeLinks);
  protected readonly widgets = inject(SalesTabWidgets);
  protected readonly sales = this.widgets.sales;
}
