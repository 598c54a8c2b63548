import { inject, Injectable, signal } from '@angular/core';
import { ProjectEndpoints } from '../../core/constants/endpoints/project-endpoints';
import { LoadingService } from '../../core/feedback/loading.service';
import { HttpService } from '../../core/http/http.service';
import type { Id } from '../../core/models/id';
import type { BookingSettingReply } from './book-form-config';
import { type BookingDetailObject, bookingRoute, type BookingRouteResult } from './booking-route';

/** The requests about bookings. Replies are handed on as they came. */
@Injectable({ providedIn: 'root' })
export class BookingService {
  private readonly http = inject(HttpService);
  private readonly loading = inject(LoadingService);
  private readonly details = signal<BookingDetailObject | undefined>(undefined);

  /** What the last look-up found, for the screen that opens next; nothing after one that led nowhere. */
  get BookingDetailObject(): BookingDetailObject | undefined {
    return this.details();
  }

  /** The booking form of a project. */
  getBookingSettingFromApi(body: {
    PropertyId: Id;
    IsMarketplace?: boolean;
  }): Promise<BookingSettingReply> {
    return this.http.postRequestPromise(ProjectEndpoints.ENDPOINT_BOOKING_FORM_SETTING, body);
  }

  /** A unit with its booking, if it has one. */
  getBookingDetail(body: {
    UnitId?: Id | null;
    BookingId?: Id | null;
    BallotId?: Id | null;
  }): Promise<BookingDetailObject> {
    return this.http.postRequestPromise(ProjectEndpoints.ENDPOINT_BOOKING_DETAIL, body);
  }

  /** Looks up, under the loader, on which page a unit or booking opens. It never rejects. */
  async retrieveBookingDetailsRoute(
    UnitId?: Id | null,
    BookingId?: Id | null,
    BallotId?: Id | null,
  ): Promise<BookingRouteResult> {
    const request = this.getBookingDetail({ UnitId, BookingId, BallotId });
    const reply = await this.loading.during(request).catch(() => undefined);
    const result = bookingRoute(reply, BookingId);
    this.details.set(result.routing.length ? reply : undefined);
    return result;
  }
}
