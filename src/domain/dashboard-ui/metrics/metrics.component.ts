import { afterNextRender, ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { TrendKind } from '#core/constants/dashboard-codes';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { MetricValues } from '#domain/dashboard/figures/metric-values';
import { TrendComponent } from '../trend/trend.component';

/** One measure of the user's work on a scale from 0 to 100, beside the team's best and average. */
@Component({
  selector: 'app-nv-metrics',
  imports: [TranslatePipe, TrendComponent],
  templateUrl: './metrics.component.html',
  styleUrl: './metrics.component.scss',
  host: { '[hidden]': '!metricValues()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvMetricsComponent {
  readonly metricValues = input<MetricValues | null>();
  /** The unit after the numbers at the ends of the scale. */
  readonly scaleLabel = input('%');
  /** How the user's value has changed since the last period, in percent. */
  readonly lastPeriodDiff = input<number | null>();
  readonly lastPeriodText = input<string | null>();
  readonly showLastComparison = input(true);
  readonly metricSummary = input<string | null>();
  readonly tipText = input<string | null>();
  readonly tipType = input<TrendKind>();
  /** Replaces the tip. */
  readonly zeroStateMessage = input<string | null>();
  readonly viewInitialized = output();

  constructor() {
    afterNextRender(() => this.viewInitialized.emit());
  }
}
