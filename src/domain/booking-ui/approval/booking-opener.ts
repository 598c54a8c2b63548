import { DestroyRef, inject } from '@angular/core';
import { RoutePaths } from '#core/constants/route-paths';
import { UnitStatus } from '#core/constants/unit-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import { oneAtATime } from '#core/functions/one-at-a-time';
import type { Id } from '#core/models/id';
import { bookingViewLink } from '#core/navigation/links';
import { TranslationService } from '#core/translation/translation.service';
import { editBookingLink, newBookingLink } from '#domain/bookings/booking-links';
import { BookingService } from '#domain/bookings/booking.service';
import { ProjectService } from '#domain/projects/project.service';
import { pageNavigator } from '#shared/page/page-navigator';
import type { BookingTransaction } from './booking-transaction';

/** Leads from a card to its booking. Create it in the injection context of a page. */
export class BookingOpener {
  private readonly bookings = inject(BookingService);
  private readonly projects = inject(ProjectService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly page = inject(DestroyRef);
  private readonly navigator = pageNavigator();

  /** Opens the booking view; for a unit on hold, whatever its look-up finds. */
  async open({ Status, UnitId, BookingId }: BookingTransaction): Promise<void> {
    if (sameId(Status, UnitStatus.ON_HOLD)) await this.lookUp(UnitId);
    else if (BookingId) await this.navigator.open(bookingViewLink.at({ bookingId: BookingId }));
  }

  /** Opens the booking's form. */
  edit({ BookingId }: BookingTransaction): Promise<void> {
    return this.lookUp(null, BookingId);
  }

  private readonly lookUp = oneAtATime(async (unitId: Id | null, id?: Id | null) => {
    const result = await this.bookings.retrieveBookingDetailsRoute(unitId, id, null, this.page);
    const { found, routing } = result;
    const [route, bookingId] = routing;
    if (this.page.destroyed) return;
    if (!route) return this.showError('lbl_ErrorProcessingRequest', result.errorMessage);
    // The form books under the selected project.
    if (!(await this.select(result.propertyId))) return this.showError('lbl_ErrorProjectNotFound');
    if (!bookingId) await this.navigator.open(newBookingLink, found);
    else if (route === RoutePaths.BOOKING_DETAIL)
      await this.navigator.open(editBookingLink.at({ bookingId }), found);
    else await this.navigator.open(bookingViewLink.at({ bookingId }));
  });

  private async select(projectId: Id): Promise<boolean> {
    if (sameId(this.projects.selectedProject?.Id, projectId)) return true;
    return this.projects.checkAndSetSelectedProject(projectId, this.page).catch(() => false);
  }

  private async showError(key: string, message?: string): Promise<void> {
    if (!this.page.destroyed)
      await this.alerts.showError(message || this.translation.translate(key));
  }
}
