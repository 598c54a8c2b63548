import { RoutePaths } from '#core/constants/route-paths';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import { PageLink } from '#core/navigation/page-link';
import type { BookingDetailObject } from './booking-details';

// The booking view's link is in core, which opens it from a notice.

// The form starts from the look-up that led to it. Transient: after Forward the unit may be sold, the booking changed.

/** The form for a unit that has no booking. Without the look-up there is nothing to book, and it closes. */
export const newBookingLink = new PageLink<BookingDetailObject>(RoutePaths.BOOKING_DETAIL, {
  transient: true,
});
/** The form for a stored booking, which it looks up by itself where it is opened by its address alone. */
export const editBookingLink = new PageLink<BookingDetailObject, 'bookingId'>(
  `${RoutePaths.BOOKING_DETAIL}/:bookingId`,
  { transient: true },
);

/** The slot whose versions are listed. */
export interface BookingDocVersionState {
  /** Only the id, since a slot's address contains the sign-in token. */
  fileConfig: Pick<DocumentSlot, 'Id'>;
  bookingId: Id;
  unitName: string;
}
export const documentVersionsLink = new PageLink<BookingDocVersionState>(
  RoutePaths.BOOKING_DOC_VERSION,
);

/** The look-up of a reservation. It shows the menu button unless it is opened with a state that says otherwise. */
export const bookingSearchLink = new PageLink<{ rootPage?: boolean }>(RoutePaths.BOOKING_SEARCH);
export const reservationLink = new PageLink<never, 'bookingId'>(RoutePaths.BOOKING_SEARCH_DETAIL);

export const approvalSearchLink = new PageLink(RoutePaths.APPROVAL_SEARCH);
export const transactionSearchLink = new PageLink(RoutePaths.MY_TRANSACTION_SEARCH);
