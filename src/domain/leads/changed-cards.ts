import { inject } from '@angular/core';
import { GenericErrorMessage } from '#core/constants/response-code';
import { ABOVE_FAB, ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import { load } from '#shared/page/load';
import { isLead, type Lead } from './lead';
import type { LeadDetailReply } from './lead-requests';
import { LeadService } from './lead.service';

/** Reads the changed leads of a list again, each alone, so that the list keeps its place. Create it in an injection context. */
export class ChangedCards {
  private readonly service = inject(LeadService);
  private readonly toasts = inject(ToastService);
  /**
   * A lead stays in the queue until its reply has arrived: a later request replaces the pending one, and asks for its
   * leads too.
   */
  private readonly waiting = new Set<Id>();
  private readonly replies = load(() => Promise.all([...this.waiting].map((id) => this.read(id))), {
    loader: true,
    onLoaded: (replies) => replies.forEach((reply) => reply && this.take(...reply)),
  });

  /**
   * @param showLead Replaces the older record of a lead.
   * @param dropLead Removes a lead that no longer exists.
   */
  constructor(
    private readonly showLead: (lead: Lead) => unknown,
    private readonly dropLead: (id: Id) => unknown,
  ) {}

  /** @param cards What the list shows. Other leads are ignored. */
  reload(leadIds: readonly Id[], cards: readonly Lead[]): void {
    const shown = leadIds.filter((id) => cards.some((lead) => sameId(lead.Id, id)));
    for (const id of shown) this.waiting.add(id);
    if (shown.length) void this.replies.run();
  }

  /** Undefined without a reply, so that the other leads are still shown. */
  private async read(BuyerId: Id): Promise<[Id, LeadDetailReply] | undefined> {
    const reply = await this.service.getLeadDetail({ BuyerId }).catch(() => undefined);
    return reply && [BuyerId, reply];
  }

  private take(id: Id, reply: LeadDetailReply): void {
    this.waiting.delete(id);
    if (isLead(reply)) return void this.showLead(reply);
    void this.toasts.presentToast(reply.Error?.Message || GenericErrorMessage, ABOVE_FAB);
    this.dropLead(id);
  }
}
