import { inject, Injectable } from '@angular/core';
import { BookingAction } from '#core/constants/booking-codes';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { hasCode } from '#core/functions/reply-codes';
import { sameMeaning } from '#core/functions/same-data';
import { isWebAddress } from '#core/functions/validation';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { LinkOpener } from '#core/platform/link-opener';
import type { BookingDetailObject } from '#domain/bookings/booking-details';
import type { BookingInfo } from '#domain/bookings/booking-info';
import type { SavedBookingReply } from '#domain/bookings/booking-requests';
import { bookingState } from '#domain/bookings/booking-state';
import { BookingService } from '#domain/bookings/booking.service';
import { FormFocus } from '#shared/fields/form-focus';
import { send } from '#shared/page/send';
import type { BookingForm } from './booking-form';
import { checkForm } from './checks';
import { FormAlerts } from './form-alerts';
import { FormExit } from './form-exit';
import { OpenBooking } from './open-booking';
import { prepareParameter, prepareParamToValidateBooking, requestedStatus } from './request-record';
import { isSentBooking } from './sent-booking';

const PAID_MEANWHILE = 'The deposit was paid online in the meantime. Please look at it again.';
const MADE_AT_PRICE =
  'The booking was already made at the price chosen first. Please check its discounts and add-ons.';

/** What an action button does: it checks the form, asks, and creates or saves the booking. */
@Injectable()
export class Submission {
  private readonly booking = inject(OpenBooking);
  private readonly exit = inject(FormExit);
  private readonly focus = inject(FormFocus);
  private readonly alerts = inject(FormAlerts);
  private readonly notifications = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly bookings = inject(BookingService);
  private readonly events = inject(CommunicationService);
  private readonly links = inject(LinkOpener);
  /** A new booking that was sent without a reply. It may have been made all the same. */
  private unanswered?: BookingInfo;

  private readonly validatePriceBeforeBooking = send<ServiceResponse, [BookingForm, BookingAction]>(
    (form) =>
      this.bookings.validatePriceBeforeBookingCreation({
        BookingInfo: prepareParamToValidateBooking(form),
      }),
    {
      onReply: (reply, form, action) => this.priceChecked(reply, form, action),
      onError: () => this.alerts.error(),
    },
  );
  private readonly requestBooking = send<SavedBookingReply, [BookingInfo, BookingForm]>(
    (BookingInfo) => this.bookings.requestBooking({ BookingInfo }),
    {
      announce: (sent) => this.announce(sent),
      onReply: (reply, sent, form) => this.requested(reply, sent, form),
      onError: (_, sent, form) => {
        this.unanswered = sent;
        form.dates.fixTime();
        this.booking.edit(form);
        return this.alerts.error();
      },
    },
  );
  private readonly updateBooking = send<SavedBookingReply, [BookingInfo, BookingForm]>(
    (BookingInfo) => this.bookings.updateBooking({ BookingInfo }),
    {
      announce: (sent) => this.announce(sent),
      onReply: (reply, sent, form) => this.updated(reply, sent, form),
      onError: () => this.alerts.error(),
    },
  );

  /** A further tap does nothing until the last one has been dealt with. */
  async prepareRequestBooking(form: BookingForm, action: BookingAction): Promise<void> {
    await this.exit.exclusively(async () => {
      this.focus.finishTyping();
      if (requestedStatus(form, action) === undefined) return this.alerts.error();
      if (this.unanswered && !(await this.isStillWanted(form, this.unanswered))) return;
      if (!(await this.passesChecks(form, action)) || !(await this.isConfirmed(form, action)))
        return;
      if (this.exit.hasEnded) return;
      if (form.isNew) await this.validatePriceBeforeBooking(form, action);
      else await this.save(form, action);
    });
  }

  private async passesChecks(form: BookingForm, action: BookingAction): Promise<boolean> {
    const [fault] = checkForm(form, action);
    if (!fault) return true;
    await this.focus.reveal(fault.elementId);
    await (fault.title
      ? this.notifications.showErrorWithTitle(fault.title, fault.message)
      : this.notifications.showError(fault.message));
    return false;
  }

  /** Asks the project's own question about this action, where it has one. */
  private async isConfirmed({ source }: BookingForm, action: BookingAction): Promise<boolean> {
    const question = source.settings.ButtonMessages?.find(({ Type }) => Type === action);
    return !question?.Message || this.alerts.confirm(question.Title, question.Message);
  }

  private async priceChecked(
    reply: ServiceResponse | null,
    form: BookingForm,
    action: BookingAction,
  ): Promise<void> {
    if (this.exit.hasEnded) return;
    const message = reply?.Message;
    const { translate } = form.source;
    switch (String(reply?.Code)) {
      case ResponseCode.REQUEST_PRICE_CHANGED:
        return this.reloadPriceField(form, message || translate('mesg_ErrorPriceNotMatch'));
      case ResponseCode.REQUEST_PRICE_CHANGED_ALLOW_BOOK:
        if (
          !(await this.alerts.confirm(undefined, message || translate('mesg_PriceNotMatchConfirm')))
        )
          return;
        break;
      case ResponseCode.PASS:
        break;
      default:
        return this.alerts.refusal(message);
    }
    if (!this.exit.hasEnded) await this.requestBooking(prepareParameter(form, action), form);
  }

  /** Replaces the prices, and nothing else, with those that the unit has now. */
  private async reloadPriceField(form: BookingForm, message: string): Promise<void> {
    await this.focus.reveal('bookingUnitPrice');
    void this.notifications.showInfo(message);
    const { found, errorMessage } = await this.bookings.retrieveBookingDetailsRoute(
      form.source.unitId,
    );
    if (this.exit.hasEnded) return;
    if (found) form.price.reloadPriceField(found.UnitDetail?.Fields);
    else await this.alerts.refusal(errorMessage);
  }

