import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ChartType } from '#core/constants/dashboard-codes';
import { Modals } from '#core/modals/modals';
import type { ChartData } from '#core/models/chart-data';
import { NvChartComponent } from '#shared/ui/chart/chart.component';
import { VideoComponent } from '#shared/ui/video/video.component';

/** The widgets that no screen uses yet, for browser tests and for viewing. */
@Component({
  selector: 'app-showcase',
  imports: [IonContent, NvChartComponent],
  template: `
    <ion-content>
      <app-nv-chart desktop [data]="units" />
      <button type="button" class="nv-button" (click)="play()">Play a video</button>
    </ion-content>
  `,
  styles: `
    app-nv-chart {
      margin-block: var(--nv-5);
    }
  `,
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ShowcaseComponent {
  private readonly modals = inject(Modals);

  protected readonly units: ChartData = {
    title: 'Units by status',
    chartType: ChartType.DOUGHNUT,
    chartData: [{ data: [50, 20, 30] }],
    chartLabels: ['Available', 'Reserved', 'Sold'],
    chartColors: ['#0a7d4c', '#5b5ba8', '#d9dcdf'],
    chartDatatTooltip: [20, 8, 12],
  };

  protected play(): Promise<void> {
    return this.modals.open(VideoComponent, { url: '/media/tour.webm' });
  }
}
