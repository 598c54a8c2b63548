import type { Id } from './id';

/** A booking's newest reissue, and what may be done about it. */
export interface ReissueSummary {
  Header?: string | null;
  Label?: string | null;
  LastNumber?: Id | null;
  LastDate?: string | null;
  AllowAdd?: boolean;
  AllowCancel?: boolean;
}

/** What is known of a booking where its reissue dates are changed. */
export interface ReissuableBooking {
  Id: Id;
  AllowEdit?: boolean;
  ReissueDates?: ReissueSummary | null;
}
