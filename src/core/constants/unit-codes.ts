/** Status codes of units. Bookings use some of the same numbers with other meanings. */
export const UnitStatus = {
  UNAVAILABLE: 1,
  MOCK_SOLD: 100,
  ON_HOLD: 200,
  AVAILABLE: 441850000,
  PRE_RESERVED: 441850001,
  RESERVED: 441850002,
  SOLD: 441850003,
  SPA_SIGNED: 441850010,
  SPA_STAMPED: 441850020,
} as const;
export type UnitStatus = (typeof UnitStatus)[keyof typeof UnitStatus];

/** Kinds of a unit's configured fields. */
export const UnitFieldKind = {
  PRICE: 1,
  CUSTOM: 2,
} as const;
export type UnitFieldKind = (typeof UnitFieldKind)[keyof typeof UnitFieldKind];
