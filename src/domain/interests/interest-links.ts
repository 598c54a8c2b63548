import { RoutePaths } from '#core/constants/route-paths';
import type { FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { PageLink } from '#core/navigation/page-link';
import type { UnitInterestDetail } from '#domain/units/records/interest-records';
import type { UnitRecord } from '#domain/units/records/unit-record';
import type { UnitDetailsRouteState } from '#domain/units/unit-links';

/** What the form is opened for. With an interest it edits that; else it records a new one. */
export interface UnitInterestFormState {
  /** The unit that the user came from. */
  UnitDetails?: UnitRecord;
  UnitInterest?: UnitInterestDetail;
  /** The lead that the user came from, and its record. */
  BuyerId?: Id;
  BuyerDetail?: FormValues;
  /** The interest's own page is below the form. */
  isAboveView?: boolean;
}
/** Transient, which keeps a buyer's particulars out of the browser's history. */
export const interestFormLink = new PageLink<UnitInterestFormState>(RoutePaths.UNIT_INTEREST_FORM, {
  transient: true,
});

/** A saved interest; the state contains the unit that the user came from. */
export const interestViewLink = new PageLink<UnitDetailsRouteState, 'unitInterestId'>(
  `${RoutePaths.UNIT_INTEREST_VIEW}/:unitInterestId`,
);
