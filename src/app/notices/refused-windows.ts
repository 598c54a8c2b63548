import { inject, Injectable } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { NewWindows } from '#core/platform/new-windows';
import { TranslationService } from '#core/translation/translation.service';

/** Offers the windows that the browser has refused to open, since a tap on the offer opens them. */
@Injectable({ providedIn: 'root' })
export class RefusedWindows {
  private readonly windows = inject(NewWindows);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);

  /** Called once; it lasts for the whole run. */
  subscribeToRefusals(): void {
    const text = (key: string) => this.translation.translate(key);
    this.windows.refused.subscribe((address) => {
      const question = `Open ${new URL(address, document.baseURI).host} in a new window?`;
      const open = () => this.windows.open(address);
      // Not `ConfirmAsync`, which closes when the page changes, as it does after a booking.
      void this.alerts.CustomConfirmAsync(
        text('lbl_Confirm'),
        question,
        text('lbl_Ok'),
        text('lbl_Cancel'),
        open,
      );
    });
  }
}
