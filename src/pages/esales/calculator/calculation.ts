import { signal } from '@angular/core';
import type { CultureSetting } from '#core/models/culture-setting';
import type { CalculatorSettings } from '#domain/pricing/calculator-settings';
import { Money } from '#domain/pricing/money';
import type { SingaporeBuyer } from '#domain/pricing/singapore-schedule';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import type { UnitDetailsRouteState } from '#domain/units/unit-links';
import { Loan } from './mortgage/loan';
import { offeredPrices } from './project-terms';
import { Transaction } from './transaction/transaction';

const FIRST_HOME_OF_A_CITIZEN: SingaporeBuyer = { residency: 1, propertyProfile: 1 };

/** All that the user sets during one visit of the calculator. The page's sections share it; nothing of it is saved. */
export class Calculation {
  readonly settings: CalculatorSettings;
  readonly money: Money;
  readonly transaction: Transaction;
  readonly loan: Loan;
  /** For Singapore's schedule. */
  readonly buyer = signal(FIRST_HOME_OF_A_CITIZEN);
  /** For Indonesia's plan; null while its field has no date. */
  readonly bookingDate = signal<Date | null>(new Date());

  /** @param fallback how the organisation writes amounts, for a project that doesn't say */
  constructor(
    readonly project: ProjectRecord,
    readonly unit: UnitDetailsRouteState,
    fallback: CultureSetting,
  ) {
    this.settings = project.SettingJsonObj?.[0]?.CalculatorSettings ?? {};
    this.money = Money.of(project, fallback);
    this.transaction = new Transaction(offeredPrices(project, unit.PriceFields), unit.DiscountList);
    this.loan = new Loan(this.transaction, this.settings);
  }

  /** Resets everything to its initial state. */
  reset(): void {
    this.transaction.reset();
    this.buyer.set(FIRST_HOME_OF_A_CITIZEN);
    this.bookingDate.set(new Date());
  }
}
