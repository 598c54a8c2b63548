import { inject, Injectable } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { WayOut } from '#domain/session/way-out';

/** Leads to a new sign-in when the service no longer knows the old one. */
@Injectable({ providedIn: 'root' })
export class SignInFailure {
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly wayOut = inject(WayOut);

  /** Called once, at start. */
  subscribeToAuthFail(): void {
    this.events.onAuthFail().subscribe(() => void this.askToSignInAgain());
  }

  /** Several requests may be refused at once: one alert is for them all. */
  private readonly askToSignInAgain = oneAtATime(async () => {
    if (await this.isAgreed()) await this.wayOut.leaveAfterFailure();
  });

  /** False when the alert was closed in another way than by its OK. */
  private isAgreed(): Promise<boolean> {
    let agreed = false;
    return new Promise((resolve, reject) => {
      this.alerts
        .showAlertAsync(
          'Authentication failed',
          'Click ok to clear data and login again.',
          () => (agreed = true),
          () => resolve(agreed),
        )
        .catch(reject);
    });
  }
}
