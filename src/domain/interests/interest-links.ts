import { RoutePaths } from '../../core/constants/route-paths';
import type { FormValues } from '../../core/models/field-setting';
import type { Id } from '../../core/models/id';
import { PageLink } from '../../core/navigation/page-link';
import type { UnitInterestDetail } from '../units/records/interest-records';
import type { UnitDetailsRouteState } from '../units/unit-links';

/** The lead for whom the form is opened, with the interest that it has already. */
export interface BuyerInterestState {
  BuyerId: Id;
  /** The lead's record. */
  BuyerDetail?: FormValues;
  UnitInterest?: UnitInterestDetail;
}

/** The unit to register an interest in, the interest to edit, or the buyer. */
export type UnitInterestFormState =
  UnitDetailsRouteState | { UnitInterest: UnitInterestDetail } | BuyerInterestState;
/** Transient, which keeps a buyer's particulars out of the browser's history. */
export const interestFormLink = new PageLink<UnitInterestFormState>(RoutePaths.UNIT_INTEREST_FORM, {
  transient: true,
});

/** A saved interest; the state tells from which unit the user came. */
export const interestViewLink = new PageLink<UnitDetailsRouteState, 'unitInterestId'>(
  `${RoutePaths.UNIT_INTEREST_VIEW}/:unitInterestId`,
);
