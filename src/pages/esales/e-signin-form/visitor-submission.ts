import { inject } from '@angular/core';
import { BookingAction } from '#core/constants/booking-codes';
import { GenericErrorMessage, ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { hasCode } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { BookingService } from '#domain/bookings/booking.service';
import { sendBuyer } from '#domain/leads/duplicate-buyer';
import type { UnitRecord } from '#domain/units/records/unit-record';
import { send } from '#shared/page/send';
import { ESigninService } from './e-signin.service';
import { reservationOf } from './reservation';
import type { VisitorForm } from './visitor-form';

/**
 * Sends a visitor's form, as a sign-in or as a reservation, and reports the outcome. Create it in an injection context.
 */
export class VisitorSubmission {
  private readonly service = inject(ESigninService);
  private readonly bookings = inject(BookingService);
  private readonly rights = inject(Rights);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  /** Registers the visitor. */
  readonly signIn = sendBuyer(
    ({ isMeant: Duplicate, question }, form: VisitorForm) => {
      const PropertyId = Duplicate && question?.CustomMessage?.Body;
      const answer = { Duplicate, ...(PropertyId && { PropertyId }) };
      return this.service.createBuyerByESignIn(form.request(answer));
    },
    (reply) => this.followSignIn(reply),
    {
      // After a change of projects the last answer, which has projects of its own, no longer applies.
      personOf: (form) => `${form.person} ${form.projectIds()}`,
      title: 'lbl_Warning',
      textCodeOnly: true,
      announce: () => {
        this.events.setLeadsChanged([]);
        if (!this.rights.isProspect()) this.events.setRefreshLeadsOffered();
      },
      onError: () => this.alerts.showRequestError(),
    },
  );

  /** Reserves a unit for the visitor. */
  readonly reserve = send(
    (form: VisitorForm, unit: UnitRecord) => {
      const BookingInfo = reservationOf(unit, form.setup.projectId, form.request().ESignInInfo);
      return this.bookings.requestBooking({ BookingInfo });
    },
    {
      onAccepted: (reply, _, unit) => {
        this.events.setBookingChanged({ type: BookingAction.RESERVE, unitId: unit.Id });
        this.finish(reply);
      },
      onRefused: (reply) =>
        reply
          ? this.toasts.presentToast(reply.Message || GenericErrorMessage)
          : this.alerts.showRequestError(),
    },
  );

  /** @param onDone Runs once the service has accepted the visitor. */
  constructor(private readonly onDone: () => void) {}

  private async followSignIn(reply: ServiceResponse): Promise<void> {
    const { Message } = reply;
    if (!hasCode(reply, ResponseCode.PASS))
      return this.alerts.showError(
        Message || this.translation.translate('txt_EnterRequiredDetails'),
      );
    this.close(reply);
  }

  private finish(reply: ServiceResponse): void {
    this.events.setLeadsChanged([]);
    this.close(reply);
  }

  private close({ Message }: ServiceResponse): void {
    if (Message) void this.toasts.presentToast(Message);
    this.onDone();
  }
}
