/** The currency and conventions of the country that a project is in. */
export interface Market {
  country: string;
  culture: string;
  code: string;
  symbol: string;
  /** Prices are rounded to this. */
  step: number;
  /** Price of a square metre on the ground floor. */
  rate: number;
  /** One of its money in Singapore dollars. */
  inDollars: number;
}

export const SINGAPORE: Market = {
  country: 'Singapore',
  culture: 'en-SG',
  code: 'SGD',
  symbol: '$',
  step: 1000,
  rate: 18_500,
  inDollars: 1,
};
export const MALAYSIA: Market = {
  country: 'Malaysia',
  culture: 'ms-MY',
  code: 'MYR',
  symbol: 'RM',
  step: 1000,
  rate: 11_200,
  inDollars: 0.302,
};
export const INDONESIA: Market = {
  country: 'Indonesia',
  culture: 'id-ID',
  code: 'IDR',
  symbol: 'Rp',
  step: 1_000_000,
  rate: 38_000_000,
  inDollars: 0.0000794,
};

// Made once: a table of five thousand units writes ten thousand prices.
const formats = new Map<string, Intl.NumberFormat>();

function grouped({ culture }: Market, amount: number): string {
  const known = formats.get(culture);
  const format = known ?? new Intl.NumberFormat(culture, { maximumFractionDigits: 0 });
  formats.set(culture, format);
  return format.format(amount);
}

/** "$1,234,567" */
export const priceLine = (market: Market, amount: number) =>
  market.symbol + grouped(market, amount);

/** "$1,234,567.50", for a price that has to match the lines above it; a whole one has no decimals. */
export function exactPriceLine(market: Market, amount: number): string {
  if (Math.round(amount * 100) % 100 === 0) return priceLine(market, amount);
  const digits = { minimumFractionDigits: 2, maximumFractionDigits: 2 };
  return market.symbol + amount.toLocaleString(market.culture, digits);
}

/** "$1.25M", "$12.5M" or "$2M" */
export function briefPrice(market: Market, amount: number): string {
  const [size, letter] = amount >= 1e9 ? [1e9, 'B'] : [1e6, 'M'];
  const digits = amount / size < 10 ? 2 : 1;
  return `${market.symbol}${Number((amount / size).toFixed(digits))}${letter}`;
}

/** To the nearest whole step. */
export const rounded = (step: number, amount: number) => Math.round(amount / step) * step;

const SQUARE_FEET = 10.764;

/** The price of a square foot. */
export const perSquareFoot = (market: Market, amount: number, area: number) =>
  priceLine(market, rounded(market.step / 1000, amount / area / SQUARE_FEET));
