import { DestroyRef, inject } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode } from '#core/functions/reply-codes';
import type { ModalPageInputs } from '#core/modals/modal-pages';
import { Modals } from '#core/modals/modals';
import type { Id } from '#core/models/id';
import { bookingViewLink } from '#core/navigation/links';
import { TranslationService } from '#core/translation/translation.service';
import type { BookingRouteResult } from '#domain/bookings/booking-route';
import { BookingService } from '#domain/bookings/booking.service';
import { pageNavigator } from '#shared/page/page-navigator';

/** Leads from a unit to its booking, whether new or existing. Create it in the injection context of a page. */
export class UnitBooking {
  private readonly bookings = inject(BookingService);
  private readonly modals = inject(Modals);
  private readonly alerts = inject(NotificationService);
  private readonly loading = inject(LoadingService);
  private readonly translation = inject(TranslationService);
  private readonly page = inject(DestroyRef);
  private readonly navigator = pageNavigator();

  /** Asks the service which page a unit leads to, and opens it. A new booking gets the ballot. */
  readonly open = oneAtATime(
    async (unitId: Id, ballot?: ModalPageInputs['bookingForm']['data']) => {
      const result = await this.bookings.retrieveBookingDetailsRoute(
        unitId,
        null,
        ballot?.BallotId,
      );
      if (this.page.destroyed) return;
      const { found, routing } = result;
      const [, bookingId] = routing;
      // The loader of the look-up stays until the view or the form shows it for its own requests.
      if (bookingId)
        await this.loading.during(this.navigator.open(bookingViewLink.at({ bookingId })));
      else if (found) {
        const form = { found, data: ballot };
        const options = { styleClass: 'modal-large' };
        await this.loading.during(this.modals.open('bookingForm', form, undefined, options));
      } else await this.tellRefusal(result);
    },
  );

  /** @param release Releases the unit; the user is asked about it when the unit isn't released yet. */
  constructor(private readonly release?: () => unknown) {}

  private async tellRefusal({
    responsObj: reply,
    errorMessage,
  }: BookingRouteResult): Promise<void> {
    if (this.release && hasCode(reply, ResponseCode.UNIT_NOT_AVAILABLE_FOR_BOOKING)) {
      const message = reply.CustomMessages?.[0]?.Body || errorMessage;
      if (await this.alerts.confirm({ message })) this.release();
      return;
    }
    if (reply) return this.alerts.showMessage(reply);
    const fallback = this.translation.translate('mesg_ErrorLoadBookingInEdit');
    return this.alerts.showError(errorMessage || fallback);
  }
}
