/** One of a unit's prices. */
export interface PriceField {
  /** The name of its field, such as "formatPrice". */
  Id: string;
  Lable: string;
  Value: number;
  /** The amount, ready to show. */
  FormatetdValue: string;
}
