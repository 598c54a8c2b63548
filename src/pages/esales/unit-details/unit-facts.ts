import { UnitFieldKind } from '#core/constants/unit-codes';
import { sameId } from '#core/functions/ids';
import type { DiscountItem } from '#domain/pricing/discounts';
import type { PriceField } from '#domain/pricing/price-field';
import type { UnitDetails, UnitField } from '#domain/units/records/unit-record';
import { getFieldValueByName } from '#domain/units/unit-fields';

/** A line of the card of details. */
export interface UnitDetailRow {
  text: string;
  value: string;
  /** On the line of the floor plan: the address of its picture, which may be empty. */
  icon?: string | null;
}

/** A unit's fields, sorted to the cards of its page. */
export interface UnitFacts {
  priceFields: PriceField[];
  /** The prices without the static ones. */
  priceFieldsForDisplay: PriceField[];
  /** The day of the prices, ready to show; may be empty. */
  priceDate: string;
  /** One of the prices comes from public records. */
  showUraMsg: boolean;
  detailFields: UnitDetailRow[];
}

/** Sorts a unit's fields by their kind. */
export function unitFacts({ Fields }: UnitDetails): UnitFacts {
  const ofKind = (kind: UnitFieldKind) =>
    (Fields ?? []).filter(({ FieldType }) => sameId(FieldType, kind));
  const prices = ofKind(UnitFieldKind.PRICE);
  return {
    priceFields: prices.map(priceField),
    priceFieldsForDisplay: prices.filter(({ StaticField }) => !StaticField).map(priceField),
    priceDate: getFieldValueByName(Fields, 'PriceDate') ?? '',
    showUraMsg: prices.some(({ FieldName }) => FieldName === 'PriceURA'),
    detailFields: ofKind(UnitFieldKind.CUSTOM).map(({ FieldName, Label, Value, Icon }) => ({
      text: Label ?? '',
      value: Value ?? '',
      icon: FieldName === 'Plan' ? Icon : undefined,
    })),
  };
}

/** A unit's own discounts, then those that only its booking has. */
export function unitDiscounts({ UnitDiscounts, BookingDiscounts }: UnitDetails): DiscountItem[] {
  const own = UnitDiscounts ?? [];
  const booked = BookingDiscounts?.filter(({ Id }) => !own.some((other) => sameId(other.Id, Id)));
  return [...own, ...(booked ?? [])];
}

function priceField({ FieldName, Label, Value, Value2 }: UnitField): PriceField {
  return { Id: FieldName, Lable: Label ?? '', Value: Value2 ?? 0, FormatetdValue: Value ?? '' };
}
