import type { BookFormConfig } from '#domain/bookings/book-form-config';
import type { Money } from '#domain/pricing/money';
import type { Translate } from '#domain/pricing/schedule';

/** What the deposits of a booking depend on. */
export interface DepositSource {
  money: Money;
  settings: BookFormConfig;
  mode: 'create' | 'edit';
  /** What the buyer pays for the unit. */
  price: () => number;
  translate: Translate;
}
