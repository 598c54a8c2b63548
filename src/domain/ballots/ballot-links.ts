import { RoutePaths } from '../../core/constants/route-paths';
import type { Id } from '../../core/models/id';
import { PageLink } from '../../core/navigation/page-link';

/** The ballot to show. */
export interface BallotFormState {
  ballotId: Id;
  ballotNo?: string;
}
export const ballotFormLink = new PageLink<BallotFormState>(RoutePaths.BALLOT_FORM);
