import { inject, Injectable } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import { withoutEmptyEntries } from '#domain/bookings/book-form-config';
import type { BookingDetailObject } from '#domain/bookings/booking-details';
import { bookingRoute } from '#domain/bookings/booking-route';
import { BookingService } from '#domain/bookings/booking.service';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { BookingSettings } from '#domain/projects/selection/booking-settings';
import { ProjectFinder } from '#domain/projects/selection/project-finder';

/** A booking with its project, which has its booking settings. */
export interface FoundBooking {
  reply: BookingDetailObject;
  project: ProjectRecord;
}

/** A booking can't be shown. The message, a translation key or the service's words, is for the user. */
export class BookingNotShown extends Error {}

/** The service says that the booking doesn't exist. Without a reply that isn't known. */
export class BookingNotFound extends BookingNotShown {}

/**
 * Fetches all that a booking's page needs. It keeps no state and selects nothing, so a late reply disturbs no other
 * page.
 */
@Injectable({ providedIn: 'root' })
export class BookingFinder {
  private readonly bookings = inject(BookingService);
  private readonly projects = inject(ProjectService);
  private readonly projectFinder = inject(ProjectFinder);
  private readonly bookingSettings = inject(BookingSettings);

  /** Rejects with `BookingNotShown`. `known` is a project that the caller has already. */
  async find(BookingId: Id, known?: ProjectRecord): Promise<FoundBooking> {
    const answer = await this.bookings
      .getBookingDetail({ UnitId: null, BookingId })
      .catch(() => undefined);
    if (!answer) throw new BookingNotShown('mesg_BookingFailToLoad');
    const { found: reply, errorMessage, propertyId } = bookingRoute(answer, BookingId);
    if (!reply) throw new BookingNotFound(errorMessage || 'mesg_BookingFailToLoad');

    const projectId = reply.BookingDetails?.PropertyId ?? propertyId;
    const project =
      [known, this.projects.selectedProject].find((each) => sameId(each?.Id, projectId)) ??
      (await this.projectFinder.find(projectId).catch(() => null));
    if (!project) throw new BookingNotShown('lbl_ErrorProjectNotFound');

    const BookingSetting =
      project.BookingSetting ?? (await this.bookingSettings.load(project))?.BookingSetting;
    if (!BookingSetting) throw new BookingNotShown('lbl_ErrorProcessingRequest');
    return {
      reply,
      project: { ...project, BookingSetting: withoutEmptyEntries(BookingSetting) },
    };
  }
}
