import {
  bareNumber,
  DefaultCulture,
  formatAmount,
  readAmount,
  readNumber,
  roundTo,
  withPrefix,
} from './amounts';

describe('amounts', () => {
  it.each([
    [1234.5, 'en-SG', 'SGD', 0, 'S$1,234.5'],
    [1234, 'en-SG', 'SGD', 2, 'S$1,234.00'],
    [0.456, 'en-SG', 'SGD', 0, 'S$0.46'],
    [-5, 'en-SG', 'SGD', 0, '-S$5'],
    ['1234.5', 'en-SG', 'SGD', 0, 'S$1,234.5'],
    [1234, 'en-US', 'SGD', 0, 'SGD 1,234'],
    [1234, 'en-US', 'USD', 0, '$1,234'],
    [1234, 'id-ID', 'IDR', 0, 'Rp 1.234'],
    [1234.5, 'vi-VN', 'VND', 0, '1.235 ₫'],
    [1234.5, 'id-ID', 'Rp', 0, '1.234,5'],
    [1234.5, 'en-ID', 'IDR', 2, 'Rp 1.234,50'],
    [1234.5, 'my-MM', 'THB', 0, '1,234.5 ฿'],
    [1234.5, 'en_SG', 'SGD', 2, '1,234.50'],
    [0, 'en-SG', 'SGD', 2, ''],
    ['', 'en-SG', 'SGD', 0, ''],
    [null, 'en-SG', 'SGD', 0, ''],
  ])('writes %s in %s and %s with %i digits', (value, culture, currency, digits, text) => {
    const written = formatAmount(value, { culture, currency }, digits);
    expect(written.replaceAll('\u00a0', ' ')).toBe(text);
  });

  it.each([
    ['en-SG', 'SGD'],
    ['en-ID', 'IDR'],
    ['id', 'IDR'],
    ['vi-VN', 'VND'],
    ['th-TH', 'THB'],
    ['my-MM', 'MMK'],
    ['km-KH', 'KHR'],
    ['hi-IN', 'INR'],
    ['ar-AE', 'AED'],
    ['es-PA', 'PAB'],
    ['de-DE', 'EUR'],
    ['fr-CH', 'CHF'],
    ['S$', 'SGD'],
  ])('reads what it writes in %s', (culture, currency) => {
    for (const amount of [1_500_000, 1234.5]) {
      const written = formatAmount(amount, { culture, currency }, 2);
      expect(readAmount(withPrefix('', written), culture)).toBe(amount);
    }
    expect(readAmount(bareNumber(1.234, culture), culture)).toBe(1.234);
  });

  it('puts a prefix in place of symbol and sign', () => {
    expect(withPrefix('RM', formatAmount(-1234.5, DefaultCulture))).toBe('RM1,234.5');
    expect(withPrefix('RM', '')).toBe('');
  });

  it.each([
    ['S$1,234.50', 'en-SG', 1234.5],
    ['-1,000', 'en-SG', -1000],
    ['Rp 1.234,5', 'id-ID', 1234.5],
    ['1,2,3', 'id-ID', 1.2],
    ['25.000,50', 'en-SG', 25000.5],
    ['25,000.50', 'id-ID', 25000.5],
    ['1.500.000', 'en-SG', 1500000],
    ['1,500,000', 'id-ID', 1500000],
    ['15,00,000', 'en-IN', 1500000],
    ['$1 500,5', 'en-SG', 1500.5],
    ['-Rs. 1,250,000.50', 'en-LK', -1250000.5],
    ['B/. 500.50', 'es-PA', 500.5],
    ['රු. 500,000', 'si-LK', 500000],
    ['U.S. $500,000', 'es-PA', 500000],
    ['L. 500', 'es-HN', 500],
    ['-Q.500,000', 'es-GT', -500000],
    ['12o.500', 'en-SG', 12.5],
    ['o.50', 'en-SG', 0.5],
    ['1500.50', 'id-ID', 1500.5],
    ['0,125', 'en-SG', 0.125],
    ['-,5', 'en-SG', -0.5],
    ['1,5000', 'en-SG', 15000],
    ['1.500', 'en-SG', 1.5],
    ['1.500', 'en-ID', 1500],
    ['', 'en-SG', 0],
    ['-', 'en-SG', 0],
  ])('reads "%s" in %s', (text, culture, value) => {
    expect(readAmount(text, culture)).toBe(value);
  });

  it.each([
    ['en-SG', '25,000.5', 25000.5, '25000.5'],
    ['id-ID', '25.000,5', 25000.5, '25000,5'],
    ['en-SG', '-', undefined, ''],
  ])('takes a number in %s typed as "%s"', (culture, typed, value, shown) => {
    expect(readNumber(typed, culture)).toBe(value);
    expect(bareNumber(value ?? '', culture)).toBe(shown);
    expect(readNumber(shown, culture)).toBe(value);
  });

  it.each([
    [0.125, 0.13],
    [-0.125, -0.13],
    [1.005, 1],
  ])('rounds %d to %d', (value, rounded) => expect(roundTo(value)).toBe(rounded));
});
