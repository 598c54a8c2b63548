import { inject, Injectable } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { SharedSession } from '#core/platform/shared-session';
import { WayOut } from '#domain/session/way-out';

/** Leads to a new sign-in when the service no longer knows the old one. */
@Injectable({ providedIn: 'root' })
export class SignInFailure {
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly shared = inject(SharedSession);
  private readonly wayOut = inject(WayOut);

  /** Called once, at start. */
  subscribeToAuthFail(): void {
    this.events.onAuthFail().subscribe(() => void this.askToSignInAgain());
  }

  /** Several requests may be refused at once: one alert is for them all, in place of the errors of their pages. */
  private readonly askToSignInAgain = oneAtATime(() => this.alerts.insteadOfErrors(this.ask()));

  private async ask(): Promise<void> {
    const marks = this.shared.latest();
    const agreed = await this.alerts.confirm({
      header: 'Authentication failed',
      message: 'Click ok to clear data and login again.',
      cancel: null,
    });
    // Another tab may have signed the same user in again meanwhile.
    if (agreed && this.shared.latest().user === marks.user) await this.wayOut.leaveAfterFailure();
  }
}
