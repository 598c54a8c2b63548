import type { DiscountItem } from '#domain/pricing/discounts';
import { factsOf, linesOf } from '../shown-booking/booking-facts.testing';
import { priceBreakdown } from './price-breakdown';
import { summaryGroups, transactionRows } from './summary-rows';

const discount = (Title: string, Quantum: number, more: Partial<DiscountItem>): DiscountItem => ({
  Id: Title,
  Title,
  Quantum,
  QuantumFormated: `${Quantum}%`,
  Type: 1,
  ...more,
});
const Discounts = [
  discount('Voucher', 10_000, { Type: 0, InChain: true, ChainOrder: 2 }),
  discount('Staff', 2, { InChain: true, ChainOrder: 1 }),
  discount('Launch', 5, {}),
];
const AddonsBooked = [{ AddonId: 'X1', DisplayName: 'Car park', FormatPrice: '$30,000' }];

describe('priceBreakdown', () => {
  it('lists the discounts in their order with the amounts of the chain, then the rest and the add-ons', () => {
    const booking = { OriginalUnitPrice: 1_000_000, Discount: 80_000, Discounts, AddonsBooked };
    expect(linesOf(priceBreakdown(factsOf(booking)))).toEqual([
      'UnitPrice: | $1,000,000',
      'Discount1 - Voucher: | - $10,000.00',
      'Discount2 - Staff: | - $19,000.00',
      'Discount3 - Launch: | - $50,000.00',
      'DiscountOthers: | - $1,000.00',
      'Addon 1 - Car park: | $30,000',
    ]);
  });

  it.each([
    ['the sum of the parts', 79_000, '- $50,000.00'],
    ['more by less than a cent', 79_000.004, '- $50,000.00'],
    ['less than the parts', 70_000, '- $50,000.00'],
    ['nothing', 0, '- '],
  ])('has no line for a rest when the stored discount is %s', (_, Discount, last) => {
    const lines = priceBreakdown(factsOf({ OriginalUnitPrice: 1_000_000, Discount, Discounts }));
    expect(linesOf(lines).at(-1)).toBe(`Discount3 - Launch: | ${last}`);
  });

  it('is empty without listed discounts', () => {
    expect(priceBreakdown(factsOf({ Discount: 500, Discounts: null, AddonsBooked }))).toEqual([]);
  });
});

describe('the summary', () => {
  it('shows the dates that the booking has and may show', () => {
    const facts = factsOf({
      ReserveDate: '2026-02-02T00:00:00',
      BookDate: 'soon',
      SpaDate: '2026-03-01T00:00:00',
      SpDate: '2026-04-01T00:00:00',
      ShowSPStamp: true,
      FormatPrice: '$1,000',
      PriceUsed: 'List price',
      Discounts: [discount('Staff', 2, {}), discount('Gift', 0, {})],
    });
    expect(linesOf(transactionRows(facts))).toEqual([
      'Reserve Date | 02/02/2026',
      'BookingDate | ',
      'SPA Stamp Date | 01/04/2026',
      'Price | $1,000 ( List price )',
      'DiscountSelection | Staff (2%), Gift',
    ]);
  });

  it('leaves out the fields of the deposit, and cards without values', () => {
    const field = (FieldName: string) => ({ FieldName, Label: FieldName, Type: 1 as const });
    const BookingConfig = {
      SummaryTransctionFields: [field('T1'), field('T6')],
      SummaryCustomSectionSetting: [{ Index: 0, Title: 'Campaign', Fields: [field('C1')] }],
    };
    const groups = summaryGroups(factsOf({ T1: '', T6: '123', C1: 'Fair' }, { BookingConfig }));
    expect(groups).toEqual([{ title: 'Campaign', rows: [{ label: 'C1', value: 'Fair' }] }]);
  });
});
