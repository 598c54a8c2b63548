/** How amounts are written. */
export interface CultureSetting {
  /** A locale tag such as "en-SG". */
  culture: string;
  /** A currency code such as "SGD". */
  currency: string;
}
