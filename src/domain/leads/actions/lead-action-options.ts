import type { Lead } from '../lead';
import type { LeadDetailReply } from '../lead-requests';

/** What the pages that act on leads do differently. */
export interface LeadActionOptions {
  /** Shows this record in the place of the one with its `Id`. */
  showLead: (lead: Lead) => unknown;
  /** None of the leads that were to be changed exists any more, as the user has been told. */
  onGone?: (refusal: LeadDetailReply) => unknown;
  /** The user has confirmed a change, and its request is about to go. */
  onSubmitted?: () => unknown;
  /** The service has deleted the leads. */
  onDeleted?: () => unknown;
  /** The user has read why a confirmed deletion was refused. */
  onDeleteRefused?: () => unknown;
  toastClass?: string;
  /** Tells of success in the app's words, even where the reply has its own. */
  ownDoneTexts?: boolean;
  /** A refusal without words names what failed, in the place of the general text. */
  namesFailedStep?: boolean;
}
