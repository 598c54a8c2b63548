import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { AuthService } from '#core/account/auth.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NewPasswordComponent } from '#domain/session/password-field/new-password.component';
import { WayOut } from '#domain/session/way-out';
import { fullScreen } from '#shared/page/full-screen';
import { withoutOfferBubble } from '#shared/page/offer-bubble';
import { send } from '#shared/page/send';

/** Sets a new password for whoever has the link from the e-mail. */
@Component({
  selector: 'app-reset-password',
  imports: [IonButton, IonContent, NewPasswordComponent, TranslatePipe],
  templateUrl: './reset-password.page.html',
  styleUrls: ['../sign-in-form.scss', './reset-password.page.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ResetPasswordPage {
  protected readonly globals = inject(GlobalService);
  private readonly auth = inject(AuthService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly wayOut = inject(WayOut);
  private readonly resetId = inject(ActivatedRoute).snapshot.paramMap.get('resetid');

  /** Undefined until it is acceptable. */
  protected readonly newPassword = signal<string | undefined>(undefined);

  private readonly reset = send(
    (Id: string, Password: string) =>
      this.auth.resetPass({ Id, Password, ConfirmPassword: Password }),
    { onAccepted: ({ Message }) => this.leave(Message) },
  );

  constructor() {
    fullScreen();
    withoutOfferBubble();
  }

  /** Sends the new password; once it is accepted, the user signs in with it. */
  protected async submit(): Promise<void> {
    const password = this.newPassword();
    if (!password) return;
    if (this.resetId) await this.reset(this.resetId, password);
    else await this.alerts.showError('Invalid request');
  }

  private leave(message?: string): Promise<void> {
    if (message) void this.toasts.presentToast(message);
    return this.wayOut.signOut();
  }
}
