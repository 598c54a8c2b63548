import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { SalesWidgets } from '#domain/dashboard/sales-widgets';
import { NvChartComponent } from '#shared/ui/chart/chart.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { PlaceholderComponent } from '../placeholder/placeholder.component';

/** The chart of a sales dashboard under its heading, or what replaces it. */
@Component({
  selector: 'app-sales-chart',
  imports: [NvChartComponent, NvZeroStateComponent, PlaceholderComponent],
  template: `
    @let widget = sales().salesChartObj;
    @if (!widget.error()) {
      <div class="nv-heading">
        @if (widget.data()?.title; as title) {
          <h2>{{ title }}</h2>
        }
      </div>
    }
    @if (widget.data()?.chart; as chart) {
      <app-nv-chart [data]="chart" [desktop]="true" />
    } @else if (sales().chartZeroState(); as zeroState) {
      <div class="nv-card">
        <app-nv-zero-state [data]="zeroState" (buttonClicked)="zeroStateClick.emit()" />
      </div>
    } @else {
      <app-widget-placeholder [widget]="widget" />
    }
  `,
  styleUrl: './sales-widget.scss',
  styles: `
    :host {
      --usual-height: 274px;

      @media (min-width: 959px) {
        --usual-height: 340px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SalesChartComponent {
  readonly sales = input.required<SalesWidgets>();
  readonly zeroStateClick = output();
}
