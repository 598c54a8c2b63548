import {
  afterRenderEffect,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  type ElementRef,
  inject,
  input,
  output,
  resource,
  untracked,
  viewChild,
} from '@angular/core';
import type { ChartEvent } from 'chart.js';
import { isMissingFile, NewRelease } from '#core/feedback/new-release';
import type { ChartData } from '#core/models/chart-data';
import { Viewport } from '#core/platform/viewport';
import type { ChartSetting } from './chart-config';
import { chartDescription, isDoughnut } from './chart-figures';

/** A card with a bar chart or a doughnut. */
@Component({
  selector: 'app-nv-chart',
  template: `
    @if (desktop() && data()?.title) {
      <h2>{{ data()?.title }}</h2>
    }
    <div class="area">
      @if (library.error()) {
        <p class="nv-small nv-quiet">{{ description() }}</p>
      } @else if (drawn()) {
        <canvas #canvas role="img" [attr.aria-label]="description()"></canvas>
      }
    </div>
  `,
  styleUrl: './chart.component.scss',
  host: { '[class.desktop]': 'desktop()', '[class.doughnut]': 'isDoughnut()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvChartComponent {
  readonly data = input<ChartData>();
  /** On wide screens the card shows the chart's title. */
  readonly desktop = input(false, { transform: booleanAttribute });
  readonly chartHover = output<ChartEvent>();
  readonly chartClick = output<ChartEvent>();

  private readonly canvas = viewChild<ElementRef<HTMLCanvasElement>>('canvas');
  private readonly setting: ChartSetting = {
    barRoundness: inject(Viewport).isDesktop() ? 0.2 : 0.6,
    animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
    onHover: (event) => this.chartHover.emit(event),
    onClick: (event) => this.chartClick.emit(event),
  };

  /** If it can't be loaded, the figures are shown as text. */
  protected readonly library = resource({ loader: () => import('./draw-chart') });
  /** The record, when it has something to draw. A new one with the same figures isn't drawn again. */
  protected readonly drawn = computed(
    () => (this.data()?.chartData.length ? this.data() : undefined),
    { equal: (before, now) => JSON.stringify(before) === JSON.stringify(now) },
  );
  protected readonly isDoughnut = computed(() => {
    const data = this.drawn();
    return !!data && isDoughnut(data);
  });
  protected readonly description = computed(() => {
    const data = this.drawn();
    return data && chartDescription(data);
  });

  constructor() {
    const release = inject(NewRelease);
    effect(() => {
      if (isMissingFile(this.library.error())) void release.offerReload();
    });
    afterRenderEffect((onCleanup) => {
      const canvas = this.canvas()?.nativeElement;
      const data = this.drawn();
      if (!canvas || !data || !this.library.hasValue()) return;
      const { drawChart } = this.library.value();
      const chart = untracked(() => drawChart(canvas, data, this.setting));
      onCleanup(() => chart.destroy());
    });
  }
}
