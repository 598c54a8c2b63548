import { inject, Injectable } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { NewWindows } from '#core/platform/new-windows';

const OPENS_NONE = 'This can’t be opened here, since new windows are blocked.';

/** Offers the windows that the browser has refused to open, since a tap on the offer opens them. */
@Injectable({ providedIn: 'root' })
export class RefusedWindows {
  private readonly windows = inject(NewWindows);
  private readonly alerts = inject(NotificationService);
  /** Not even during a tap, as in some web views. */
  private opensNone = false;

  /** Called once; it lasts for the whole run. */
  subscribeToRefusals(): void {
    this.windows.refused.subscribe((address) => void this.offer(address));
  }

  private async offer(address: string): Promise<void> {
    if (this.opensNone) return this.alerts.showInfo(OPENS_NONE);
    const message = `Open ${new URL(address, document.baseURI).host} in a new window?`;
    // A question that must be answered stays when the page changes, as it does after a booking.
    if (!(await this.alerts.confirm({ message, backdropDismiss: false }))) return;
    this.opensNone = !this.windows.opens(address);
    if (this.opensNone) await this.alerts.showInfo(OPENS_NONE);
  }
}
