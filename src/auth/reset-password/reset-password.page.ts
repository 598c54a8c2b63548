import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { AuthService } from '../../core/account/auth.service';
import { ResponseCode } from '../../core/constants/response-code';
import { LoadingService } from '../../core/feedback/loading.service';
import { NotificationService } from '../../core/feedback/notification.service';
import { ToastService } from '../../core/feedback/toast.service';
import { oneAtATime } from '../../core/functions/one-at-a-time';
import { GlobalService } from '../../core/state/global.service';
import { TranslatePipe } from '../../core/translation/translate.pipe';
import { fullScreen } from '../../shared/services/page/full-screen';
import { withoutOfferBubble } from '../../shared/services/page/offer-bubble';
import { NvPasswordComponent, type PasswordChange } from '../password-field/password.component';
import { WayOut } from '../session/way-out';

/** Sets a new password for whoever holds the link of the mail. */
@Component({
  selector: 'app-reset-password',
  imports: [IonButton, IonContent, NvPasswordComponent, TranslatePipe],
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

  protected readonly newPassword = signal<PasswordChange | undefined>(undefined);
  protected readonly confirmPassword = signal<PasswordChange | undefined>(undefined);
  /** Set when a field is left, so that nobody is warned while typing. */
  protected readonly showPasswordsNotMatchingWarning = signal(false);

  private readonly matching = computed(
    () => this.newPassword()?.password === this.confirmPassword()?.password,
  );
  protected readonly enableSubmit = computed(() => !!this.newPassword()?.valid && this.matching());

  constructor() {
    fullScreen();
    withoutOfferBubble();
  }

  protected checkPasswordsMatch(): void {
    const bothTyped = !!this.newPassword() && !!this.confirmPassword();
    this.showPasswordsNotMatchingWarning.set(bothTyped && !this.matching());
  }

  /** Sends the new password; once it holds, the user signs in with it. */
  protected readonly submit = oneAtATime(async () => {
    if (!this.enableSubmit()) return;
    if (!this.resetId) return this.alerts.showError('Invalid request');

    void this.loading.showLoading();
    const reply = await this.send(this.resetId).catch(() => undefined);
    void this.loading.hideLoading();
    if (reply?.Code !== ResponseCode.PASS)
      return this.alerts.showError(reply?.Error ? reply.Error.Message : reply?.Message);
    if (reply.Message) void this.toasts.presentToast(reply.Message);
    await this.wayOut.signOut();
  });

  private send(Id: string) {
    const Password = this.newPassword()?.password;
    const ConfirmPassword = this.confirmPassword()?.password;
    return this.auth.resetPass({ Id, Password, ConfirmPassword });
  }
}
