import { inject, Injectable } from '@angular/core';
import type { BookingAction } from '#core/constants/booking-codes';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { hasCode } from '#core/functions/reply-codes';
import type { BookingChange } from '#core/models/booking-change';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import { send } from '#shared/page/send';
import { ShownBooking } from '../shown-booking/shown-booking';

/** A request that changes a booking's status, with the translation keys of what the user is told. */
export interface StatusChange {
  /** What is announced when it was accepted. */
  type: BookingChange['type'];
  request: (BookingId: Id) => Promise<ServiceResponse>;
  /** The toast shows if the reply has no message of its own; the alert always shows. */
  success: { toast: string } | { alert: string };
  /** Shown when no reply comes. */
  failure: string;
}

/** Asks for and sends the status changes of the booking on a page. List it in the page's `providers`. */
@Injectable()
export class StatusChanges {
  private readonly shown = inject(ShownBooking);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  private readonly send = send(
    (change: StatusChange) => change.request(this.shown.booking()?.Id ?? ''),
    {
      announce: ({ type }) => this.shown.announceStep(type),
      onReply: (reply, change) =>
        hasCode(reply, ResponseCode.PASS)
          ? this.conclude(reply, change)
          : this.fail(() => this.alerts.showMessage(reply)),
      onError: (_, { failure }) =>
        this.fail(() => this.alerts.showError(this.translation.translate(failure))),
    },
  );

  /**
   * Asks the questions before a change, and sends it if the booking is still as it was at the tap. When it is accepted
   * the page goes back; otherwise the page shows the present state, and an alert says why.
   * @param ask Resolves with nothing when the user doesn't want the change after all.
   */
  async make(ask: () => Promise<StatusChange | undefined>): Promise<void> {
    const seen = this.shown.state();
    const change = await ask();
    if (change && (await this.shown.isStill(seen, this.shown.state, change.failure)))
      await this.send(change);
  }

  /** Asks a question, and resolves with whether the user said OK. */
  confirm(header: string | undefined, message: string): Promise<boolean> {
    return this.alerts.confirm({ header, subHeader: this.shown.title(), message });
  }

  /** Asks the project's own question about an action; without one it resolves with true at once. */
  async confirmAction(action: BookingAction): Promise<boolean> {
    const question = this.shown.settings().ButtonMessages?.find(({ Type }) => Type === action);
    return !question?.Message || this.confirm(question.Title, question.Message);
  }

  private async fail(tell: () => Promise<void>): Promise<void> {
    await this.shown.readAgain();
    // The user has already been told of a booking that is gone.
    if (!this.shown.isLeaving) await tell();
  }

  private conclude(reply: ServiceResponse, { success }: StatusChange): void {
    this.shown.finish();
    if ('alert' in success) void this.alerts.showInfo(this.translation.translate(success.alert));
    else void this.toasts.showToastMessage(reply, this.translation.translate(success.toast));
  }
}
