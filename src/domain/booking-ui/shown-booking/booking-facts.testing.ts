import type { BookFormConfig } from '#domain/bookings/book-form-config';
import type { BookingDetails } from '#domain/bookings/booking-details';
import { bookingDateLabels } from '#domain/bookings/date-labels';
import type { FieldRow } from '#domain/bookings/field-rows';
import { Money } from '#domain/pricing/money';
import type { BookingFacts } from './booking-facts';

/** A booking in dollars, whose texts are their keys without the prefix. */
export function factsOf(
  booking: Partial<BookingDetails>,
  settings: BookFormConfig = {},
): BookingFacts {
  const translate = (key: string) => key.replace(/^[a-z]+_/, '');
  return {
    booking: { Id: 'B1', ...booking },
    settings,
    translate,
    money: new Money({ culture: 'en-US', currency: 'USD' }, '$'),
    datePattern: 'dd/MM/yyyy',
    dateLabels: bookingDateLabels([], translate),
  };
}

/** Each row as one text. */
export function linesOf(rows: readonly FieldRow[] = []): string[] {
  return rows.map(({ label, value }) => `${label} | ${value}`);
}
