import { DestroyRef, inject, Injectable } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { RoutePaths } from '#core/constants/route-paths';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode } from '#core/functions/reply-codes';
import { Modals } from '#core/modals/modals';
import type { Id } from '#core/models/id';
import { bookingViewLink } from '#core/navigation/links';
import { TranslationService } from '#core/translation/translation.service';
import type { BookingDetailObject } from '#domain/bookings/booking-details';
import type { BookingRouteResult } from '#domain/bookings/booking-route';
import { BookingService } from '#domain/bookings/booking.service';
import type { UnitPriorityEntry } from '#domain/units/records/interest-records';
import { pageNavigator } from '#shared/page/page-navigator';
import { UnitHold } from './hold/unit-hold';
import { ShownUnit } from './shown-unit';

/** The way from the page's unit to its booking, be that a new one or one that exists. */
@Injectable()
export class BookingEntry {
  private readonly shown = inject(ShownUnit);
  private readonly holds = inject(UnitHold);
  private readonly bookings = inject(BookingService);
  private readonly modals = inject(Modals);
  private readonly alerts = inject(NotificationService);
  private readonly loading = inject(LoadingService);
  private readonly translation = inject(TranslationService);
  private readonly page = inject(DestroyRef);
  private readonly navigator = pageNavigator();

  /** Asks the service where the unit leads, and goes there. A priority brings its ballot into a new booking. */
  readonly open = oneAtATime(async (priority?: UnitPriorityEntry) => {
    const { Id } = this.shown.unit();
    const result = await this.bookings.retrieveBookingDetailsRoute(Id, null, priority?.BallotId);
    if (this.page.destroyed) return;
    const { found, routing } = result;
    const [route, bookingId] = routing;
    // The loader of the look-up stays up until the form or the view holds it for its own requests.
    if (found && route === RoutePaths.BOOKING_DETAIL)
      await this.loading.during(this.openForm(found, priority));
    else if (bookingId) await this.loading.during(this.openView(bookingId));
    else await this.tellRefusal(result);
  });

  private openForm(found: BookingDetailObject, priority?: UnitPriorityEntry): Promise<void> {
    const data = priority && { BallotId: priority.BallotId, BallotNumber: priority.BallotNumber };
    const inputs = { found, data };
    return this.modals.open('bookingForm', inputs, undefined, { styleClass: 'modal-large' });
  }

  private openView(bookingId: Id): Promise<boolean> {
    return this.navigator.open(bookingViewLink.at({ bookingId }));
  }

  private tellRefusal({ responsObj: reply, errorMessage }: BookingRouteResult): Promise<void> {
    if (hasCode(reply, ResponseCode.UNIT_NOT_AVAILABLE_FOR_BOOKING)) {
      const question = reply.CustomMessages?.[0]?.Body || errorMessage;
      return this.alerts.ConfirmAsync(undefined, question, () => this.holds.releaseUnit());
    }
    if (reply) return this.alerts.showMessage(reply);
    const fallback = this.translation.translate('mesg_ErrorLoadBookingInEdit');
    return this.alerts.showError(errorMessage || fallback);
  }
}
