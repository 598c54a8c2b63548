import { DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Subscription } from 'rxjs';
import { LeadOfferAction } from '#core/constants/lead-codes';
import { ResponseCode } from '#core/constants/response-code';
import { CheckInKind } from '#core/constants/user-codes';
import { CommunicationService } from '#core/events/communication.service';
import { TimerEndMarker } from '#core/events/lead-offer-countdown';
import { ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import { delay } from '#core/functions/promises';
import { hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { LeadOffer } from '#core/models/lead-offer';
import type { ServiceResponse } from '#core/models/service-response';
import { AssignmentCode } from '#domain/leads/lead';
import { LeadQueue } from '#domain/leads/lead-queue';
import { LeadService } from '#domain/leads/lead.service';
import { send } from '#shared/page/send';

/** Milliseconds between an answer and its effects, during which the card slides away. */
const PAUSE = 1000;

/** The lead that the queue offers to the user, with its countdown. Create it in an injection context. */
export class OfferedLead {
  private readonly events = inject(CommunicationService);
  private readonly queue = inject(LeadQueue);
  private readonly leads = inject(LeadService);
  private readonly toasts = inject(ToastService);
  private readonly shown = signal<LeadOffer | undefined>(undefined);
  private readonly time = signal('');
  private countdown?: Subscription;
  /** The lead that the user has tried to accept. */
  private accepted?: Id;

  /** None when nothing is offered. */
  readonly offer = this.shown.asReadonly();
  /** How long the user may still answer. */
  readonly timeRemaining = this.time.asReadonly();

  private readonly sendAnswer = send(
    (action: LeadOfferAction, buyerId: Id) => this.answer(action, buyerId),
    {
      announce: () => this.events.setLeadsChanged([]),
      onAccepted: ({ Message }, action, buyerId) => {
        if (Message) void this.toasts.presentToast(Message);
        this.events.setActionTakenOnOfferLeads(action);
        if (action === LeadOfferAction.ACCEPT) this.onAccepted(buyerId);
      },
      onRefused: (reply) => {
        if (reply) this.reloadOffer();
        return this.toasts.presentErrorOrGenericMessage(reply);
      },
    },
  );

  /** @param onAccepted Runs when the lead is the user's. */
  constructor(private readonly onAccepted: (buyerId: Id) => unknown) {
    this.events
      .onLeadOffered()
      .pipe(takeUntilDestroyed())
      .subscribe((offer) => this.showLeadOfferedCard(offer));
    this.events
      .onCheckInOut()
      .pipe(takeUntilDestroyed())
      .subscribe((kind) => kind === CheckInKind.OUT && this.clearTimer());
    inject(DestroyRef).onDestroy(() => this.clearTimer());
    this.showLeadOfferedCard(this.events.getLeadOffered());
  }

  /** Accepts or rejects the lead on the card. */
  async onActingOnOfferedLead(action: LeadOfferAction): Promise<void> {
    const offer = this.shown();
    if (offer) await this.sendAnswer(action, offer.BuyerId);
  }

  private async answer(action: LeadOfferAction, buyerId: Id): Promise<ServiceResponse> {
    const reply = (await this.isAccepted(action, buyerId))
      ? { Code: ResponseCode.PASS }
      : await this.queue.actOnLeadOffer(action, buyerId);
    if (hasCode(reply, ResponseCode.PASS)) {
      this.clearTimer();
      await delay(PAUSE);
    }
    return reply;
  }

  /** Whether the user's last try has worked, though no reply came: the service would refuse a second one. */
  private async isAccepted(action: LeadOfferAction, BuyerId: Id): Promise<boolean> {
    if (action !== LeadOfferAction.ACCEPT) return false;
    const isRepeated = sameId(this.accepted, BuyerId);
    this.accepted = BuyerId;
    if (!isRepeated) return false;
    const lead = await this.leads.getLeadDetail({ BuyerId });
    return lead.AssignmentCode === AssignmentCode.OWN;
  }

  /** The service has refused an answer, mostly because the offer has ended. If not, the card comes back. */
  private reloadOffer(): void {
    this.clearTimer();
    this.events.setRefreshLeadsOffered();
  }

  private showLeadOfferedCard(offer: LeadOffer | null): void {
    this.clearTimer();
    if (!offer) return;
    this.shown.set(offer);
    this.time.set('');
    this.countdown = this.events.leadOfferTimer.subscribe((text) => {
      if (text !== TimerEndMarker) return this.time.set(text);
      this.clearTimer();
      this.events.clearLeadOffered();
    });
  }

  private clearTimer(): void {
    this.shown.set(undefined);
    this.countdown?.unsubscribe();
  }
}
