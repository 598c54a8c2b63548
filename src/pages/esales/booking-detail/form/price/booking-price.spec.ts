import type { BookFormConfig } from '#domain/bookings/book-form-config';
import type { BookingDetailObject, BookingDetails } from '#domain/bookings/booking-details';
import type { DiscountItem } from '#domain/pricing/discounts';
import { Money } from '#domain/pricing/money';
import { breakdownLines } from '../../sections/price-breakdown/breakdown-lines';
import { BookingPrice } from './booking-price';

const money = new Money({ culture: 'en-SG', currency: 'SGD' }, '$');
const translate = (key: string) => key.replace('lbl_', '');

function discount(Id: string, Quantum: number, Type: number, ChainOrder?: number): DiscountItem {
  const chain = { InChain: !!ChainOrder, ChainOrder };
  return { Id, Title: Id, Quantum, QuantumFormated: 'q', Type, ApplyDefault: true, ...chain };
}

function priceField(FieldName: string, Value2: number, Order: number) {
  return { FieldType: 1, FieldName, Label: FieldName, Value: `$${Value2}`, Value2, Order };
}

const settings: BookFormConfig = {
  BookingConfig: { ShowManageAddons: 1 },
  PropertyConfig: { EnableDiscount: 1 },
};
const unit: BookingDetailObject = {
  UnitDetail: {
    Id: 'u',
    PropertyId: 'p',
    Fields: [
      { FieldType: 2, FieldName: 'Name', Value: '#01-01' },
      priceField('list', 1_000_000, 3),
      priceField('net', 950_000, 4),
    ],
    UnitDiscounts: [
      discount('A', 10_000, 0),
      discount('B', 5, 1),
      discount('C', 2, 1, 2),
      discount('E', 3_000, 0, 1),
    ],
  },
  Addons: {
    Addons: [{ Id: 'x', Name: 'Car park', Type: 1, PriceType: 2, Price: 5_000, MaxPerBooking: 2 }],
    PreAssigned: [{ AddonId: 'x', Price: 5_000 }],
  },
};

function newPrice(details = unit, config = settings): BookingPrice {
  return new BookingPrice({ money, settings: config, details, mode: 'create', translate });
}

function storedPrice(booking: Partial<BookingDetails>, config = settings): BookingPrice {
  const BookingDetails = { Id: 'b', OriginalUnitPrice: 1_000_000, ...booking };
  const details = { ...unit, BookingDetails };
  const price = new BookingPrice({ money, settings: config, details, mode: 'edit', translate });
  price.fill(details);
  return price;
}

/** Reports the discount list with these entries ticked. */
function tick({ discounts }: BookingPrice, ids: string): void {
  discounts.onDiscountSelect(
    discounts.DiscountDDLOptions().map((one) => ({ ...one, selected: ids.includes(`${one.id}`) })),
  );
}

const shown = (price: BookingPrice) =>
  breakdownLines(price, translate).map(({ label, value }) => `${label} ${value}`);

