import { formatDateAs } from '#core/functions/dates';
import { indonesianPlan, type PaymentPlanSetting, planForPrice } from './indonesian-plan';
import { malaysianSchedule } from './malaysian-schedule';
import type { ScheduleStage } from './schedule';
import { singaporeSchedule } from './singapore-schedule';

const asKey = (key: string) => key;
const amounts = (stages: ScheduleStage[]) =>
  stages.map(({ rows }) => rows.map(({ amount }) => Math.round(amount)));

describe('singaporeSchedule', () => {
  const schedule = (price: number, residency = 1, propertyProfile = 1) =>
    singaporeSchedule(price, 5, { residency: String(residency), propertyProfile }, asKey);

  it('shares out the price, and names the first two percentages', () => {
    const stages = schedule(1000);
    expect(amounts(stages).map(([first]) => first)).toEqual([
      50, 150, 100, 100, 50, 50, 50, 50, 250, 150,
    ]);
    expect(stages[1]?.rows[0]?.description).toBe('15lbl_PSSGPaymentDesc2');
  });

  it.each([
    [180_000, 1, 1, 1800, 0],
    [360_000, 1, 2, 5400, 43_200],
    [1_000_000, 2, 1, 24_600, 50_000],
    [1_000_000, 2, 4, 24_600, 0],
    [1_500_000, 3, 4, 44_600, 300_000],
  ])(
    'has the duties on %i for residency %i and profile %i',
    (price, residency, profile, ...duties) => {
      expect(amounts(schedule(price, residency, profile))[1]?.slice(1)).toEqual(duties);
    },
  );
});

describe('malaysianSchedule', () => {
  it('takes the discount off the first stage alone', () => {
    expect(amounts(malaysianSchedule(1000, 130, asKey))).toEqual([
      [100, 130, -30],
      [100, 150, 100, 100, 100, 50, 50, 50],
      [125],
      [25],
      [25, 25],
    ]);
  });
});

describe('indonesianPlan', () => {
  const oneSum = {
    PsIDPriceNum: 1,
    PsIDType: 2,
    PsIDDpPercentage: 20,
    PsIDDpNumberInstallments: 4,
  };
  const plan = (changes: Partial<PaymentPlanSetting>, bookingFee = 10_000) =>
    indonesianPlan(
      { ...oneSum, ...changes },
      { netPrice: 1_000_000, bookingFee, bookingDate: new Date(2027, 0, 31) },
      asKey,
      (day) => formatDateAs(day, 'd MMM'),
    );
  const four = (amount: number) => [amount, amount, amount, amount];

  it.each<[Partial<PaymentPlanSetting>, number, number[][]]>([
    [{ PsIDDpType: 0 }, 10_000, [four(50_000), [790_000]]],
    [{ PsIDDpType: 2 }, 10_000, [four(49_500), [792_000]]],
    [{ PsIDDpType: 3 }, 10_000, [[40_000, 50_000, 50_000, 50_000], [800_000]]],
    [{ PsIDDpType: 3 }, 120_000, [[30_000, 50_000], [800_000]]],
    [{ PsIDDpType: 3, PsIDDpNumberInstallments: 3 }, 200_000, [[800_000]]],
    [{ PsIDDpType: 3 }, 250_000, [[750_000]]],
    [{ PsIDDpType: 4 }, 10_000, [four(47_500), [800_000]]],
    [{ PsIDDpType: 4 }, 250_000, [[750_000]]],
    [{ PsIDType: 1, PsIDDpNumberInstallments: 0 }, 0, [[200_000], []]],
    [
      { PsIDType: 3, PsIDCashNumInstallments: 2, PsLastLumpSumPercentage: 10 },
      10_000,
      [four(50_000), [345_000, 345_000], [100_000]],
    ],
  ])('makes up the price with %o and a fee of %i', (changes, fee, between) => {
    expect(amounts(plan(changes, fee))).toEqual([[fee], ...between, [1_000_000]]);
  });

  it('dates instalments a month apart from the first', () => {
    const dates = plan({ PsIDType: 1, PsIDCashNumInstallments: 2, PsIDCashDueAfterBookingDays: 5 })
      .slice(1, 3)
      .map(({ rows }) => rows.map(({ description }) => description.split('_DESC')[1]));
    expect(dates).toEqual([
      ['1 (31 Jan)', '2 (3 Mar)', '3 (31 Mar)', '4 (1 May)'],
      ['1 (5 Feb)', '2 (5 Mar)'],
    ]);
  });

  it('is that of the last price with the chosen amount', () => {
    const plans = [1, 3].map((PsIDPriceNum) => ({ ...oneSum, PsIDPriceNum }));
    const prices = Object.entries({ formatPrice: 5, formatListPrice: 6, formatPrice3: 5 }).map(
      ([Id, Value]) => ({ Id, Value, Lable: '', FormatetdValue: '' }),
    );
    const found = [5, 6, 7].map((price) => planForPrice(plans, prices, price)?.PsIDPriceNum);
    expect(found).toEqual([3, undefined, 1]);
  });
});
