import { inject } from '@angular/core';
import { GenericErrorMessage } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { LoadingService } from '#core/feedback/loading.service';
import { ToastService } from '#core/feedback/toast.service';
import { stillAsShown } from '#shared/page/still-as-shown';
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

/**
 * Reads leads again before what the user has decided on them is sent. Resolves with them if what the user has seen still
 * holds; otherwise the user is told, and `show` gets them as they are now.
 */
export type UnchangedLeads = (
  seen: readonly Lead[],
  show?: (now: readonly Lead[]) => unknown,
) => Promise<readonly Lead[] | undefined>;

/**
 * Returns an `UnchangedLeads`. Call it in an injection context.
 *
 * @param decidedOn What must still hold of each lead. Of one that was read again, it also gets the record that the
 *   user has seen.
 */
export function unchangedLeads(
  options: LeadActionOptions,
  decidedOn: (lead: Lead, seen?: Lead) => unknown[] = ({ StageId, StatusId, AgentId }) => [
    StageId,
    StatusId,
    AgentId,
  ],
): UnchangedLeads {
  const loading = inject(LoadingService);
  const isAsShown = stillAsShown();
  const read = readAgain(options);

  return async (seen, show) => {
    let now = seen;
    const isSame = await isAsShown(
      seen.map((lead) => decidedOn(lead)),
      async () => {
        now = await loading.during(read(seen));
        return now.length ? now.map((lead, at) => decidedOn(lead, seen[at])) : undefined;
      },
    );
    if (isSame) return now;
    show?.(now);
    return undefined;
  };
}