  /** Runs even if the hold has expired in the meantime: the booking was made all the same. */
  private async requested(
    reply: SavedBookingReply | null,
    sent: BookingInfo,
    form: BookingForm,
  ): Promise<void> {
    if (!reply) return this.notifications.showError('Error when request booking');
    if (!this.report(reply, form, 'mesg_SuccessRequestBooking')) return;
    this.exit.navigateBack();
    // Without waiting for the form to close: browsers open a window only shortly after a tap.
    const paysNow = sent.IsDepositOnline && !sent.IsOnlineSendEmailRequest;
    if (paysNow && isWebAddress(reply.PaymentUrl)) this.links.handOver(reply.PaymentUrl);
  }

  /**
   * Whether a booking that was sent without a reply still has to be made. If it was made, it gets what the user has
   * corrected since, and the form opens it. If they have picked another unit price, the form first shows the stored one.
   */
  private async isStillWanted(form: BookingForm, sent: BookingInfo): Promise<boolean> {
    const found = await this.lookUp(sent.Unitid);
    if (!found) return false;
    const booking = found.BookingDetails;
    if (!booking?.Id || !isSentBooking(booking, sent)) return true;
    this.unanswered = { ...sent, BookingId: booking.Id };
    const unitPrice = booking.OriginalUnitPrice;
    if (unitPrice && !sameMeaning(unitPrice, form.price.SelectedTransactionPrice())) {
      // A correction can't change the unit price, from which discounts and total follow.
      form.price.fill(found);
      await this.focus.reveal('bookingUnitPrice');
      await this.notifications.showInfo(MADE_AT_PRICE);
      return false;
    }
    // After a correction without a reply, it may be stored with that.
    if (form.isNew && !this.booking.edited?.hasChanges()) {
      this.report({ Code: ResponseCode.PASS }, form, 'mesg_SuccessRequestBooking');
      await this.exit.openBooking(booking.Id);
    } else if (await this.passesChecks(form, BookingAction.UPDATE))
      await this.update(form, BookingAction.UPDATE, found);
    return false;
  }

  /** The form may have been open for long, so the booking is read again: others may have changed it meanwhile. */
  private async save(form: BookingForm, action: BookingAction): Promise<void> {
    const found = await this.lookUp(null, form.bookingData()?.Id);
    if (found && (await this.isStillMeant(action, found))) await this.update(form, action, found);
  }

  /** A step is about the booking as the form shows it, and a new price about the status for which it was entered. */
  private async isStillMeant(action: BookingAction, found: BookingDetailObject): Promise<boolean> {
    if (action !== BookingAction.UPDATE) return this.booking.isStill(found, bookingState);
    const hasNewPrice = !!this.booking.edited?.hasNewPrice();
    return !hasNewPrice || this.booking.isStill(found, (booking) => booking?.Status);
  }

  private async update(
    form: BookingForm,
    action: BookingAction,
    found: BookingDetailObject,
  ): Promise<void> {
    const booking = found.BookingDetails;
    if (!booking) return;
    if (form.deposits.single?.takeOnlinePayment(booking)) {
      await this.focus.reveal('bookingDeposit');
      return this.notifications.showInfo(PAID_MEANWHILE);
    }
    const parts = await this.booking.edited?.partsToSave(found);
    if (!parts || this.exit.hasEnded) return;
    form.takeStatus(booking);
    await this.updateBooking(prepareParameter(form, action, parts), form);
  }

  private async updated(
    reply: SavedBookingReply | null,
    sent: BookingInfo,
    form: BookingForm,
  ): Promise<void> {
    if (!reply) return this.alerts.error();
    if (!this.report(reply, form, 'mesg_SuccessUpdateBooking') || this.exit.hasEnded) return;
    if (this.booking.screenMode === 'create') return this.exit.openBooking(sent.BookingId ?? '');
    // The status and the ids of new lines have changed: a second save from the old values would undo this one.
    const { found } = await this.bookings.retrieveBookingDetailsRoute(null, sent.BookingId);
    if (this.exit.hasEnded) return;
    if (found) this.booking.fill(form, found);
    else this.exit.navigateBack();
  }

  /** A unit or a booking as it is now. If the service doesn't find it, the user is told why. */
  private async lookUp(
    unitId: Id | null,
    bookingId?: Id,
  ): Promise<BookingDetailObject | undefined> {
    const { found, responsObj } = await this.bookings.retrieveBookingDetailsRoute(
      unitId,
      bookingId,
    );
    if (this.exit.hasEnded) return undefined;
    if (!found) {
      this.exit.isBookingGone = !!bookingId && !!responsObj;
      await this.alerts.refusal(responsObj?.Message);
    }
    return found;
  }

  /** Reports a reply to the user. Returns whether it was a success. */
  private report(reply: ServiceResponse, { source }: BookingForm, successKey: string): boolean {
    const isAccepted: boolean = hasCode(reply, ResponseCode.PASS);
    if (isAccepted) void this.toasts.showToastMessage(reply, source.translate(successKey));
    else void this.notifications.showMessage(reply);
    return isAccepted;
  }

  private announce({ ActionCode, Buyers = [{}] }: BookingInfo): void {
    this.booking.announce(ActionCode);
    // One by one, or the lead list would jump to its top. Where the form has no buyers, any lead may have changed.
    for (const { Id } of Buyers) this.events.setLeadListUpdated(Id ?? '');
  }
}
