import { inject, Injectable } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { NewWindows } from '#core/platform/new-windows';

/** Offers the windows that the browser has refused to open, since a tap on the offer opens them. */
@Injectable({ providedIn: 'root' })
export class RefusedWindows {
  private readonly windows = inject(NewWindows);
  private readonly alerts = inject(NotificationService);

  /** Called once; it lasts for the whole run. */
  subscribeToRefusals(): void {
    this.windows.refused.subscribe((address) => void this.offer(address));
  }

  private async offer(address: string): Promise<void> {
    const message = `Open ${new URL(address, document.baseURI).host} in a new window?`;
    // A question that must be answered stays when the page changes, as it does after a booking.
    if (await this.alerts.confirm({ message, backdropDismiss: false })) this.windows.open(address);
  }
}
