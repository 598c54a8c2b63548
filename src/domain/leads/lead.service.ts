import { inject, Injectable } from '@angular/core';
import type { LeadOfferAction } from '../../core/constants/lead-codes';
import type { Id } from '../../core/models/id';
import type { ServiceResponse } from '../../core/models/service-response';
import { LeadAnalytics } from './lead-analytics';
import { LeadQueue, type OfferedLeadsReply } from './lead-queue';

/** The requests about leads. Replies come as they are; the screens judge their codes. */
@Injectable({ providedIn: 'root' })
export class LeadService {
  private readonly queue = inject(LeadQueue);
  private readonly analytics = inject(LeadAnalytics);

  getOfferedLeads(): Promise<OfferedLeadsReply> {
    return this.queue.getOfferedLeads();
  }

  /** Accepts or rejects an offered lead. */
  actOnLeadOffer(action: LeadOfferAction, buyerId: Id): Promise<ServiceResponse> {
    return this.queue.actOnLeadOffer(action, buyerId);
  }

  /** Reports what the user did at an address. */
  createGA(...event: Parameters<LeadAnalytics['createGA']>): void {
    this.analytics.createGA(...event);
  }
}
