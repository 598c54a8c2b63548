import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { AmountFieldComponent } from '#domain/pricing/amount-field/amount-field.component';
import { readPercentage, readWholeNumber } from '#domain/pricing/money';
import type { Calculation } from '../calculation';

/** The fields of the loan, and of the buyer's other debts. */
@Component({
  selector: 'app-loan-section',
  imports: [AmountFieldComponent, TranslatePipe],
  templateUrl: './loan-section.component.html',
  styleUrl: './loan-section.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoanSectionComponent {
  readonly calculation = input.required<Calculation>();

  protected readonly readPercentage = readPercentage;
  protected readonly readWholeNumber = readWholeNumber;
  /** A percentage that follows a typed amount has two decimals. */
  protected readonly percentageText = computed(() => {
    const { percentage, typedAmount } = this.calculation().loan.terms();
    return `${typedAmount === undefined ? percentage : percentage.toFixed(2)}%`;
  });
}
