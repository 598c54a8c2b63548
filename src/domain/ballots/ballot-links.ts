import { RoutePaths } from '#core/constants/route-paths';
import type { Id } from '#core/models/id';
import { PageLink } from '#core/navigation/page-link';

/** The ballot to show; without one the form makes a new ballot. */
export interface BallotFormState {
  ballotId?: Id;
  ballotNo?: string;
}
export const ballotFormLink = new PageLink<BallotFormState>(RoutePaths.BALLOT_FORM);

/** The search among the ballots of a project. */
export const ballotSearchLink = new PageLink<{ propertyId: Id }>(RoutePaths.BALLOT_SEARCH);
