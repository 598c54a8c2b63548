import { inject, Injectable } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { TranslationService } from '#core/translation/translation.service';

/** The form's errors and questions. */
@Injectable({ providedIn: 'root' })
export class FormAlerts {
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);

  /** Shows the error with this translation key. */
  error(key = 'lbl_ErrorProcessingRequest'): Promise<void> {
    return this.alerts.showError(this.text(key));
  }

  /** Shows why the service refused, or that a request failed. */
  refusal(message?: string | null): Promise<void> {
    return message ? this.alerts.showError(message) : this.error();
  }

  /** Asks the given question, and resolves with whether the user agreed. */
  confirm(header: string | undefined, message: string): Promise<boolean> {
    return this.alerts.confirm({ header, message });
  }

  /** Asks whether to discard a new booking. */
  confirmRelease(titleKey: string): Promise<boolean> {
    return this.confirm(this.text(titleKey), this.text('mesg_CloseCreateBookingConfirm'));
  }

  /** Asks whether to discard the changes to a stored booking. */
  confirmDiscard(styleClass: string): Promise<boolean> {
    return this.alerts.confirm({
      header: this.text('mesg_title_CloseEditBookingConfirm'),
      subHeader: this.text('mesg_CloseEditBookingConfirm'),
      cssClass: `${styleClass} warning-footer`,
    });
  }

  holdExpired(): Promise<void> {
    return this.alerts.showAlertAsync(
      this.text('mesg_HoldExpiredTitle'),
      this.text('mesg_HoldExpiredMessage'),
    );
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
