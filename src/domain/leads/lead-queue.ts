import { inject, Injectable } from '@angular/core';
import { LeadEndpointNames } from '#core/constants/endpoints/lead-endpoints';
import { LeadOfferAction } from '#core/constants/lead-codes';
import { HttpService } from '#core/http/http.service';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';

/** The leads that wait for the agent's answer, and those that were just assigned. */
export interface OfferedLeadsReply extends ServiceResponse {
  /** The number of project queues from which the agent gets leads. */
  NoOfPropertyQueue?: number;
  /** The text for an agent who is online. */
  CheckinTitle?: string;
  RecentAssignedBuyers?: unknown[];
  OfferedBuyer?: { Id: Id; Name: string; PropertyName: string }[];
  /** Minutes to answer. */
  TimeLeft?: number;
}

/** The requests about offered leads. The shell uses them without `LeadService`. */
@Injectable({ providedIn: 'root' })
export class LeadQueue {
  private readonly http = inject(HttpService);

  getOfferedLeads(): Promise<OfferedLeadsReply> {
    return this.http.postRequestPromise(LeadEndpointNames.OfferedLeads);
  }

  /** Accepts or rejects an offered lead. */
  actOnLeadOffer(action: LeadOfferAction, buyerId: Id): Promise<ServiceResponse> {
    const { AcceptOfferedBuyer, DenyOfferedBuyer } = LeadEndpointNames;
    const endpoint = action === LeadOfferAction.ACCEPT ? AcceptOfferedBuyer : DenyOfferedBuyer;
    return this.http.postRequestPromise(endpoint, { BuyerId: buyerId });
  }
}
