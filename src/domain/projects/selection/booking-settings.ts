import { inject, Injectable } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { BookingService } from '#domain/bookings/booking.service';
import { ProjectCache } from '../cache/project-cache';
import type { ProjectRecord } from '../records/project-record';

type BookingFields = Pick<ProjectRecord, 'BookingSetting'>;

/** Fetches the settings of a project's booking form. */
@Injectable({ providedIn: 'root' })
export class BookingSettings {
  private readonly bookings = inject(BookingService);
  private readonly cache = inject(ProjectCache);
  private readonly loading = inject(LoadingService);

  /** The new fields of the project, empty when it has no booking form; nothing when they can't be loaded. */
  async load({ Id, isMarketplace }: ProjectRecord): Promise<BookingFields | undefined> {
    try {
      const query = { PropertyId: Id, IsMarketplace: isMarketplace };
      const { BookFormConfig } = await this.loading.whileReading(
        this.bookings.getBookingSettingFromApi(query),
      );
      if (!BookFormConfig) return {};
      const fields = { BookingSetting: BookFormConfig };
      if (!isMarketplace) await this.cache.changeProjectInLocalDB(Id, fields);
      return fields;
    } catch {
      return undefined;
    }
  }
}
