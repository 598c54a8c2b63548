/** Kinds of a booking add-on. */
export const AddonType = {
  Fixed: 1,
  FixedOption: 2,
  Inventory: 3,
} as const;
export type AddonType = (typeof AddonType)[keyof typeof AddonType];

/** How an add-on is priced. */
export const AddonPriceType = {
  NoPrice: 1,
  FixedPrice: 2,
  SpecifyPrice: 3,
} as const;
export type AddonPriceType = (typeof AddonPriceType)[keyof typeof AddonPriceType];

/** Price number of each price field. */
export const PriceFieldNumber = {
  formatPrice: 1,
  formatListPrice: 2,
  formatPrice3: 3,
  formatPrice4: 4,
  formatPrice5: 5,
  formatPrice6: 6,
  formatPrice7: 7,
  formatPrice8: 8,
  formatPrice9: 9,
  formatPrice10: 10,
  formatPrice11: 11,
  formatPrice12: 12,
  formatPrice13: 13,
  formatPrice14: 14,
  formatPrice15: 15,
  formatPrice16: 16,
  formatPrice17: 17,
  formatPrice18: 18,
  formatPrice19: 19,
  formatPrice20: 20,
} as const;
export type PriceFieldNumber = (typeof PriceFieldNumber)[keyof typeof PriceFieldNumber];
