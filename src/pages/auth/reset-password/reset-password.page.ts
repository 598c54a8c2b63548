import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { AuthService } from '../../../core/account/auth.service';
import { ResponseCode } from '../../../core/constants/response-code';
import { LoadingService } from '../../../core/feedback/loading.service';
import { NotificationService } from '../../../core/feedback/notification.service';
import { ToastService } from '../../../core/feedback/toast.service';
import { oneAtATime } from '../../../core/functions/one-at-a-time';
import { GlobalService } from '../../../core/state/global.service';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { fullScreen } from '../../../shared/services/page/full-screen';
import { withoutOfferBubble } from '../../../shared/services/page/offer-bubble';
import { NewPasswordComponent } from '../../../domain/session/password-field/new-password.component';
import { WayOut } from '../../../domain/session/way-out';

/** Sets a new password for whoever holds the link of the mail. */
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
  private readonly loading = inject(LoadingService);
  private readonly wayOut = inject(WayOut);
  private readonly resetId = inject(ActivatedRoute).snapshot.paramMap.get('resetid');

  /** Nothing until it will do. */
  protected readonly newPassword = signal<string | undefined>(undefined);

  constructor() {
    fullScreen();
    withoutOfferBubble();
  }

  /** Sends the new password; once it holds, the user signs in with it. */
  protected readonly submit = oneAtATime(async () => {
    const password = this.newPassword();
    if (!password) return;
    if (!this.resetId) return this.alerts.showError('Invalid request');

    void this.loading.showLoading();
    const request = { Id: this.resetId, Password: password, ConfirmPassword: password };
    const reply = await this.auth.resetPass(request).catch(() => undefined);
    void this.loading.hideLoading();
    if (reply?.Code !== ResponseCode.PASS)
      return this.alerts.showError(reply?.Error ? reply.Error.Message : reply?.Message);
    if (reply.Message) void this.toasts.presentToast(reply.Message);
    await this.wayOut.signOut();
  });
}
