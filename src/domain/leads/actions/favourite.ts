import { ElementRef, inject } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import { refusesMark } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { send } from '#shared/page/send';
import { hasTag, type Lead } from '../lead';
import { LeadService } from '../lead.service';
import type { LeadActionOptions } from './lead-action-options';

const marking = { done: 'txt_LeadMarkedFavorite', failed: 'txt_ErrLeadMarkedFavorite' };
const unmarking = { done: 'txt_LeadRemovedFavorite', failed: 'txt_ErrLeadRemovedFavorite' };

/**
 * Returns the function that marks or unmarks a favourite. The star changes at once and goes back when the service
 * refuses. Without a reply this page reloads the lead, too, since nobody knows. Call it in a page's injection context.
 */
export function favouriteToggle(options: LeadActionOptions): (lead: Lead) => Promise<void> {
  const service = inject(LeadService);
  const globals = inject(GlobalService);
  const toasts = inject(ToastService);
  const translation = inject(TranslationService);
  const events = inject(CommunicationService);
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  const tell = (outcome: 'done' | 'failed', before: Lead, tagId: Id) => {
    const texts = hasTag(before, tagId) ? unmarking : marking;
    void toasts.presentToast(translation.translate(texts[outcome]), options.toastClass);
  };
  const toggle = send(
    (lead: Lead, TagId: Id) => {
      options.showLead(withTagToggled(lead, TagId));
      const body = { BuyerId: lead.Id, TagId };
      return hasTag(lead, TagId) ? service.removeTag(body) : service.addTag(body);
    },
    {
      onReply: (reply, lead, tagId) => {
        const isDone = !refusesMark(reply);
        tell(isDone ? 'done' : 'failed', lead, tagId);
        if (isDone) events.setLeadsChanged([lead.Id], page);
        else options.showLead(lead);
      },
      onError: (_, lead, tagId) => {
        tell('failed', lead, tagId);
        events.setLeadsChanged([lead.Id]);
      },
    },
  );

  return async (lead) => {
    const favourite = globals.CrmSettings.Favourite;
    if (favourite) await toggle(lead, favourite.Id);
  };
}

function withTagToggled(lead: Lead, tagId: Id): Lead {
  const others = (lead.Tags ?? []).filter(({ Id }) => !sameId(Id, tagId));
  const added = hasTag(lead, tagId) ? [] : [{ Id: tagId, Name: 'Favourite' }];
  return { ...lead, Tags: [...others, ...added] };
}
