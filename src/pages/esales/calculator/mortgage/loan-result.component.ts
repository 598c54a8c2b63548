import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvTooltipComponent } from '#shared/ui/tooltip/tooltip.component';
import type { Calculation } from '../calculation';

/** The monthly cost of the loan, and the income that it needs. */
@Component({
  selector: 'app-loan-result',
  imports: [NvTooltipComponent, TranslatePipe],
  template: `
    @let money = calculation().money;
    @let loan = calculation().loan;
    <div role="status">
      <span class="nv-quiet">{{ 'lbl_MonthlyPayment' | translate }}</span>
      <strong class="nv-display">{{ money.format(loan.monthlyPayment(), 2) }}</strong>
    </div>
    @if (!calculation().settings.HideTDSR) {
      <div class="nv-row">
        {{ 'lbl_MinIncome' | translate }}
        <app-nv-tooltip [toolTip]="'lbl_TDSRToolTip' | translate" />
        <b>{{ money.format(loan.minimumIncome()) }}</b>
      </div>
    }
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      padding: var(--nv-3) var(--nv-4);
      background: var(--nv-paper);
      font: var(--nv-small);
    }

    strong {
      display: block;
      min-height: 1.2em;
    }

    .nv-row {
      flex-wrap: wrap;
      column-gap: 0;
      margin-top: 6px;
      padding-top: var(--nv-2);
      border-top: 1px solid var(--nv-line);
    }

    b {
      margin-inline-start: auto;
      padding-inline-start: var(--nv-2);
      font-weight: 600;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoanResultComponent {
  readonly calculation = input.required<Calculation>();
}
