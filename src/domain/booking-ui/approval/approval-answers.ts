import { inject } from '@angular/core';
import { BookingAction } from '#core/constants/booking-codes';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import { send } from '#shared/page/send';
import { stillAsShown } from '#shared/page/still-as-shown';
import { RejectReasonPrompt } from '../reject-reason/reject-reason-prompt';
import {
  ANSWER_TEXTS,
  answerCall,
  type AnswerCall,
  type AnswerKind,
  successText,
} from './answer-call';
import { ApprovalService } from './approval.service';
import type { BookingTransaction } from './booking-transaction';
import type { Wording } from './transaction-display';

/** The button that was pressed on a card, with the record that the card showed at that moment. */
export interface CardAnswer {
  data: BookingTransaction;
  type: AnswerKind;
}

/**
 * Asks, sends and reports the answers of a page's approval cards. It belongs to the page, since a reload may remove a
 * card while its question is open. Each answer is announced as a booking change. Create it in an injection context.
 */
export class ApprovalAnswers {
  private readonly approvals = inject(ApprovalService);
  private readonly events = inject(CommunicationService);
  private readonly rejectReason = new RejectReasonPrompt();
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private answering = false;

  private readonly updateBooking = send(
    (answer: CardAnswer, how: AnswerCall, reason?: string) => this.request(answer, how, reason),
    {
      announce: (answer, how) => this.announce(answer, how),
      onReply: (reply, answer, how) => this.report(reply, answer, how),
      onError: () => this.showError('lbl_ErrorProcessingRequest'),
    },
  );
  private readonly stillAsShown = stillAsShown();

  /** @param reload Loads the page's cards again and resolves with them; with nothing if the user was told of a failure. */
  constructor(
    private readonly wording: Promise<Wording>,
    private readonly reload: () => Promise<readonly BookingTransaction[] | undefined>,
  ) {}

  /** An answer has been confirmed and is still being sent. Until then no other card reacts. */
  get isAnswering(): boolean {
    return this.answering;
  }

  /** Starts with the question. A tap while another answer is being sent does nothing. */
  readonly give = oneAtATime(async (answer: CardAnswer) => {
    const { ProjectName, UnitName, BuyerName } = answer.data;
    const isSure = await this.alerts.confirm({
      subHeader: namesOf(ProjectName, UnitName, BuyerName),
      message: this.translation.translate(ANSWER_TEXTS[answer.type].question),
    });
    if (isSure) await this.proceed(answer);
  });

  private async proceed(answer: CardAnswer): Promise<void> {
    const how = answerCall(answer.data, answer.type);
    if (!how) return this.showError('lbl_ErrorProcessingRequest');
    this.answering = true;
    try {
      if (answer.type === 'approve') return await this.sendAnswer(answer, how);
      const { PropertyId, BookingId, ProjectName, UnitName } = answer.data;
      const about = namesOf(ProjectName, UnitName);
      const reason = await this.rejectReason.ask(PropertyId, BookingId ?? '', about);
      if (reason) await this.sendAnswer(answer, how, reason);
    } finally {
      this.answering = false;
    }
  }

  /** An answer is to what the card showed. If that has changed, the user decides again. */
  private async sendAnswer(answer: CardAnswer, how: AnswerCall, reason?: string): Promise<void> {
    const { BookingId, ProjectName, UnitName } = answer.data;
    const isSame = await this.stillAsShown(shownBy(answer.data), async () => {
      const cards = await this.reload();
      const card = cards?.find((one) => sameId(one.BookingId, BookingId));
      if (cards && !card) {
        const about = namesOf(ProjectName, UnitName);
        await this.alerts.showInfo(
          `The request for ${about} is no longer in this list. It may have been answered.`,
        );
      }
      return card && shownBy(card);
    });
    if (isSame) await this.updateBooking(answer, how, reason);
  }

  private request({ data }: CardAnswer, how: AnswerCall, RejectReason?: string) {
    const body = { BookingId: data.BookingId ?? '', RejectReason };
    return how.call === 'cancelBooking'
      ? this.approvals.cancelBooking(body)
      : this.approvals[how.call]({ ...body, Status: how.Status });
  }

  private async report(reply: ServiceResponse, answer: CardAnswer, how: AnswerCall) {
    const { data, type } = answer;
    if (hasCode(reply, ResponseCode.PASS)) {
      this.rejectReason.forget(data.BookingId ?? '');
      void this.toasts.presentToast(successText(data, type, reply.Message, await this.wording));
      return;
    }
    this.announce(answer, how); // somebody else may have given an answer
    if (hasCode(reply, ResponseCode.FAIL))
      await this.showError(ANSWER_TEXTS[type].failed, reply.Message);
  }

  private announce({ data }: CardAnswer, how: AnswerCall): void {
    const type = 'Status' in how ? how.Status : BookingAction.REJECTRESERVE;
    this.events.setBookingChanged({ type, unitId: data.UnitId });
  }

  private showError(key: string, message?: string): Promise<void> {
    return this.alerts.showError(message || this.translation.translate(key));
  }
}

/** What a user decides on: the request, and the booking that it is about. */
function shownBy(card: BookingTransaction): unknown[] {
  const { Status, SubStatus, IsApprovalRequest, TransactionDate, FormattedPrice, BuyerName } = card;
  return [Status, SubStatus, IsApprovalRequest, TransactionDate, FormattedPrice, BuyerName];
}

function namesOf(...names: (string | null | undefined)[]): string {
  return names.filter(Boolean).join(', ');
}
