import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ChartType } from '../../core/constants/dashboard-codes';
import type { ChartData } from '../../core/models/chart-data';
import { NvChartComponent } from '../ui/chart/chart.component';

/** Both kinds of chart, for browser tests and for a look. */
@Component({
  selector: 'app-charts-showcase',
  imports: [IonContent, NvChartComponent],
  template: `
    <ion-content>
      <app-nv-chart desktop [data]="sales" />
      <app-nv-chart desktop [data]="units" />
    </ion-content>
  `,
  styles: `
    app-nv-chart {
      margin-top: var(--nv-5);
    }
  `,
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChartsShowcaseComponent {
  protected readonly sales: ChartData = {
    title: 'Sales value by month',
    chartData: [{ data: [12.4, 15.1, 9.8, 18.6, 21.2, 9.4] }],
    chartLabels: ['Oct', 'Nov', 'Dec', 'Jan', 'Feb', 'Mar'],
    yPrefix: '$',
    ySuffix: 'M',
  };
  protected readonly units: ChartData = {
    title: 'Units by status',
    chartType: ChartType.DOUGHNUT,
    chartData: [{ data: [50, 20, 30] }],
    chartLabels: ['Available', 'Reserved', 'Sold'],
    chartColors: ['#0a7d4c', '#5b5ba8', '#d9dcdf'],
    chartDatatTooltip: [20, 8, 12],
  };
}
