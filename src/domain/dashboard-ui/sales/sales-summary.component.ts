import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { SalesWidgets } from '#domain/dashboard/sales-widgets';
import { PlaceholderComponent } from '../placeholder/placeholder.component';
import { NvSummaryComponent } from '../summary/summary.component';

/** The key figures of a sales dashboard, under their heading and behind their placeholder. */
@Component({
  selector: 'app-sales-summary',
  imports: [NvSummaryComponent, PlaceholderComponent, TranslatePipe],
  template: `
    @let widget = sales().salesSummaryObj;
    <h2 class="nv-heading">{{ 'lbl_Summary' | translate }}</h2>
    @if (widget.data(); as summary) {
      <app-nv-summary
        [data]="summary.sections"
        [zeroStateData]="sales().summaryZeroState()"
        [showTrend]="showTrend()"
        [customAction]="true"
        [desktop]="true"
        [desktopColSize]="desktopColSize()"
        (zeroStateClick)="zeroStateClick.emit()"
      />
    } @else {
      <app-widget-placeholder [widget]="widget" />
    }
  `,
  styleUrl: './sales-widget.scss',
  styles: `
    :host {
      --usual-height: 264px;

      @media (min-width: 959px) {
        --usual-height: 216px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SalesSummaryComponent {
  readonly sales = input.required<SalesWidgets>();
  readonly showTrend = input(true);
  /** How many twelfths of a wide row a figure takes. */
  readonly desktopColSize = input(6);
  readonly zeroStateClick = output();
}
