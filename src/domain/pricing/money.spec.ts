import { Money, readWholeNumber } from './money';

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
  ])('reads %s', (text, money, amount) => {
    expect(money.read(text)).toBe(amount);
  });

  it.each([
    [1_250_000, 0, 'S$1,250,000'],
    [63.971, 2, 'S$63.97'],
    [-46, 2, '-S$46.00'],
    [0, 2, ''],
  ])('writes %d', (amount, digits, text) => {
    expect(dollars.format(amount, digits)).toBe(text);
  });

  it('reads back what a focused field shows', () => {
    for (const money of [dollars, rupiah])
      expect(money.read(money.bare(21_604.9225))).toBe(21_604.92);
  });

  it('reads percentages and years', () => {
    const rates = [
      dollars.readPercentage('3.5%'),
      ...['3.5', '3,5'].map((text) => rupiah.readPercentage(text)),
    ];
    expect(rates).toEqual([3.5, 3.5, 3.5]);
    expect(['25 years', '2.5', ''].map(readWholeNumber)).toEqual([25, 25, 0]);
  });
});
