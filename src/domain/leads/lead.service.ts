import { inject, Injectable } from '@angular/core';
import { GaService } from '../../core/analytics/ga.service';
import { LeadEndpointNames } from '../../core/constants/endpoints/lead-endpoints';
import { LeadOfferAction } from '../../core/constants/lead-codes';
import { HttpService } from '../../core/http/http.service';
import type { Id } from '../../core/models/id';
import type { ServiceResponse } from '../../core/models/service-response';
import { GlobalService } from '../../core/state/global.service';
import { leadEvents, type LeadEventKind } from './lead-events';

/** The leads that wait for the agent's answer, and those that were just assigned. */
export interface OfferedLeadsReply extends ServiceResponse {
  /** From how many project queues the agent gets leads. */
  NoOfPropertyQueue?: number;
  /** What an agent reads who is online. */
  CheckinTitle?: string;
  RecentAssignedBuyers?: unknown[];
  OfferedBuyer?: { Id: Id; Name: string; PropertyName: string }[];
  /** Minutes to answer. */
  TimeLeft?: number;
}

/** The requests about leads. Replies come as they are; the screens judge their codes. */
@Injectable({ providedIn: 'root' })
export class LeadService {
  private readonly http = inject(HttpService);
  private readonly analytics = inject(GaService);
  private readonly globals = inject(GlobalService);

  getOfferedLeads(): Promise<OfferedLeadsReply> {
    return this.http.postRequestPromise(LeadEndpointNames.OfferedLeads);
  }

  /** Answers an offered lead. */
  actOnLeadOffer(action: LeadOfferAction, buyerId: Id): Promise<ServiceResponse> {
    const { AcceptOfferedBuyer, DenyOfferedBuyer } = LeadEndpointNames;
    const endpoint = action === LeadOfferAction.ACCEPT ? AcceptOfferedBuyer : DenyOfferedBuyer;
    return this.http.postRequestPromise(endpoint, { BuyerId: buyerId });
  }

  /** Reports what the user did at an address; kinds that analytics doesn't know send nothing. */
  createGA(
    kind: LeadEventKind,
    url: string,
    additionalInformation = '',
    additionalInformation2 = '',
  ): void {
    const event = leadEvents.get(kind);
    if (!event) return;
    this.analytics.setDataLayerForAnalytics({
      ...event,
      screenPath: url,
      userType: this.globals.fromPelwick ? 'Pelwick' : 'In-App',
      propSelected: null,
      additionalInformation,
      additionalInformation2,
      orgRegionSetting: String(this.globals.orgSettings.Region ?? ''),
    });
  }
}
