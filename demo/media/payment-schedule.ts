import { pdf } from './pdf';

/** What a buyer pays for a unit, as sent to the calculator's schedule. */
export interface PaymentSchedule {
  /** Name of the template: "Progressive". */
  readonly title: string;
  /** "Harbour One, #05-02" */
  readonly unit: string;
  /** "S$" */
  readonly currency: string;
  readonly selectedPrice: number;
  readonly discount: number;
  readonly purchasePrice: number;
}

const STAGES: readonly (readonly [stage: string, percent: number])[] = [
  ['Booking', 5],
  ['Signing of the agreement', 15],
  ['Foundations', 10],
  ['Frame of the building', 10],
  ['Walls', 5],
  ['Ceilings', 5],
  ['Doors, windows and pipes', 5],
  ['Roads and car park', 5],
  ['Keys', 25],
  ['Completion', 15],
];

/** The address at which `mediaFor` answers with this schedule. */
export function schedulePath(schedule: PaymentSchedule): string {
  const fields = Object.entries(schedule).map(([name, value]) => [name, String(value)]);
  return `/media/payment-schedule.pdf?${new URLSearchParams(fields).toString()}`;
}

export function readSchedule(query: URLSearchParams): PaymentSchedule {
  const text = (name: keyof PaymentSchedule) => query.get(name) ?? '';
  return {
    title: text('title'),
    unit: text('unit'),
    currency: text('currency'),
    selectedPrice: Number(text('selectedPrice')),
    discount: Number(text('discount')),
    purchasePrice: Number(text('purchasePrice')),
  };
}

/** Unit, price and discount, and what is due at each stage. The last stage gets the rounding difference. */
export function schedulePdf(schedule: PaymentSchedule): Buffer {
  const { title, unit, currency, selectedPrice, discount, purchasePrice } = schedule;
  const money = (amount: number) =>
    `${currency}${amount.toLocaleString('en-US', { maximumFractionDigits: 2 })}`;
  let rest = purchasePrice;
  const stages = STAGES.map(([stage, percent], i) => {
    const due = i === STAGES.length - 1 ? rest : Math.round((purchasePrice * percent) / 100);
    rest -= due;
    return [stage, `${percent}%`, money(due)];
  });
  const sums = [
    ['Price', money(selectedPrice)],
    ['Discount', money(discount)],
    ['Purchase price', money(purchasePrice)],
  ];
  const total = ['Total', '100%', money(purchasePrice)];
  return pdf(`Payment schedule: ${title}`, [[unit, '', ...sums, '', ...stages, '', total]]);
}
