import type { Lead } from '../lead';
import type { LeadDetailReply } from '../lead-requests';

/** What the pages that act on leads do differently. */
export interface LeadActionOptions {
  /** Replaces the record that has the same `Id` on the page. */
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
  /** Reports a success in the app's words, even if the reply has its own. */
  ownDoneTexts?: boolean;
  /** A refusal without a message names what failed, instead of the general text. */
  namesFailedStep?: boolean;
}
