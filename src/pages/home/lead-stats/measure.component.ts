import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { NvMetricsComponent } from '#domain/dashboard-ui/metrics/metrics.component';
import { PlaceholderComponent } from '#domain/dashboard-ui/placeholder/placeholder.component';
import { NvTeamProgressComponent } from '#domain/dashboard-ui/team-progress/team-progress.component';
import type { MetricRecord } from '#domain/dashboard/figures/own-metrics';
import type { TeamRanking } from '#domain/dashboard/figures/rankings';
import type { WidgetState } from '#domain/dashboard/widget-state';
import { HomeScope } from '../home-scope';

/** One measure of the work on leads: a manager sees the best agents, a sales representative their own place. */
@Component({
  selector: 'app-home-measure',
  imports: [NvMetricsComponent, NvTeamProgressComponent, PlaceholderComponent],
  template: `
    @if (scope.isManager()) {
      @if (team().data(); as ranking) {
        <app-nv-team-progress
          [data]="ranking.rows"
          [zeroStateMessage]="ranking.zeroStateMessage"
          [showAll]="ranking.hasMore"
          [viewAllText]="viewAllText()"
          (viewAllClicked)="viewAll.emit()"
        />
      } @else {
        <app-widget-placeholder [widget]="team()" />
      }
    } @else if (own().data(); as metric) {
      <app-nv-metrics
        [metricValues]="metric.metricValues"
        [tipText]="metric.tipText"
        [tipType]="metric.tipType"
        [lastPeriodDiff]="metric.lastPeriodDiff"
        [lastPeriodText]="metric.lastPeriodText"
        [metricSummary]="metric.metricSummary"
        [zeroStateMessage]="metric.zeroStateMessage"
        [showLastComparison]="scope.showTrend()"
      />
    } @else {
      <app-widget-placeholder [widget]="own()" />
    }
  `,
  styles: `
    :host {
      --usual-height: 296px;
      display: grid;
      grid-template-columns: minmax(0, 1fr);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MeasureComponent {
  readonly team = input.required<WidgetState<TeamRanking>>();
  readonly own = input.required<WidgetState<MetricRecord>>();
  readonly viewAllText = input.required<string>();
  readonly viewAll = output();

  protected readonly scope = inject(HomeScope);
}
