import { RoutePaths } from '#core/constants/route-paths';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import { PageLink } from '#core/navigation/page-link';

// The booking view's link stands in core, which opens it from a notice.

/** The form for the unit that `BookingService` holds. */
export const newBookingLink = new PageLink(RoutePaths.BOOKING_DETAIL);
export const editBookingLink = new PageLink<never, 'bookingId'>(
  `${RoutePaths.BOOKING_DETAIL}/:bookingId`,
);

/** The slot whose versions are listed. */
export interface BookingDocVersionState {
  /** Only the id, since a slot's address holds the sign-in token. */
  fileConfig: Pick<DocumentSlot, 'Id'>;
  bookingId: Id;
}
export const documentVersionsLink = new PageLink<BookingDocVersionState>(
  RoutePaths.BOOKING_DOC_VERSION,
);

/** The look-up of a reservation. It shows the menu button unless it is opened with a state that says otherwise. */
export const bookingSearchLink = new PageLink<{ rootPage?: boolean }>('booking-search');
export const reservationLink = new PageLink<never, 'bookingId'>('booking-search-detail/:bookingId');

export const approvalSearchLink = new PageLink(RoutePaths.APPROVAL_SEARCH);
export const transactionSearchLink = new PageLink(RoutePaths.MY_TRANSACTION_SEARCH);
