import { inject, Injectable, signal } from '@angular/core';
import type { Subscription } from 'rxjs';
import { ForegroundBanner } from '#app/notices/foreground-banner';
import { BackgroundRequest } from '#core/account/background-request';
import { LeadOfferAction } from '#core/constants/lead-codes';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { TimerEndMarker } from '#core/events/lead-offer-countdown';
import { hasCode } from '#core/functions/reply-codes';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import type { LeadOffer } from '#core/models/lead-offer';
import { leadListLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { LeadQueue, type OfferedLeadsReply } from '#domain/leads/lead-queue';
import { isOffer, leadOfferNotice, type LeadOfferNotice } from './lead-offer-notice';

/** The new leads that the service offers to the agent or has just assigned. */
@Injectable({ providedIn: 'root' })
export class LeadOffers {
  private readonly queue = inject(LeadQueue);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly events = inject(CommunicationService);
  private readonly navigator = inject(PageNavigator);
  private readonly banner = inject(ForegroundBanner);
  private readonly notice = signal<LeadOfferNotice | undefined>(undefined);
  private readonly countdown = signal('');
  private readonly title = signal('');
  private readonly severalQueues = signal(false);
  private readonly isFolded = signal(true);
  private timerSubscription?: Subscription;
  private readonly reading = new BackgroundRequest(
    () => this.queue.getOfferedLeads(),
    (reply) => this.show(reply),
  );

  /** What the bubble shows; there is none without it. */
  readonly notificationData = this.notice.asReadonly();
  /** The time that the agent has left to answer. */
  readonly timeLeftDisplay = this.countdown.asReadonly();
  /** The service's message to an agent who is online; may be empty. */
  readonly checkinTitle = this.title.asReadonly();
  /** The agent's leads come from several queues. */
  readonly showViewAllQueueStatus = this.severalQueues.asReadonly();
  /** The bubble shows its count alone. */
  readonly folded = this.isFolded.asReadonly();

  /** Reads what is offered now. A running offer stays until there is a reply. */
  async getOfferedLeads(): Promise<void> {
    if (this.hasQueue()) await this.reading.send();
    else this.clearTimer();
  }

  /** Removes the offer, here and from the lead list; a pending request is ignored. */
  clearTimer(): void {
    this.reading.cancel();
    this.hide();
  }

  /** An offer was answered in the lead list. */
  answered(action: LeadOfferAction): void {
    this.clearTimer();
    if (action === LeadOfferAction.ACCEPT) void this.getOfferedLeads();
  }

  /** Folds the bubble, or spreads it over the width. */
  expandMe(): void {
    this.isFolded.update((folded) => !folded);
  }

  /** Opens the lead list: with the offer, or with the agent's new leads when they were assigned. */
  gotoLeadsListing(): void {
    const notice = this.notice();
    if (!notice) return;
    this.expandMe();
    this.banner.clearPushNotification();
    const state = isOffer(notice) ? undefined : this.ownNewLeads();
    if (state) this.events.setReloadLeadList(state);
    void this.navigator.open(leadListLink, state);
  }

  /** Whether the organisation hands out new leads to this user. */
  private hasQueue(): boolean {
    const { globals } = this;
    if (globals.fromPelwick || this.rights.isProspect()) return false;
    return globals.isCRMApplicable() && globals.isLeadAllocation();
  }

  private show(reply: OfferedLeadsReply): void {
    this.hide();
    if (!hasCode(reply, ResponseCode.PASS)) return;
    this.severalQueues.set((reply.NoOfPropertyQueue ?? 0) > 1);
    this.title.set(reply.CheckinTitle ?? '');
    const notice = leadOfferNotice(reply);
    this.notice.set(notice);
    if (notice && isOffer(notice)) this.startTimer(notice);
  }

  private hide(): void {
    this.notice.set(undefined);
    this.title.set('');
    this.timerSubscription?.unsubscribe();
    this.events.clearLeadOffered();
  }

  private startTimer(offer: LeadOffer): void {
    this.countdown.set('');
    this.events.setLeadOfferTimer(offer.TimeLeft);
    this.events.setLeadOffered(offer);
    this.timerSubscription = this.events.leadOfferTimer.subscribe((text) =>
      text === TimerEndMarker ? this.hide() : this.countdown.set(text),
    );
  }

  private ownNewLeads(): LeadListNavState {
    const agent = this.globals.UserProfile?.Id;
    const stage = this.globals.getNewStage()?.Id;
    return { ...(agent !== undefined && { agent: [agent] }), ...(stage && { stage: [stage] }) };
  }
}
