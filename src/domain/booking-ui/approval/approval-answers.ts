import { inject } from '@angular/core';
import { BookingAction } from '#core/constants/booking-codes';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import { send } from '#shared/page/send';
import { RejectReasonPrompt } from '../reject-reason/reject-reason-prompt';
import { ANSWER_TEXTS, answerCall, type AnswerCall, type AnswerKind, successText } from './answers';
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
      onReply: (reply, answer, how) => this.report(reply, answer, how),
      onError: (_, answer, how) => {
        this.announce(answer, how);
        return this.showError('lbl_ErrorProcessingRequest');
      },
    },
  );

  constructor(private readonly wording: Promise<Wording>) {}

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
      if (answer.type === 'approve') return await this.updateBooking(answer, how);
      const { PropertyId, BookingId, ProjectName, UnitName } = answer.data;
      const about = namesOf(ProjectName, UnitName);
      const reason = await this.rejectReason.ask(PropertyId, BookingId ?? '', about);
      if (reason) await this.updateBooking(answer, how, reason);
    } finally {
      this.answering = false;
    }
  }

  private request({ data }: CardAnswer, how: AnswerCall, RejectReason?: string) {
    const body = { BookingId: data.BookingId ?? '', RejectReason };
    return how.call === 'cancelBooking'
      ? this.approvals.cancelBooking(body)
      : this.approvals[how.call]({ ...body, Status: how.Status });
  }

  private async report(reply: ServiceResponse, answer: CardAnswer, how: AnswerCall) {
    const { data, type } = answer;
    this.announce(answer, how);
    if (hasCode(reply, ResponseCode.PASS)) {
      this.rejectReason.forget(data.BookingId ?? '');
      void this.toasts.presentToast(successText(data, type, reply.Message, await this.wording));
    } else if (hasCode(reply, ResponseCode.FAIL)) {
      await this.showError(ANSWER_TEXTS[type].failed, reply.Message);
    }
  }

  /** Also after a failure: the answer may have counted all the same, or somebody else has given one. */
  private announce({ data }: CardAnswer, how: AnswerCall): void {
    const type = 'Status' in how ? how.Status : BookingAction.REJECTRESERVE;
    this.events.setBookingChanged({ type, unitId: data.UnitId });
  }

  private showError(key: string, message?: string): Promise<void> {
    return this.alerts.showError(message || this.translation.translate(key));
  }
}

function namesOf(...names: (string | null | undefined)[]): string {
  return names.filter(Boolean).join(', ');
}
