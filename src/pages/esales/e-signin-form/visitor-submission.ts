import { inject } from '@angular/core';
import { BookingAction } from '#core/constants/booking-codes';
import { GenericErrorMessage, ResponseCode } from '#core/constants/response-code';
import { UnitStatus } from '#core/constants/unit-codes';
import { CommunicationService } from '#core/events/communication.service';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { BookingService } from '#domain/bookings/booking.service';
import { sendBuyer } from '#domain/leads/duplicate-buyer';
import type { UnitRecord } from '#domain/units/records/unit-record';
import { unitStatusId } from '#domain/units/unit-state';
import { UnitService } from '#domain/units/unit.service';
import { send } from '#shared/page/send';
import { ESigninService } from './e-signin.service';
import { reservationOf } from './reservation';
import type { VisitorForm } from './visitor-form';

const IS_TAKEN =
  'The unit is no longer available. As your first try got no reply, please ask our sales team whether it is reserved for you.';

/**
 * Sends a visitor's form, as a sign-in or as a reservation, and reports the outcome. Create it in an injection context.
 */
export class VisitorSubmission {
  private readonly service = inject(ESigninService);
  private readonly bookings = inject(BookingService);
  private readonly units = inject(UnitService);
  private readonly loading = inject(LoadingService);
  private readonly rights = inject(Rights);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  /** The unit whose reservation got no reply. It may be reserved all the same. */
  private unanswered?: Id;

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
      creates: () => true,
      onError: () => this.alerts.showRequestError(),
    },
  );

  private readonly sendReservation = send(
    (form: VisitorForm, unit: UnitRecord) => {
      const BookingInfo = reservationOf(unit, form.setup.projectId, form.request().ESignInInfo);
      return this.bookings.requestBooking({ BookingInfo });
    },
    {
      announce: (_, { Id }) => {
        this.events.setBookingChanged({ type: BookingAction.RESERVE, unitId: Id });
        this.events.setLeadsChanged([]);
      },
      onAccepted: (reply) => this.finish(reply),
      onRefused: (reply, _, { Id }) => {
        if (reply) return this.toasts.presentToast(reply.Message || GenericErrorMessage);
        this.unanswered = Id;
        return this.alerts.showRequestError();
      },
    },
  );

  /** @param onDone Runs once the service has accepted the visitor. */
  constructor(private readonly onDone: () => void) {}

  /** Reserves a unit for the visitor. After a lost reply it first looks whether the unit is still free. */
  readonly reserve = oneAtATime(async (form: VisitorForm, unit: UnitRecord) => {
    if (!sameId(this.unanswered, unit.Id)) return this.sendReservation(form, unit);
    const request = this.units.getUnitDetails({ UnitId: unit.Id, Filter: {}, Sort: {} });
    const reply = await this.loading.during(request).catch(() => undefined);
    if (!reply?.Unit) return this.alerts.showRequestError(reply?.Message);
    if (unitStatusId(reply.Unit) === UnitStatus.AVAILABLE) return this.sendReservation(form, unit);
    return this.alerts.showError(IS_TAKEN);
  });

  private async followSignIn(reply: ServiceResponse): Promise<void> {
    const { Message } = reply;
    if (!hasCode(reply, ResponseCode.PASS))
      return this.alerts.showError(
        Message || this.translation.translate('txt_EnterRequiredDetails'),
      );
    this.finish(reply);
  }

  private finish({ Message }: ServiceResponse): void {
    if (Message) void this.toasts.presentToast(Message);
    this.onDone();
  }
}
