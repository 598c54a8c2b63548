import { computed, linkedSignal } from '@angular/core';
import type { CalculatorSettings } from '#domain/pricing/calculator-settings';
import {
  loanAmountOf,
  loanPercentageOf,
  minimumIncomeOf,
  monthlyPaymentOf,
} from '#domain/pricing/mortgage';
import type { Transaction } from '../transaction/transaction';

/** What the user says about the loan. */
export interface LoanTerms {
  percentage: number;
  /** An amount that was typed; the percentage then only follows it. */
  typedAmount?: number;
  years: number;
  /** Percent a year. */
  rate: number;
  /** The buyer's other monthly commitments. */
  debt: number;
}

/** The mortgage on a transaction's net price. Each change of price or discounts restores the project's defaults. */
export class Loan {
  private readonly current = linkedSignal({
    source: () => this.transaction.choice(),
    computation: (): LoanTerms => ({
      percentage: Number(this.settings.DefaultLoanPer ?? 0),
      years: Number(this.settings.DefaultLoanTenure ?? 0),
      rate: Number(this.settings.DefaultInterestRate ?? 0),
      debt: Number(this.settings.Tdsrmsr ?? 0),
    }),
  });

  readonly terms = this.current.asReadonly();
  readonly amount = computed(() => {
    const { typedAmount, percentage } = this.terms();
    return typedAmount ?? loanAmountOf(this.transaction.netPrice(), percentage);
  });
  readonly monthlyPayment = computed(() =>
    monthlyPaymentOf(this.amount(), this.terms().rate, this.terms().years),
  );
  readonly minimumIncome = computed(() =>
    minimumIncomeOf(this.monthlyPayment(), this.terms().debt, this.settings),
  );

  constructor(
    private readonly transaction: Transaction,
    private readonly settings: CalculatorSettings,
  ) {}

  /** Takes over what the user has typed. */
  change(changes: Partial<LoanTerms>): void {
    this.current.update((terms) => ({ ...terms, ...changes }));
  }

  /** The amount follows the percentage; without one, the displayed percentage. */
  setPercentage(percentage = this.terms().percentage): void {
    this.change({ percentage, typedAmount: undefined });
  }

  /** The percentage follows the amount. */
  setAmount(typedAmount: number): void {
    const percentage = loanPercentageOf(this.transaction.netPrice(), typedAmount);
    this.change({ typedAmount, percentage });
  }
}
