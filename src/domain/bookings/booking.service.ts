import { inject, Injectable } from '@angular/core';
import { ProjectEndpoints } from '../../core/constants/endpoints/project-endpoints';
import { HttpService } from '../../core/http/http.service';
import type { Id } from '../../core/models/id';
import type { BookingSettingReply } from './book-form-config';

/** The requests about bookings. Replies are handed on as they came. */
@Injectable({ providedIn: 'root' })
export class BookingService {
  private readonly http = inject(HttpService);

  /** The booking form of a project. */
  getBookingSettingFromApi(body: {
    PropertyId: Id;
    IsMarketplace?: boolean;
  }): Promise<BookingSettingReply> {
    return this.http.postRequestPromise(ProjectEndpoints.ENDPOINT_BOOKING_FORM_SETTING, body);
  }
}
