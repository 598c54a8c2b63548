import { roundTo } from '#core/functions/amounts';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import { percentOf, type ScheduleStage } from './schedule';

/** The first two stages together, in percent. */
const DOWN_PAYMENT = 20;
/** Stages 3 to 10, in percent. */
const LATER_STAGES = [10, 10, 5, 5, 5, 5, 25, 15];
/** The stamp duty's rate on each slice of the price. */
const DUTY_SLICES = [
  { from: 0, to: 180_000, percentage: 1 },
  { from: 180_000, to: 360_000, percentage: 2 },
  { from: 360_000, to: 1_000_000, percentage: 3 },
  { from: 1_000_000, to: Infinity, percentage: 4 },
];
const FOREIGNER = 3;
const FOREIGNER_DUTY = 20;
/** The additional duty of everybody else in percent: by residency, then for the first, second and third property. */
const ADDITIONAL_DUTY: Readonly<Record<number, readonly number[]>> = {
  1: [0, 12, 15],
  2: [5, 15, 15],
};

/** What decides a buyer's additional stamp duty. */
export interface SingaporeBuyer {
  residency: Id;
  propertyProfile: Id;
}

/** The ten stages of a purchase in Singapore, which make up the net price, and the two stamp duties on top. */
export function singaporeSchedule(
  netPrice: number,
  optionPercentage: number,
  buyer: SingaporeBuyer,
  translate: Translate,
): ScheduleStage[] {
  const price = roundTo(netPrice);
  const row = (key: string, amount: number, lead: number | '' = '') => ({
    description: lead + translate(`lbl_PSSGPaymentDesc${key}`),
    amount,
  });
  const option = percentOf(price, optionPercentage);
  const stages = [
    [row('1', option, optionPercentage)],
    [
      row(
        '2',
        percentOf(price, DOWN_PAYMENT) - option,
        roundTo(DOWN_PAYMENT - optionPercentage, 6),
      ),
      row('_BDS', stampDuty(price)),
      row('_ABDS', percentOf(price, additionalDuty(buyer))),
    ],
    ...LATER_STAGES.map((share, index) => [row(String(index + 3), percentOf(price, share))]),
  ];
  return stages.map((rows, index) => ({ title: translate(`lbl_PSSGPayment${index + 1}`), rows }));
}

function stampDuty(price: number): number {
  return DUTY_SLICES.reduce(
    (duty, { from, to, percentage }) =>
      duty + percentOf(Math.max(Math.min(price, to) - from, 0), percentage),
    0,
  );
}

function additionalDuty({ residency, propertyProfile }: SingaporeBuyer): number {
  if (Number(residency) === FOREIGNER) return FOREIGNER_DUTY;
  return ADDITIONAL_DUTY[Number(residency)]?.[Number(propertyProfile) - 1] ?? 0;
}
