import { Money, readPercentage, readWholeNumber, shownDifference } from './money';

const dollars = new Money({ culture: 'en-SG', currency: 'SGD' }, 'S$');
const rupiah = new Money({ culture: 'id-ID', currency: 'IDR' }, 'Rp');
const rupees = new Money({ culture: 'en-SG', currency: 'LKR' }, 'Rs.');

describe('Money', () => {
  it.each([
    ['1,250,000.5', dollars, 1_250_000.5],
    ['10,000', dollars, 10_000],
    ['-S$46.00', dollars, -46],
    ['none', dollars, 0],
    ['1.250.000,5', rupiah, 1_250_000.5],
    ['Rs.1,250,000', rupees, 1_250_000],
    ['Rs. 1,250,000', new Money({ culture: 'en-LK', currency: 'LKR' }, 'Rs'), 1_250_000],
  ])('reads %s', (text, money, amount) => {
    expect(money.read(text)).toBe(amount);
  });

  it.each([
    [1_250_000, 0, 'S$1,250,000'],
    [724_102.5, 0, 'S$724,102.50'],
    [63.971, 2, 'S$63.97'],
    [-46, 2, '-S$46.00'],
    [0, 2, ''],
    [0.1 + 0.2 - 0.3, 2, ''],
    [1_000_000 - 999_989.935, 2, 'S$10.07'],
  ])('writes %d', (amount, digits, text) => {
    expect(dollars.format(amount, digits)).toBe(text);
  });

  it('reads back what a focused field shows', () => {
    for (const money of [dollars, rupiah])
      expect(money.read(money.bare(21_604.9225))).toBe(21_604.92);
  });

  it('shows the same cent in a focused field as at rest', () => {
    expect([dollars.format(1.005), dollars.bare(1.005)]).toEqual(['S$1.01', '1.01']);
  });

  it.each([
    [48_125.005, 48_125.01, 0],
    [100.004, 100.006, 0],
    [100, 100.5, -0.5],
  ])('ignores a difference between %d and %d that is not visible', (a, b, difference) => {
    expect(shownDifference(a, b)).toBe(difference);
  });

  it('reads percentages and years', () => {
    expect(['3.5%', '3,5', '3,125', ''].map(readPercentage)).toEqual([3.5, 3.5, 3.125, 0]);
    expect(['25 years', '2.5', ''].map(readWholeNumber)).toEqual([25, 25, 0]);
  });
});
