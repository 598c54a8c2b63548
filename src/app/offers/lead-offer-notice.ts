import type { Id } from '#core/models/id';
import type { LeadOffer } from '#core/models/lead-offer';
import type { OfferedLeadsReply } from '#domain/leads/lead-queue';

/** What the bubble says: a lead is waiting for an answer, or leads were just assigned. Only an offer runs out. */
export type LeadOfferNotice = LeadOffer | Omit<LeadOffer, 'BuyerId' | 'TimeLeft'>;

/** What the bubble says after a reply; nothing when no lead is new. */
export function leadOfferNotice(reply: OfferedLeadsReply): LeadOfferNotice | undefined {
  const { RecentAssignedBuyers: assigned, CustomMessage: message, OfferedBuyer, TimeLeft } = reply;
  if (assigned && message) {
    const { Title = '', Body = '' } = message;
    return assigned.length ? { Title, Body, Count: assigned.length } : undefined;
  }
  const first = OfferedBuyer?.[0];
  if (!first || !TimeLeft) return undefined;
  const { Name: Title, PropertyName: Body, Id: BuyerId } = first;
  return { Title, Body, BuyerId, Count: OfferedBuyer.length, TimeLeft };
}

export function isOffer(notice: LeadOfferNotice): notice is LeadOffer {
  return 'TimeLeft' in notice;
}

/** The style class that gives the folded bubble enough space for its count. */
export function countClass(count: number): string {
  const digits = count < 10 ? 'single' : count < 100 ? 'double' : 'triple';
  return `persistent-notification--${digits}`;
}

/** Whether a push message of this type says that there is a new offer or that one has ended. */
export function isAboutOffers(messageType: Id | undefined): boolean {
  return [601, 602, 603, 604].includes(Number(messageType));
}
