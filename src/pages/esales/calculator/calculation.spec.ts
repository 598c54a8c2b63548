import type { DiscountItem } from '#domain/pricing/discounts';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import type { UnitDetailsRouteState } from '#domain/units/unit-links';
import { Calculation } from './calculation';

const discount = (
  Id: string,
  Quantum: number,
  Type: number,
  ChainOrder?: number,
): DiscountItem => ({
  Id,
  Title: Id,
  Quantum,
  QuantumFormated: '',
  Type,
  ApplyDefault: true,
  InChain: !!ChainOrder,
  ChainOrder,
});
const DISCOUNTS = [
  discount('a', 5, 1),
  discount('b', 60, 0),
  discount('c', 20, 1, 2),
  discount('d', 10, 1, 1),
];
const PRICES = { Hidden: 700, Empty: 0, List: 800, Furnished: 900 };

function calculation(UnitPriceJson?: string): Calculation {
  const settings = Object.keys(PRICES).map((Label) => ({
    Label,
    FieldName: 'x',
    CanBeTrans: Label === 'Hidden' ? '0' : 1,
  }));
  const project = {
    UnitPriceJson: UnitPriceJson ?? JSON.stringify(settings),
    SettingJsonObj: [{ CalculatorSettings: { DefaultLoanPer: 80, DefaultLoanTenure: 1 } }],
  } as Partial<ProjectRecord> as ProjectRecord;
  const unit = {
    PriceFields: Object.entries(PRICES).map(([Lable, Value]) => ({
      Id: Lable,
      Lable,
      Value,
      FormatetdValue: '',
    })),
    DiscountList: [
      { ...discount('a', 3, 1), ApplyDefault: false },
      ...DISCOUNTS,
      discount('a', 50, 1),
    ],
  } as Partial<UnitDetailsRouteState> as UnitDetailsRouteState;
  return new Calculation(project, unit, { culture: 'en-SG', currency: 'SGD' });
}

describe('a calculation', () => {
  it('starts with the first price that may be sold at, and each default discount once', () => {
    const { transaction } = calculation();
    expect(transaction.prices.map(({ value }) => value)).toEqual([800, 900]);
    expect(transaction.rows().map(({ amount }) => amount)).toEqual([40, 60, 126, 70]);
    expect(transaction.netPrice()).toBe(504);
    expect(calculation('{broken').transaction.prices).toEqual([]);
  });

  it.each([
    [300, 4, 500],
    [250, -46, 550],
    [296.004, 0, 504],
    [0, 0, 504],
  ])('takes a typed total of %d', (total, extra, netPrice) => {
    const { transaction } = calculation();
    transaction.typeTotal(total);
    expect([transaction.extraDiscount(), transaction.netPrice()]).toEqual([extra, netPrice]);
  });

  it('keeps a typed total at another price, but not with other discounts', () => {
    const { transaction } = calculation();
    transaction.typeTotal(300);
    transaction.pickPrice(1);
    expect([transaction.extraDiscount(), transaction.netPrice()]).toEqual([4, 600]);
    transaction.chooseDiscounts(DISCOUNTS.slice(0, 1));
    expect([transaction.extraDiscount(), transaction.netPrice()]).toEqual([0, 855]);
  });

  it('follows a typed loan until it is worked out again, and forgets it with the price', () => {
    const { transaction, loan } = calculation();
    loan.setAmount(100);
    loan.change({ years: 9 });
    expect([loan.terms().percentage, loan.amount()]).toEqual([19.84, 100]);
    loan.setPercentage();
    expect(loan.amount()).toBe(99.99);
    transaction.pickPrice(0);
    expect([loan.terms().years, loan.amount()]).toEqual([1, 403.2]);
  });
});
