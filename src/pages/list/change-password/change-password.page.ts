import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NewPasswordComponent } from '../../../domain/session/password-field/new-password.component';
import { NvPasswordComponent } from '../../../domain/session/password-field/password.component';
import { UserChanges } from '../../../domain/session/user-changes';
import { AuthService } from '../../../core/account/auth.service';
import { ResponseCode } from '../../../core/constants/response-code';
import { LoadingService } from '../../../core/feedback/loading.service';
import { NotificationService } from '../../../core/feedback/notification.service';
import { ToastService } from '../../../core/feedback/toast.service';
import { oneAtATime } from '../../../core/functions/one-at-a-time';
import { GlobalService } from '../../../core/state/global.service';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { withoutOfferBubble } from '../../../shared/services/page/offer-bubble';
import { inTrail } from '../../../shared/services/page/trail';
import { whileShown } from '../../../shared/services/page/while-shown';
import { CloseButtonComponent } from '../../../shared/ui/close-button/close-button.component';

/** Lets the user replace the password, and stay signed in. */
@Component({
  selector: 'app-change-password',
  imports: [
    CloseButtonComponent,
    IonButton,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    NewPasswordComponent,
    NvPasswordComponent,
    TranslatePipe,
  ],
  templateUrl: './change-password.page.html',
  styleUrl: '../account-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChangePasswordPage {
  protected readonly globals = inject(GlobalService);
  private readonly auth = inject(AuthService);
  private readonly user = inject(UserChanges);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly history = inject(Location);

  protected readonly currentPassword = signal('');
  /** Nothing until it will do. */
  protected readonly newPassword = signal<string | undefined>(undefined);
  protected readonly enableSubmit = computed(
    () => !!this.currentPassword() && !!this.newPassword(),
  );

  constructor() {
    inTrail();
    withoutOfferBubble();
    // The user may be reminded again while the password is still an expired one.
    whileShown(() => () => (this.globals.pwdExpiredShown = false));
  }

  /** Sends the new password; the token that comes back replaces the old one. */
  protected readonly submit = oneAtATime(async () => {
    if (!this.enableSubmit()) return;
    void this.loading.showLoading();
    const reply = await this.send().catch(() => undefined);
    void this.loading.hideLoading();
    if (reply?.Code !== ResponseCode.PASS)
      return this.alerts.showError(reply?.Error ? reply.Error.Message : reply?.Message);
    if (reply.Token) await this.user.keep({ Password: reply.Token });
    if (reply.Message) void this.toasts.presentToast(reply.Message);
    this.navigateBack();
  });

  protected navigateBack(): void {
    this.history.back();
  }

  private send() {
    return this.auth.changePass({
      NewPassword: this.newPassword(),
      ConfirmPassword: this.newPassword(),
      CurrentPassword: this.currentPassword(),
    });
  }
}
