import { inject, Injectable } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { NewWindows } from '#core/platform/new-windows';
import { TranslationService } from '#core/translation/translation.service';

/** Offers the windows that the browser has refused to open, since a tap on the offer opens them. */
@Injectable({ providedIn: 'root' })
export class RefusedWindows {
  private readonly windows = inject(NewWindows);
  private readonly alerts = inject(NotificationService);
  private readonly translate = inject(TranslationService).translate;

  /** Called once; it lasts for the whole run. */
  subscribeToRefusals(): void {
    this.windows.refused.subscribe((address) => {
      const question = `Open ${new URL(address, document.baseURI).host} in a new window?`;
      const open = () => this.windows.open(address);
      // Not `ConfirmAsync`, which closes when the page changes, as it does after a booking.
      void this.alerts.CustomConfirmAsync(
        this.translate('lbl_Confirm'),
        question,
        this.translate('lbl_Ok'),
        this.translate('lbl_Cancel'),
        open,
      );
    });
  }
}
