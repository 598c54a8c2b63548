import type { BookingAction } from '../constants/booking-codes';
import type { Id } from './id';

/** Tells that something was done to a booking. */
export interface BookingChange {
  type: BookingAction | 'CLOSE' | 'DOCUMENTUPLOAD';
  unitId: Id;
}
