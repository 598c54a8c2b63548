import { loanAmountOf, minimumIncomeOf, monthlyPaymentOf } from './mortgage';

describe('a mortgage of 80 % on 900', () => {
  it.each([
    // rate, years, other debts, HideMSR, payment, income
    [12, 1, 20, false, 63.97, 213],
    [12, 1, 20, true, 63.97, 140],
    [12, 1, 100, false, 63.97, 273],
    [0, 1, 100, false, 0, 0],
    [12, 0, 100, false, 0, 0],
  ])(
    'at %i percent for %i years beside debts of %i',
    (rate, years, debts, HideMSR, payment, income) => {
      const monthly = monthlyPaymentOf(loanAmountOf(900, 80), rate, years);
      expect(monthly).toBeCloseTo(payment);
      expect(minimumIncomeOf(monthly, debts, { HideMSR })).toBe(income);
    },
  );
});
