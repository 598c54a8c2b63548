import type { AnchorButton } from '#core/models/anchor-button';
import type { BookFormConfig } from '#domain/bookings/book-form-config';
import type { BookingDetails } from '#domain/bookings/booking-details';
import type { BookingDateConfig } from '#domain/bookings/date-labels';
import type { RowFormat } from '#domain/bookings/field-rows';
import type { Money } from '#domain/pricing/money';

/** The data behind the texts of a booking's pages. */
export interface BookingFacts extends RowFormat {
  booking: BookingDetails;
  settings: BookFormConfig;
  money: Money;
  dateLabels: BookingDateConfig;
}

/** The element ids of the sections that the anchor bar leads to. */
export const SectionId = {
  SUMMARY: 'idSummaryDivViewBooking',
  BUYERS: 'idBuyerDivViewBooking',
  DOCUMENTS: 'idDocumentDivViewBooking',
  PAYMENT: 'idPaymentDivViewBooking',
} as const;
export type SectionId = (typeof SectionId)[keyof typeof SectionId];

/** An anchor for each section that has a text, in this order; the first is selected. */
export function sectionAnchors(
  texts: Partial<Record<SectionId, string | false | undefined>>,
): AnchorButton[] {
  return Object.entries(texts)
    .flatMap(([elementId, text]) => (text ? { elementId, text } : []))
    .map((anchor, index) => ({ ...anchor, selected: index === 0 }));
}
