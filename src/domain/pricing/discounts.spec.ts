import { applyDiscounts, type DiscountItem } from './discounts';

const percent = (Id: string, Quantum: number, ChainOrder?: number): DiscountItem => ({
  Id,
  Title: Id,
  Quantum,
  QuantumFormated: '',
  Type: 1,
  InChain: ChainOrder !== undefined,
  ChainOrder,
});
const amount = (...args: Parameters<typeof percent>) => ({ ...percent(...args), Type: 0 });

describe('applyDiscounts', () => {
  it.each([
    [
      'independent ones first, then the chain',
      1_000_000,
      [percent('c', 5, 1), percent('a', 2), percent('d', 3, 2), amount('b', 10_000)],
      'a 20000, b 10000, c 48500, d 27645',
      893_855,
    ],
    [
      'the chain by its order',
      800,
      [percent('a', 5), amount('b', 60), percent('c', 20, 2), percent('d', 10, 1)],
      'a 40, b 60, d 70, c 126',
      504,
    ],
    [
      'equal orders as listed',
      1000,
      [percent('a', 50, 2), amount('b', 200, 1), percent('c', 10, 1)],
      'b 200, c 80, a 360',
      360,
    ],
    ['the first of an id', 100, [percent('a', 10), percent('a', 50)], 'a 10', 90],
    ['more than the price', 100, [amount('a', 150)], 'a 150', -50],
  ])('takes off %s', (_, price, discounts, steps, netPrice) => {
    const result = applyDiscounts(price, discounts);
    expect(result.steps.map((step) => `${step.discount.Id} ${step.amount}`).join(', ')).toBe(steps);
    expect(result).toMatchObject({ netPrice, total: price - netPrice });
  });
});
