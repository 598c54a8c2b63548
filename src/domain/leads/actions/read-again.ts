import { inject } from '@angular/core';
import { GenericErrorMessage } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { ToastService } from '#core/feedback/toast.service';
import { isLead, type Lead } from '../lead';
import { LeadService } from '../lead.service';
import type { LeadActionOptions } from './lead-action-options';

/**
 * Returns the function that reads leads again before they are changed: what the page shows may be an hour old. The page
 * then shows them as they are. The user is told of those that no longer exist, and they are left out; without a reply
 * it throws. Call it in an injection context.
 */
export function readAgain({
  showLead,
  onGone,
  toastClass,
}: LeadActionOptions): (leads: readonly Lead[]) => Promise<readonly Lead[]> {
  const service = inject(LeadService);
  const toasts = inject(ToastService);
  const events = inject(CommunicationService);

  return async (leads) => {
    const replies = await Promise.all(
      leads.map(({ Id }) => service.getLeadDetail({ BuyerId: Id })),
    );
    const found = replies.filter(isLead);
    for (const lead of found) showLead(lead);
    if (found.length === leads.length) return found;

    const names = leads.filter((_, at) => !isLead(replies[at])).map(({ Name }) => Name);
    const refusal = replies.find((reply) => !isLead(reply));
    const reason = refusal?.Error?.Message || GenericErrorMessage;
    void toasts.presentToast(`${names.join(', ')}: ${reason}`, toastClass);
    events.setLeadsChanged([]);
    if (refusal && !found.length) onGone?.(refusal);
    return found;
  };
}
