import type { DiscountItem } from '#domain/pricing/discounts';
import { unitDiscounts, unitFacts } from './unit-facts';

describe('the facts of a unit', () => {
  it('keeps a static price for the calculator, and a picture for the floor plan alone', () => {
    const Fields = [
      { FieldName: 'formatPrice', Label: 'List', Value: '$9', Value2: 9, FieldType: 1 },
      { FieldName: 'PriceURA', FieldType: 1, StaticField: true },
      { FieldName: 'Area', Label: 'Size', Value: '67', FieldType: 2, Icon: 'owicon-area' },
      { FieldName: 'Plan', Label: 'Plan', Value: 'B1', FieldType: 2, Icon: '/b1.svg' },
      { FieldName: 'PriceDate', Value: '01/02/2026', FieldType: 3 },
    ];
    const list = { Id: 'formatPrice', Lable: 'List', Value: 9, FormatetdValue: '$9' };
    expect(unitFacts({ Id: 1, Fields })).toEqual({
      priceFields: [list, { Id: 'PriceURA', Lable: '', Value: 0, FormatetdValue: '' }],
      priceFieldsForDisplay: [list],
      priceDate: '01/02/2026',
      showUraMsg: true,
      detailFields: [
        { text: 'Size', value: '67' },
        { text: 'Plan', value: 'B1', icon: '/b1.svg' },
      ],
    });
  });

  it("adds only those of the booking's discounts that the unit lacks", () => {
    const discounts = (...ids: (string | number)[]) => ids.map((Id) => ({ Id }) as DiscountItem);
    const unit = { Id: 1, UnitDiscounts: discounts(1, 2), BookingDiscounts: discounts('2', 3) };
    expect(unitDiscounts(unit)).toEqual(discounts(1, 2, 3));
  });
});