describe('the price of a new booking', () => {
  it('starts with the first price, the default discounts and the add-ons that come with the unit', () => {
    const price = newPrice();
    expect(shown(price)).toEqual([
      'UnitPrice: $1,000,000',
      'Discount1 - A (q): - $10,000.00',
      'Discount2 - B (q): - $50,000.00',
      'Discount3 - C (q): - $18,740.00',
      'Discount4 - E (q): - $3,000.00',
      'Addon 1 - Car park: $5,000.00',
    ]);
    expect(price.requestValues()).toEqual({
      Price: 923_260,
      Discount: 81_740,
      Discounts: [
        { Id: 'A', OriginalAmount: 1_000_000, DiscountAmount: 10_000 },
        { Id: 'B', OriginalAmount: 1_000_000, DiscountAmount: 50_000 },
        { Id: 'C', OriginalAmount: 937_000, DiscountAmount: 18_740 },
        { Id: 'E', OriginalAmount: 940_000, DiscountAmount: 3_000 },
      ],
      Addons: [{ AddonId: 'x', AddonOptionId: '', Price: 5_000 }],
    });
  });

  it.each([
    ['a project without discounts and add-ons', newPrice(unit, {}), 1_000_000],
    ['a reply without lists', newPrice({ UnitDetail: { Id: 'u', PropertyId: 'p' } }), 0],
  ])('has no breakdown and no fault for %s', (_, price, total) => {
    expect([shown(price), price.check(), price.purchasePrice()]).toEqual([[], [], total]);
    expect(price.requestValues()).not.toHaveProperty('Addons');
  });

  it.each([
    [90_000, 'DiscountOthers: - $8,260.00', '$915,000'],
    [80_000, 'DiscountOthers: $1,740.00', '$925,000'],
    [1_100_000, 'DiscountOthers: - $1,018,260.00', '-$95,000'],
    [81_740.004, undefined, '$923,260'],
    [0, undefined, '$923,260'],
  ])('takes a typed discount of %d', (typed, line, total) => {
    const price = newPrice();
    price.discounts.onDiscountAmoutChange(70_000);
    price.discounts.onDiscountAmoutChange(typed);
    expect(shown(price).find((one) => one.startsWith('DiscountOthers'))).toBe(line);
    expect(price.purchasePriceFormatted()).toBe(total);
  });

  it('keeps a typed discount and its lines under another price, until the choice changes', () => {
    const price = newPrice();
    const amounts = () => price.requestValues().Discounts?.map((one) => one.DiscountAmount);
    price.discounts.onDiscountAmoutChange(90_000);
    price.onTransactionPriceChange('net');
    expect(price.requestValues()).toMatchObject({ Price: 865_000, Discount: 90_000 });
    expect(price.chosenPrice()).toEqual({ OriginalUnitPrice: 950_000, PriceUsed: 4 });
    expect(amounts()).toEqual([10_000, 50_000, 18_740, 3_000]);

    tick(price, 'ABC');
    tick(price, 'ABCE');
    expect(amounts()).toEqual([10_000, 47_500, 17_790, 3_000]);
    expect(price.purchasePrice()).toBe(876_710);
  });

  it.each<[string, (price: BookingPrice) => void, string]>([
    ['an empty add-on line', (price) => price.addons.add(), '$900,000.00'],
    ['another price', (price) => price.onTransactionPriceChange('net'), '$876,710'],
    ['other discounts', (price) => tick(price, 'A'), '$995,000'],
    ['no discounts', (price) => price.discounts.onHideDiscount(), '$1,005,000'],
  ])('shows a typed total, or the computed one again, after %s', (_, change, total) => {
    const price = newPrice();
    price.typeTotal(900_000);
    change(price);
    expect(price.purchasePriceFormatted()).toBe(total);
  });

  it('asks for a price after the prices were reloaded, and keeps discounts and add-ons', () => {
    const price = newPrice();
    price.reloadPriceField([priceField('list', 1_100_000, 3)]);
    expect(price.isPriceMissing()).toBe(true);
    expect(price.check()).toMatchObject([{ message: 'mesg_InvalidUnitPrice' }]);

    price.onTransactionPriceChange('list');
    expect([price.check(), price.isPriceMissing()]).toEqual([[], false]);
    expect(price.purchasePrice()).toBe(1_016_360);
  });
});

describe('the price of a stored booking', () => {
  const gone = discount('Z', 1.2345675, 1);

  it.each<[string, Partial<BookingDetails>, string, string[]]>([
    ['a typed discount alone', { Discount: 700 }, '', ['DiscountOthers: - $700.00']],
    [
      'a discount that the service has rounded',
      { Discount: 12_345.68, Discounts: [gone] },
      'Z',
      ['Discount1 - Z: - $12,345.68'],
    ],
    [
      'more than its discounts give',
      { Discount: 61_000, Discounts: [discount('B', 5, 1), discount('A', 10_000, 0)] },
      'AB',
      ['Discount1 - B: - $50,000.00', 'Discount2 - A: - $10,000.00', 'DiscountOthers: - $1,000.00'],
    ],
  ])('with %s stays as stored until the first change', (_, booking, firstReport, lines) => {
    const price = storedPrice({ ...booking, TransactionPrice: 888_888 });
    tick(price, firstReport);
    expect(shown(price).slice(1)).toEqual(lines);
    expect(price.requestValues()).toMatchObject({ Price: 888_888, Discount: booking.Discount });

    tick(price, 'E');
    expect(price.requestValues()).toMatchObject({ Price: 997_000, Discount: 3_000 });
  });

  it('shows its discounts where the project has switched them off, until they are removed', () => {
    const price = storedPrice({ Discounts: [gone], AllowDiscountEdit: true }, {});
    expect(price.discounts.isDiscountApplied()).toBe(true);
    expect(price.discounts.DiscountDDLOptions()).toEqual([{ id: 'Z', name: 'Z', selected: true }]);
    expect(price.canAddDiscounts()).toBe(false);
  });

  it('has each add-on once, with its id, however often it is filled', () => {
    const booking = { Id: 'b', AddonsBooked: [{ Id: 'line', AddonId: 'x', Price: 4_000 }] };
    const price = storedPrice(booking);
    price.fill({ ...unit, BookingDetails: booking });
    expect(price.requestValues().Addons).toMatchObject([{ Id: 'line', Price: 4_000 }]);
  });
});
