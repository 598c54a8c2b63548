import type { Translate } from '#core/models/translate';
import type { BookFormConfig } from '#domain/bookings/book-form-config';
import type { Money } from '#domain/pricing/money';

/** What the deposits of a booking depend on. */
export interface DepositSource {
  money: Money;
  settings: BookFormConfig;
  mode: 'create' | 'edit';
  /** What the buyer pays for the unit. */
  price: () => number;
  translate: Translate;
}
