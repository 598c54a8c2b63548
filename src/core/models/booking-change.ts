import type { BookingAction } from '#core/constants/booking-codes';
import type { Id } from './id';

/** Tells that something was done to a booking. */
export interface BookingChange {
  /** The action, or the status that an answer to a request has sent. */
  type: BookingAction | 'CLOSE' | 'DOCUMENTUPLOAD' | number;
  unitId: Id;
}
