import { inject, Injectable } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { Modals } from '#core/modals/modals';
import type { BuyerSearchItem } from '#domain/bookings/booking-requests';
import { type BuyerSearchParams, NvBookingBuyerSearchComponent } from './buyer-search.component';

/** Opens the search for a project's buyers or ballots. */
@Injectable({ providedIn: 'root' })
export class BuyerSearch {
  private readonly modals = inject(Modals);
  private readonly alerts = inject(NotificationService);

  /** Resolves with the match that the user chose; null without one. */
  async ask(data: BuyerSearchParams): Promise<BuyerSearchItem | null> {
    try {
      const options = { styleClass: 'modal-large' };
      const result = await this.modals.ask(NvBookingBuyerSearchComponent, { data }, options);
      return result.data?.buyerItem ?? null;
    } catch {
      await this.alerts.showRequestError();
      return null;
    }
  }
}
