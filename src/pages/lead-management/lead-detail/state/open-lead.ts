import { computed, inject, Injectable } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Subject } from 'rxjs';
import { ResponseCode } from '#core/constants/response-code';
import { ABOVE_FAB, ToastService } from '#core/feedback/toast.service';
import { hasCode, refusalText } from '#core/functions/reply-codes';
import { isLead, type Lead } from '#domain/leads/lead';
import type { LeadDetailReply } from '#domain/leads/lead-requests';
import { LeadService } from '#domain/leads/lead.service';
import { load } from '#shared/page/load';
import { isCovered } from '#shared/page/while-shown';

/** The lead of the page's address. Another lead is another page, so nothing here ever belongs to somebody else. */
@Injectable()
export class OpenLead {
  private readonly leads = inject(LeadService);
  private readonly toasts = inject(ToastService);
  private readonly arrivals = new Subject<Lead>();

  readonly id = inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '';
  /** Another page covers this one, perhaps another lead's: a late reply must open nothing over it. */
  readonly isCovered = isCovered();

  private readonly reply = load(() => this.leads.getLeadDetail({ BuyerId: this.id }), {
    loader: true,
    onLoaded: (reply) => this.take(reply),
  });

  /** None before the first reply, and after a refusal. */
  readonly lead = computed<Lead | undefined>(() => {
    const reply = this.reply.value();
    return isLead(reply) ? reply : undefined;
  });
  /** There is no lead to show, and none is being loaded. */
  readonly failed = computed(() => !this.lead() && (this.reply.hasValue() || this.reply.failed()));
  /** Why the service refused. */
  readonly errorText = computed(() => this.reply.value()?.Error?.Message);
  /** Emits each time that the lead has arrived from the service. */
  readonly loaded = this.arrivals.asObservable();

  /** Loads the lead. The present record stays when there is no reply. */
  reload(): void {
    void this.reply.run();
  }

  /** Shows a change that needs no reload, such as the star, or that the lead is gone. */
  show(reply: LeadDetailReply): void {
    this.reply.set(reply);
  }

  /** Tells the user why the service refused a request about this lead; nothing when no reply came. */
  toastRefusal(error: unknown): void {
    const text = refusalText(error);
    if (text) void this.toasts.presentToast(text, ABOVE_FAB);
  }

  private take(reply: LeadDetailReply): void {
    const { Error: error } = reply;
    if (isLead(reply)) this.arrivals.next(reply);
    else if (hasCode(error, ResponseCode.FAIL, ResponseCode.AUTH_FAIL) && error.Message)
      void this.toasts.presentToast(error.Message, ABOVE_FAB);
  }
}
